/*
 * Provides the frame that pages have in common: a background in the middle of the stage, a title,
 * a status line and buttons. Parts are placed with put(), and the status line is centred again
 * whenever its text changes.
 */
#include "Page.h"

namespace showcase {

namespace {

constexpr QSizeF kPanel(900, 640);

// The panel's top left corner, so that it is in the middle of the stage.
QPointF cornerOfPanel() {
  // The stage's size is divided by the scale to get design pixels. A stage of 2400 x 1600 at a
  // scale of 2 is 1200 x 800, which puts the corner at 150 and 80.
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  const QSizeF room = QSizeF(stage.width(), stage.height()) / GuiModuleSettings::SCALING_FACTOR();
  return {(room.width() - kPanel.width()) / 2, (room.height() - kPanel.height()) / 2};
}

}  // namespace

// The alignment is repeated after each text, because a new text has a new width and would
// otherwise be off centre.
void Status::tell(const QString& text) {
  setText(text);
  setAlign(GuiElementAlignmentMethods::STAGE_X_CENTER);
}

// The corner is worked out once, at construction.
Page::Page(const QString& id, const QString& title, const QString& transition)
    : GuiBasicScreen(id, ScreenType::SCREEN, transition), corner_(cornerOfPanel()) {
  submitInterface<Status>(nullptr, &Status::wipe);
  put(make<GuiBitmap>("bonus/BG0", atlases::DIALOGS), 0, 0);
  const auto heading = put(make<GuiTextQuick>(title, 40, colours::DARK), 0, 20);
  // Replaces the x given to put(), while the y of 20 stays.
  heading->setAlign(GuiElementAlignmentMethods::STAGE_X_CENTER);
  status_ = put(make<Status>(), 0, 580);
}

Ref<GuiButtonWithBackground> Page::putButton(const QString& id, const QString& caption, double x,
                                             double y, const platform::Callback& onClick) {
  return put(makeButton("bonus/btn", id, caption, onClick), x, y);
}

// The page's own id is part of the button's id, so the close buttons of different pages can be
// told apart.
void Page::putClose() {
  const auto goBack = callback([] { ScreenManager::Instance().gotoScreen("start"); });
  put(makeButton("bonus/x", "leave " + id(), QString(), goBack), 822, 15);
}

}  // namespace showcase
