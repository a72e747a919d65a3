#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/common/Names.h"
#include "client/gameElements/CheckBox.h"
#include "client/gameElements/GuiTextField.h"

namespace der2::main::view::rewards {

// A gold text on one or more lines, in the middle of its box. All in design pixels.
struct TextBox {
  double x;
  double y;
  double width;
  double height;
};
Ref<gameElements::GuiTextField> goldText(int fontSize, const TextBox& box,
                                         const QString& align = "center");

void setGold(const Ref<gameElements::GuiTextField>& field, const QString& text);

// The question whether friends shall hear of a present. Its owner places it after the text.
class ShareRow : public platform::Container {
 public:
  // The pictures' names in the atlas.
  ShareRow(const QString& atlas, const QString& check, const QString& box);

  void setCaption(const QString& text);
  // Ticked again at each present; a guest has nobody to tell.
  void offer(bool isGuest);
  bool isWanted() const { return checkbox_->selected(); }

  const Ref<assets::CheckBoxAssets> checkbox;
  const Ref<gameElements::GuiTextField> shareText;

 private:
  const Ref<gameElements::CheckBox> checkbox_;
};

// The middle of the parent's width.
void centre(platform::DisplayObject& part, double parentWidth);

}  // namespace der2::main::view::rewards
