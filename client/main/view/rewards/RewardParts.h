#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/effects/GoldText.h"
#include "client/gameElements/CheckBox.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::main::view::rewards {

// Asks whether to tell friends about a present. Its owner places it once the text is set.
class ShareRow : public platform::Container {
 public:
  // `check` and `box` are the names of pictures in the atlas.
  ShareRow(const QString& atlas, const QString& check, const QString& box);

  void setCaption(const QString& text);
  // Ticks the box again for each present. Guests don't see the row, since they have nobody to tell.
  void offer(bool isGuest);
  bool isWanted() const { return checkbox_->selected(); }

  const Ref<assets::CheckBoxAssets> checkbox;
  const Ref<gameElements::GuiTextField> shareText;

 private:
  const Ref<gameElements::CheckBox> checkbox_;
};

// Golden rays from behind a present to the edges of its panel.
Ref<kit::guiModule::gui::GuiBitmap> lightBehindPresent();

using effects::goldText;
using effects::setGold;

}  // namespace der2::main::view::rewards
