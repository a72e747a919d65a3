#pragma once

#include "Page.h"

// Every page of the sheet. A new one is a function here and a row in `main.cpp`.

// Texts, buttons, scrollers and pictures of the kit.
void widgetsPage(Page& page);
// What each alignment keyword does.
void alignmentPage(Page& page);
// The metallic look at every size, in Latin, Thai and Chinese.
void goldPage(Page& page);
// The game's own small controls.
void controlsPage(Page& page);
// The frame of dialogs, and the alert.
void dialogsPage(Page& page);
// Each layout of the avatar.
void avatarsPage(Page& page);
// The header in the lobby and at the table.
void headerPage(Page& page);
