#pragma once

#include "Page.h"

namespace showcase {

// Leads to all others.
platform::Ref<Page> startPage();
// Plays a sound, several times at once, and does to it what can be done.
platform::Ref<Page> soundsPage();
// Downloads pictures in three groups.
platform::Ref<Page> picturesPage();
// Sells things for play money, and shows ads.
platform::Ref<Page> shopPage();
// Screens of the GPU layer, which has a manager of its own.
platform::Ref<kit::guiModule::screens::GuiBasicScreen> gpuPage();
platform::Ref<kit::guiModule::screens::GuiBasicScreen> popup();
platform::Ref<kit::guiModule::screens::GuiBasicScreen> message();
// Takes those two off; gives whether one was there.
bool closeNotices();

}  // namespace showcase
