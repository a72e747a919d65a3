#include "Page.h"

#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/screens/ScreenManager.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace showcase {

using namespace kit::guiModule;
using namespace kit::guiModule::gui;
using platform::callback;
using platform::make;
using platform::Ref;
using screens::ScreenManager;
using textures::AssetsManager;

namespace {

constexpr QSizeF kPanel(900, 640);

// So that the panel is in the middle of the stage.
QPointF cornerOfPanel() {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  const QSizeF room = QSizeF(stage.width(), stage.height()) / GuiModuleSettings::SCALING_FACTOR();
  return {(room.width() - kPanel.width()) / 2, (room.height() - kPanel.height()) / 2};
}

}  // namespace

Status::Status() : GuiTextQuick(QString(), 24, 0xffe08a) {}

void Status::tell(const QString& text) {
  setText(text);
  setAlign(GuiElementAlignmentMethods::STAGE_X_CENTER);
}

Page::Page(const QString& id, const QString& title, const QString& transition, const QString& type)
    : GuiBasicScreen(id, type, transition), corner_(cornerOfPanel()) {
  submitInterface<Status>(nullptr, &Status::wipe);
  put(make<GuiBitmap>("bonus/BG0", atlases::DIALOGS), 0, 0);
  const auto heading = put(make<GuiTextQuick>(title, 40, texts::DARK), 0, 20);
  heading->setAlign(GuiElementAlignmentMethods::STAGE_X_CENTER);
  status_ = put(make<Status>(), 0, 580);
}

Ref<GuiButtonWithBackground> Page::putButton(const QString& id, const QString& caption, double x,
                                             double y, const platform::Callback& onClick) {
  const auto button = make<GuiButtonWithBackground>(
      AssetsManager::getImg("bonus/btn", atlases::DIALOGS), onClick, id, caption, 24, 0xffffff);
  button->clickSound("static/sounds/button_click.mp3");
  return put(button, x, y);
}

void Page::putClose() {
  put(make<GuiButtonWithBackground>(AssetsManager::getImg("bonus/x", atlases::DIALOGS),
                                    callback([] { ScreenManager::Instance().gotoScreen("start"); }),
                                    "leave " + id()),
      822, 15);
}

}  // namespace showcase
