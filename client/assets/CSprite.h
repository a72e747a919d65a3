#pragma once

#include "client/common/Names.h"
#include "kit/animator/Animator.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace der2::assets {

// Shows one object, which turns and scales about its own centre while the element stays put.
class CSprite : public kit::guiModule::gui::GuiElement {
 public:
  CSprite(const QString& id, const Ref<platform::DisplayObject>& containedObject);

  double rotation() const override { return inner_->rotation(); }
  void setRotation(double degrees) override { inner_->setRotation(degrees); }
  double scaleX() const override { return inner_->scaleX(); }
  double scaleY() const override { return inner_->scaleY(); }
  void setScaleX(double scale) override { inner_->setScaleX(scale); }
  void setScaleY(double scale) override { inner_->setScaleY(scale); }
  // The object's own size, without the rotation and the scale.
  double width() const override { return object_->width(); }
  double height() const override { return object_->height(); }
  QRectF getBounds(const DisplayObject* space = nullptr) const override {
    return object_->getBounds(space);
  }
  // Throws, since nothing else can be added.
  Ref<DisplayObject> addChild(const Ref<DisplayObject>& child) override;
  Ref<DisplayObject> addChildAt(const Ref<DisplayObject>& child, int index) override;

 private:
  Ref<platform::Container> inner_;
  Ref<DisplayObject> object_;
};

// A casino chip that turns a little at every frame while it plays.
class LoadingChip : public CSprite, public kit::animator::IAdvanceable {
 public:
  LoadingChip();
  bool advance() override;
  void play() { kit::animator::Animator::submitAnimation(this); }
  void stop() { kit::animator::Animator::removeAnimation(this); }
  void destroy() override;
};

// Shows an object through a mask, over an optional picture.
class MaskedSprite : public kit::guiModule::gui::GuiElement {
 public:
  using Part = Ref<platform::DisplayObject>;
  MaskedSprite(const Part& maskedObject, const Part& mask, const Part& back = nullptr);
};

}  // namespace der2::assets
