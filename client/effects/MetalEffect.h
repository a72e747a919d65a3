#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"

namespace der2::effects {

// The gold look of titles, captions and figures: letters filled with gold and surrounded by glows.
// The field's owner can still change its text, move it and hide it.
class MetalEffect : public platform::TextLook {
 public:
  // Gives the field the look, unless it has one already. `strength` is that of the dark glow around
  // the letters. A field that has no text yet gets `znak`.
  static void registerText(const Ref<platform::TextField>& tf, double strength = 2,
                           const QString& znak = {}, bool addShadow = false);

  MetalEffect(double strength, bool addShadow) : strength_(strength), addShadow_(addShadow) {}
  Picture draw(const platform::TextField& field) const override;
  QList<platform::TextLine> lines(const platform::TextField& field) const override;

 private:
  const double strength_;
  const bool addShadow_;
};

}  // namespace der2::effects
