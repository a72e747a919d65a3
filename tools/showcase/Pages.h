#pragma once

#include "Page.h"

namespace showcase {

// Leads to all others.
Ref<Page> startPage();
// Plays a sound, several times at once, and does to it what can be done.
Ref<Page> soundsPage();
// Downloads pictures in three groups.
Ref<Page> picturesPage();
// Sells things for play money, and shows ads.
Ref<Page> shopPage();
// Screens of the GPU layer, which has a manager of its own.
Ref<GuiBasicScreen> gpuPage();
Ref<GuiBasicScreen> popup();
Ref<GuiBasicScreen> message();
// Takes those two off; gives whether one was there.
bool closeNotices();

}  // namespace showcase
