/*
 * Joins two screen systems on one page. The panel belongs to the ordinary display list and its
 * ScreenManager, while the cards are screens of the GPU layer and are switched by
 * StrScreenManager. The page's constructor submits the cards and an empty screen, reset() brings
 * up the first card, and clear() goes to the empty screen. The cards lead to each other by their
 * ids.
 */
#include "Pages.h"
#include "kit/guiModule/gpuLayer/animations/StrAnimationSheet.h"
#include "kit/guiModule/gpuLayer/bitmap/StrBitmap.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"

namespace showcase {

using namespace kit::guiModule::gpuLayer;

namespace {

// A screen with a card, to the right of the page's panel. A touch leads to the next one.
Ref<StrBasicScreen> card(const QString& id, const QString& next, const QString& picture) {
  const auto screen = make<StrBasicScreen>(id, ScreenType::SCREEN, "BOUNCE_DOWN");
  const auto button = make<StrBitmap>(picture, atlases::DIALOGS, StrBitmap::kDefault,
                                      StrBitmap::kDefault, StrBitmap::kDefault, "turn " + id);
  button->setEnableMouseEvents(true);
  // The id is captured by value, because the callback is called long after this function has
  // returned.
  button->addEventListener(MouseEventStr::CLICK,
                           callback([next] { StrScreenManager::Instance().gotoScreen(next); }));
  const auto spinner = StrAnimationSheet::byFps("loading", {atlases::ANIMATIONS});
  spinner->play();
  const auto label = make<StrTextQuick>("Touch the card", 28);
  const double scale = GuiModuleSettings::SCALING_FACTOR();
  // The middle of the space to the right of the panel, in design pixels. On a stage 1,200 wide at
  // a scale of 1 it is (640 + 1200) / 2 = 920.
  const double middle = (Panel::kWidth + GuiModuleSettings::STAGE_REF()->width() / scale) / 2;
  double y = 180;
  // Stacks the parts from 180 downwards with gaps of 20. Positions are given in design pixels, but
  // sizes are read in stage pixels and so are divided by the scale: at a scale of 2, a height of
  // 300 counts as 150 and the next part starts at 350.
  for (const Ref<GuiElement>& part : QList<Ref<GuiElement>>{button, label, spinner}) {
    screen->addChild(part);
    part->setX(middle - part->width() / scale / 2);
    part->setY(y);
    y += part->height() / scale + 20;
  }
  return screen;
}

// The GPU layer lies below the display list: its screens show beside this panel.
class GpuPage : public GuiBasicScreen {
 public:
  GpuPage() : GuiBasicScreen("gpu", ScreenType::SCREEN, "BOUNCE_RIGHT") {
    const auto goBack = callback([] { ScreenManager::Instance().gotoScreen("start"); });
    const auto panel = make<Panel>("The card is a screen of the GPU layer",
                                   QList<Panel::Button>{{"leave gpu", "Back", goBack}});
    addChild(panel);
    panel->setAlign(GuiElementAlignmentMethods::STAGE_BOTTOM_LEFT);
    StrScreenManager& manager = StrScreenManager::Instance();
    manager.submitScreen(card("chips", "coins", "purchase/buy chips/5"));
    manager.submitScreen(card("coins", "chips", "purchase/buy fenniks/5"));
    // Has no content. It gives clear() somewhere to go, so that no card stays in view.
    manager.submitScreen(make<StrBasicScreen>("nothing", ScreenType::SCREEN, "FADE"));
  }

  // Starts with the same card each time, whichever one was shown last.
  void reset() override {
    GuiBasicScreen::reset();
    StrScreenManager::Instance().gotoScreen("chips");
  }
  // The GPU layer has a manager of its own, so its card has to be sent away here as well.
  void clear() override {
    GuiBasicScreen::clear();
    StrScreenManager::Instance().gotoScreen("nothing");
  }
};

}  // namespace

Ref<GuiBasicScreen> gpuPage() { return make<GpuPage>(); }

}  // namespace showcase
