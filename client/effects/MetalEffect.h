#pragma once

#include "platform/Bitmap.h"
#include "platform/Container.h"
#include "platform/TextField.h"

namespace der2::effects {

// The gold look of titles, captions and figures. The text field stays the model: its owner goes on
// writing it. What is on screen is a picture of it, filled with gold and lit by glows, which stands
// in the field's place; the field itself leaves the display.
//
// A view that changes the field's `visible` sends VISIBLE_CHANGED on it.
class MetalEffect : public platform::Container {
 public:
  inline static const QString VISIBLE_CHANGED = QStringLiteral("TextField.changed.visible");

  // Gives the field the look, once; later calls only move the picture to where the field has been
  // put meanwhile. `strength` is that of the dark glow around the letters. A field without a text
  // of its own gets `znak`.
  static void registerText(const platform::Ref<platform::TextField>& tf, double strength = 2,
                           const QString& znak = {}, bool addShadow = false);

  MetalEffect(const platform::Ref<platform::TextField>& tf, double strength, bool addShadow);
  ~MetalEffect() override;

 protected:
  void made() override;
  // The text's markup with its font sizes as the gold letters need them.
  virtual QString replaceFontSize(const QString& html) const;

 private:
  void update();
  void followField();
  void copyVisible();
  void copyText(platform::TextField& text) const;
  platform::Ref<platform::Bitmap> render() const;
  void rememberPlace();
  void takeOut(DisplayObject* present);
  void takePlace();

  platform::TextField* field_;
  double strength_;
  bool addShadow_;
  double fontRatio_;
  platform::Weak<platform::Container> place_;
  int index_ = 0;
  bool moving_ = false;
};

}  // namespace der2::effects
