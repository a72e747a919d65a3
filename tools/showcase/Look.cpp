/*
 * Builds the shared pieces of the pages: a button with its click sound, and the panel that lines
 * such buttons up in a centred row.
 */
#include "Look.h"

namespace showcase {

namespace {
constexpr int kButton = 160;
constexpr int kGap = 30;
}  // namespace

Ref<GuiButtonWithBackground> makeButton(const QString& picture, const QString& id,
                                        const QString& caption, const platform::Callback& onClick) {
  const auto button = make<GuiButtonWithBackground>(
      AssetsManager::getImg(picture, atlases::DIALOGS), onClick, id, caption, 24, 0xffffff);
  button->clickSound("static/sounds/button_click.mp3");
  return button;
}

Panel::Panel(const QString& text, const QList<Button>& buttons) {
  addChild(make<GuiBitmap>("quick buy/BG", atlases::DIALOGS));
  const auto label = make<GuiTextQuick>(text, 26);
  addChild(label);
  label->setY(60);
  // Aligned after it has been added, since the keyword refers to the parent. It sets x and leaves
  // y at 60.
  label->setAlign(GuiElementAlignmentMethods::PARENT_X_CENTER);
  const auto count = static_cast<int>(buttons.size());
  // Half of the width that buttons and gaps leave free. Three buttons take 540 of 640, so the row
  // starts at 50, and a single one starts at 240. Four would need 730 and start at -45, outside
  // the panel.
  double x = (kWidth - count * kButton - (count - 1) * kGap) / 2.0;
  for (const Button& button : buttons) {
    const auto made = makeButton("quick buy/btn2", button.id, button.caption, button.onClick);
    addChild(made);
    made->setX(x);
    made->setY(140);
    x += kButton + kGap;
  }
}

}  // namespace showcase
