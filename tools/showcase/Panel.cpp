/*
 * Builds a small dialog: a background picture, a text centred near the top and one row of buttons
 * centred below it. The constructor does all the work, and a tap runs the callback that came with
 * its button.
 */
#include "Panel.h"

#include "Page.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace showcase {

using namespace kit::guiModule;
using namespace kit::guiModule::gui;
using platform::make;
using textures::AssetsManager;

namespace {
constexpr int kWidth = 640;
constexpr int kButton = 160;
constexpr int kGap = 30;
}  // namespace

Panel::Panel(const QString& text, const QList<Button>& buttons) {
  addChild(make<GuiBitmap>("quick buy/BG", atlases::DIALOGS));
  const auto label = make<GuiTextQuick>(text, 26);
  addChild(label);
  label->setY(60);
  label->setAlign(GuiElementAlignmentMethods::PARENT_X_CENTER);
  const auto count = static_cast<int>(buttons.size());
  // Half of the width that the row leaves free. Two buttons take 160 + 30 + 160 = 350, so they
  // start at 145 and 335; four would start at -45, outside the panel.
  double x = (kWidth - count * kButton - (count - 1) * kGap) / 2.0;
  for (const Button& button : buttons) {
    // These work during a lesson too: they are no part of it.
    const auto made = make<GuiButtonWithBackground>(
        AssetsManager::getImg("quick buy/btn2", atlases::DIALOGS), button.onClick, button.id,
        button.caption, 24, 0xffffff, QString(), GuiButtonWithBackground::kDefault, 0, false);
    addChild(made);
    made->setX(x);
    made->setY(140);
    x += kButton + kGap;
  }
}

}  // namespace showcase
