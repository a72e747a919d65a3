#pragma once

#include "Look.h"

namespace showcase {

// A line that says what has happened. It is cleared whenever its page is shown.
class Status : public GuiTextQuick {
 public:
  Status() : GuiTextQuick(QString(), 24, colours::GOLD) {}
  void wipe() { tell({}); }
  void tell(const QString& text);
};

// A panel with a title, a button that leads back, and a status line. Places are design pixels from
// the panel's top left corner; it is 900 x 640, of which the title takes 90.
class Page : public GuiBasicScreen {
 public:
  Page(const QString& id, const QString& title, const QString& transition);

 protected:
  template <class T>
  Ref<T> put(const Ref<T>& element, double x, double y) {
    addChild(element);
    element->setX(corner_.x() + x);
    element->setY(corner_.y() + y);
    return element;
  }
  // Green, 240 x 60.
  Ref<GuiButtonWithBackground> putButton(const QString& id, const QString& caption, double x,
                                         double y, const platform::Callback& onClick);
  // At the panel's corner; leads back to the start page.
  void putClose();
  void tell(const QString& text) { status_->tell(text); }

 private:
  QPointF corner_;
  Ref<Status> status_;
};

}  // namespace showcase
