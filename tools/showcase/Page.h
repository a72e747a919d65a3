#pragma once

#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/screens/GuiBasicScreen.h"

namespace showcase {

namespace atlases {
inline const QString DIALOGS = QStringLiteral("Dialogs_Assets0_Atlas");
inline const QString LOADING = QStringLiteral("LoadingScreen_Atlas");
inline const QString ANIMATIONS = QStringLiteral("Loading_Anim_Atlas");
}  // namespace atlases

namespace texts {
constexpr std::uint32_t DARK = 0x222222;
}  // namespace texts

// One line that says what has happened. It is empty again whenever its page is shown.
class Status : public kit::guiModule::gui::GuiTextQuick {
 public:
  Status();
  void wipe() { tell({}); }
  void tell(const QString& text);
};

// A panel with a title, a button that leads back, and a status line. Places are design pixels from
// the panel's top left corner; it is 900 x 640, of which the title takes 90.
class Page : public kit::guiModule::screens::GuiBasicScreen {
 public:
  Page(const QString& id, const QString& title, const QString& transition,
       const QString& type = kit::guiModule::screens::ScreenType::SCREEN);

 protected:
  template <class T>
  platform::Ref<T> put(const platform::Ref<T>& element, double x, double y) {
    addChild(element);
    element->setX(corner_.x() + x);
    element->setY(corner_.y() + y);
    return element;
  }
  // Green, 240 x 60.
  platform::Ref<kit::guiModule::gui::GuiButtonWithBackground> putButton(
      const QString& id, const QString& caption, double x, double y,
      const platform::Callback& onClick);
  // At the panel's corner; leads back to the start page.
  void putClose();
  void tell(const QString& text) { status_->tell(text); }

 private:
  QPointF corner_;
  platform::Ref<Status> status_;
};

}  // namespace showcase
