#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/effects/GoldText.h"
#include "client/gameElements/CheckBox.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::main::view::rewards {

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

// Light from behind a present to the edges of its panel.
Ref<kit::guiModule::gui::GuiBitmap> lightBehindPresent();

using effects::goldText;
using effects::setGold;

}  // namespace der2::main::view::rewards
