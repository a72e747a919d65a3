#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/gameTable/view/CardExplosion.h"
#include "client/gameTable/view/ChatMessageAssets.h"
#include "client/gameTable/view/ChipsStack.h"
#include "platform/Clip.h"
#include "platform/Clock.h"

namespace der2::gameTable {

enum class SeatKind { Own, Left, Top, Right };

// The picture behind the number of cards left.
class CardsNumBgAssets : public kit::guiModule::gui::GuiBitmap {
 public:
  explicit CardsNumBgAssets(SeatKind kind);
};

// How many cards a player has left. Few are green on the player's own seat, red on the others.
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
  // `size` scales the pictures.
  explicit PlaceAssets(double size) : size_(size) {}

  // The light behind the winner, centred on its origin. The seat puts it behind everything else.
  const Ref<platform::Container> light = make<platform::Container>();
  // Shows the medal for a place from 1 to 3, lower places a little later. It disappears by itself.
  void show(int place);

 private:
  void shine();
  void sendGlint(int number, double reach);
  void fade();
  void hide();

  const double size_;
  platform::TimerHandle end_ = 0;
};

// Shown in a chair that waits for a player.
class WaitingAssets : public gameElements::LoopedSheet {
 public:
  WaitingAssets() : LoopedSheet("loading", assets::EmbeddedAssets::LOADING_ANIM_ATLAS) {}
};

// Common to the layouts of all seats.
class AbstractPlayerAssets : public platform::Container {
 public:
  using Label = Ref<kit::guiModule::gui::GuiTextQuick>;

  const Ref<ChipStackAssets> chips = make<ChipStackAssets>();
  const Ref<CardsNumAssets> cards;
  const Ref<PlaceAssets> place;
  // Shows the points of a game without chips, in place of the chips.
  const Ref<assets::ValueChangeAnim> score;
  // The player's last action. The player's own seat shows only a victory.
  const Ref<assets::BouncingTextField> action;
  const Ref<CardExplosionAssets> cardExplosion;
  const Ref<platform::Clip> timer;
  // Null where the clock shows no seconds.
  const Label timerLabelF;

 protected:
  AbstractPlayerAssets(SeatKind kind, const Ref<platform::Clip>& timer,
                       const Label& timerLabelF = nullptr);
};

// An opponent's seat. Its origin is the top left corner of the avatar.
class OpponentAssets : public AbstractPlayerAssets {
 public:
  explicit OpponentAssets(SeatKind kind);

  // Shows the waiting sign in place of the guest picture while nobody sits here.
  void setTaken(bool taken);
  // Without chips, the number of cards moves below the avatar.
  void setChipsInUse(bool inUse);
  // Places the label of the last action close above a usual pile of chips or, with `aboveAll`,
  // above the highest pile that a winner can have.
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
