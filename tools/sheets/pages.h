#pragma once

#include "Page.h"

// Every page of the sheet. A new one is a function here and a row in `main.cpp`.

// Texts, buttons, scrollers and pictures of the kit.
void widgetsPage(Page& page);
// What each alignment keyword does.
void alignmentPage(Page& page);
