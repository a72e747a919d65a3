#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/gameTable/view/CardExplosion.h"
#include "client/gameTable/view/ChatMessageAssets.h"
#include "client/gameTable/view/ChipsStack.h"
#include "platform/Clip.h"
#include "platform/Clock.h"

namespace der2::gameTable {

enum class SeatKind { Own, Left, Top, Right };

// The cards behind the number of those that are left.
class CardsNumBgAssets : public kit::guiModule::gui::GuiBitmap {
 public:
  explicit CardsNumBgAssets(SeatKind kind);
};

// How many cards a player has left: the fewer, the more it concerns the others.
class CardsNumAssets : public platform::Container {
 public:
  explicit CardsNumAssets(SeatKind kind);
  // Hidden for 0.
  void setCount(int count);

 private:
  const bool own_;
  const Ref<CardsNumBgAssets> cards_;
  const Ref<kit::guiModule::gui::GuiTextQuick> number_;
  int count_ = -1;
};

// The medal for a place in the game that has just ended.
class PlaceAssets : public platform::Container {
 public:
  // A part of the pictures' size.
  explicit PlaceAssets(double size) : size_(size) {}

  // Shines behind the winner. A seat has it below all else, around its own origin.
  const Ref<platform::Container> light = make<platform::Container>();
  // It rises after those of better places and goes by itself. There are three.
  void show(int place);

 private:
  void shine();
  void sendGlint(int number, double reach);
  void fade();
  void hide();

  const double size_;
  platform::TimerHandle end_ = 0;
};

// In the chair of a player who is still to come.
class WaitingAssets : public gameElements::LoopedSheet {
 public:
  WaitingAssets() : LoopedSheet("loading", assets::EmbeddedAssets::LOADING_ANIM_ATLAS) {}
};

// What every seat's layout has.
class AbstractPlayerAssets : public platform::Container {
 public:
  using Label = Ref<kit::guiModule::gui::GuiTextQuick>;

  const Ref<ChipStackAssets> chips = make<ChipStackAssets>();
  const Ref<CardsNumAssets> cards;
  const Ref<PlaceAssets> place;
  // Points of a game without chips, in the place of these.
  const Ref<assets::ValueChangeAnim> score;
  // What the player has just done; the own seat tells a victory only.
  const Ref<assets::BouncingTextField> action;
  const Ref<CardExplosionAssets> cardExplosion;
  const Ref<platform::Clip> timer;
  // None where the clock stands without figures.
  const Label timerLabelF;

 protected:
  AbstractPlayerAssets(SeatKind kind, const Ref<platform::Clip>& timer,
                       const Label& timerLabelF = nullptr);
};

// An opponent's seat. Its origin is the top left corner of the avatar.
class OpponentAssets : public AbstractPlayerAssets {
 public:
  explicit OpponentAssets(SeatKind kind);

  // An empty chair shows nobody's face.
  void setTaken(bool taken);
  // Moves the counter into the place of the chips when there are none.
  void setChipsInUse(bool inUse);
  // Above all chips that a winner gets, or close to the usual pile.
  void placeAction(bool aboveAll);

  const Ref<assets::TableAvatarAssets> avatar;
  const Label nickF;
  const Ref<ChatMessageAssets> chatMessage;
  const Ref<platform::Container> cardBlink = make<platform::Container>();
  const Ref<WaitingAssets> waiting;

 private:
  OpponentAssets(SeatKind kind, const Ref<assets::TableAvatarAssets>& avatar);

  const SeatKind kind_;
};

}  // namespace der2::gameTable
