#include "Pages.h"
#include "Panel.h"
#include "kit/guiModule/gpuLayer/animations/StrAnimationSheet.h"
#include "kit/guiModule/gpuLayer/bitmap/StrBitmap.h"
#include "kit/guiModule/gpuLayer/screens/StrBasicScreen.h"
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"
#include "kit/guiModule/gpuLayer/text/StrTextQuick.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/screens/ScreenManager.h"

namespace showcase {

using namespace kit::guiModule::gpuLayer;
using kit::guiModule::gui::GuiElement;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::screens::GuiBasicScreen;
using kit::guiModule::screens::ScreenManager;
using kit::guiModule::screens::ScreenType;
using platform::callback;
using platform::make;
using platform::Ref;

namespace {

// A card that gives way to the next one when it is touched.
Ref<StrBasicScreen> card(const QString& id, const QString& next, const QString& picture) {
  const auto screen = make<StrBasicScreen>(id, ScreenType::SCREEN, "BOUNCE_DOWN");
  const auto button = make<StrBitmap>(picture, atlases::DIALOGS, StrBitmap::kDefault,
                                      StrBitmap::kDefault, StrBitmap::kDefault, "turn " + id);
  button->setEnableMouseEvents(true);
  button->addEventListener(MouseEventStr::CLICK,
                           callback([next] { StrScreenManager::Instance().gotoScreen(next); }));
  const auto spinner = StrAnimationSheet::byFps("loading", {atlases::ANIMATIONS});
  spinner->play();
  const auto label = make<StrTextQuick>("Touch the card", 28);
  double y = 80;
  const QList<Ref<GuiElement>> parts{label, button, spinner};
  for (const Ref<GuiElement>& part : parts) {
    screen->addChild(part);
    part->setAlign(GuiElementAlignmentMethods::STAGE_TOP_CENTER);
    part->setY(y);
    y += part->height() / part->scalingFactor() + 20;
  }
  return screen;
}

// The GPU layer lies below the display list: its screens show beside this panel.
class GpuPage : public GuiBasicScreen {
 public:
  GpuPage() : GuiBasicScreen("gpu", ScreenType::SCREEN, "BOUNCE_RIGHT") {
    const auto panel = make<Panel>(
        "The card is a screen of the GPU layer",
        QList<Panel::Button>{{"leave gpu", "Back",
                              callback([] { ScreenManager::Instance().gotoScreen("start"); })}});
    addChild(panel);
    panel->setAlign(GuiElementAlignmentMethods::STAGE_BOTTOM_CENTER);
    StrScreenManager& manager = StrScreenManager::Instance();
    manager.submitScreen(card("chips", "coins", "purchase/buy chips/5"));
    manager.submitScreen(card("coins", "chips", "purchase/buy fenniks/5"));
    manager.submitScreen(make<StrBasicScreen>("nothing", ScreenType::SCREEN, "FADE"));
  }

  void reset() override {
    GuiBasicScreen::reset();
    StrScreenManager::Instance().gotoScreen("chips");
  }
  void clear() override {
    GuiBasicScreen::clear();
    StrScreenManager::Instance().gotoScreen("nothing");
  }
};

}  // namespace

Ref<GuiBasicScreen> gpuPage() { return make<GpuPage>(); }

}  // namespace showcase
