#pragma once

#include "Page.h"

namespace showcase {

// Leads to all others.
Ref<Page> startPage();
// Plays a sound, also several times at once, pauses it, fades it and mutes it.
Ref<Page> soundsPage();
// Downloads pictures in three groups.
Ref<Page> picturesPage();
// Sells things for play money, and shows ads.
Ref<Page> shopPage();
// Screens of the GPU layer, which has a manager of its own.
Ref<GuiBasicScreen> gpuPage();
Ref<GuiBasicScreen> popup();
Ref<GuiBasicScreen> message();
// Closes popup and message. Returns whether one was open.
bool closeNotices();

}  // namespace showcase
