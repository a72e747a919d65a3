#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/assets/BouncingTextField.h"
#include "client/assets/XPBoostAssets.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clock.h"

namespace der2::main::view::header {

// The red badge with a number, which beats like a heart while visible. Its origin is its centre.
class CounterAssets : public platform::Container {
 public:
  CounterAssets();
  ~CounterAssets() override { platform::cancel(beats_); }

  // Hidden at 0.
  void setCount(int count);

 private:
  void play();
  void stop();
  void beat();

  const Ref<kit::guiModule::gui::GuiTextQuick> counterTxt_;
  platform::TimerHandle beats_ = 0;
};

// The player's corner of the header. At the table it shows only level, experience and its boost.
class ProfileAssets : public platform::Container {
 public:
  using Button = Ref<kit::guiModule::gui::GuiBitmap>;

  ProfileAssets();

  void setLobbyMode();
  void setGameMode();

  const Ref<assets::AvatarAssets> avatarContainer;
  const Ref<gameElements::GuiTextField> nameTxt;
  const Button optionsBtn;
  const Button inboxBtn;
  const Ref<CounterAssets> counter;
  // Says how much experience was won.
  const Ref<assets::ValueChangeAnim> newXp;
  const Ref<assets::XPBoostAssets> xpBoost;
};

}  // namespace der2::main::view::header
