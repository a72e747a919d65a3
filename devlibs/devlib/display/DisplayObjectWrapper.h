#pragma once

#include <QStringList>

#include "platform/Container.h"

namespace devlib::display {

// The base of view controllers, which send events of their own and live as long as their view.
// Derive from `ViewController` where the view's class is known.
// `setUp` runs each time the view enters the stage, and `tearDown` each time it leaves. If the view
// is already on the stage, `setUp` runs while the controller is made.
class DisplayObjectWrapper : public platform::EventDispatcher {
 public:
  explicit DisplayObjectWrapper(const platform::Ref<platform::DisplayObject>& target);

  platform::DisplayObject* viewComponent() const { return view_; }

  // The controller forwards events of these types from `customTarget`, by default from the view.
  void registerAutoRedispatch(const QStringList& eventTypes,
                              platform::EventDispatcher* customTarget = nullptr);
  void turnMouseEventsRedispatchOn(platform::EventDispatcher* customTarget = nullptr);

  double x() const { return view_->x(); }
  double y() const { return view_->y(); }
  double width() const { return view_->width(); }
  double height() const { return view_->height(); }
  bool visible() const { return view_->visible(); }
  double alpha() const { return view_->alpha(); }
  double rotation() const { return view_->rotation(); }
  double mouseX() const { return view_->mouseX(); }
  double mouseY() const { return view_->mouseY(); }
  platform::Stage* stage() const { return view_->stage(); }
  void setX(double x) { view_->setX(x); }
  void setY(double y) { view_->setY(y); }
  void setWidth(double width) { view_->setWidth(width); }
  void setHeight(double height) { view_->setHeight(height); }
  virtual void setVisible(bool visible) { view_->setVisible(visible); }
  void setAlpha(double alpha) { view_->setAlpha(alpha); }
  void setRotation(double degrees) { view_->setRotation(degrees); }

 protected:
  virtual void setUp() {}
  virtual void tearDown() {}
  void made() override;

 private:
  void redispatch(const platform::Event& event);

  platform::DisplayObject* view_;
};

}  // namespace devlib::display
