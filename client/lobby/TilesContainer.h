#pragma once

#include "client/lobby/TableViewAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"
#include "platform/InputEvents.h"

namespace der2::lobby {

// The strip of table cards behind the carousel's window. It runs with the finger, coasts when let
// go and comes to rest with a card at the window's left edge; behind the last card comes the first.
// One number says where all cards are: the way that the strip has gone, to the right.
class TilesContainer : public devlib::display::ViewController<platform::Container> {
 public:
  using Card = Ref<TableViewAssets>;

  using ViewController::ViewController;

  void addTile(const Card& card);
  void clearTiles();
  void swapTileTo(const Card& oldCard, const Card& newCard);
  void restartTilesPositions();
  // One card on or back. Nothing happens while such a step runs.
  void next() { stepTo(place() - 1); }
  void prev() { stepTo(place() + 1); }

  void setDraggingEnabled(bool enabled) { draggingEnabled_ = enabled; }
  // Whether the latest press moved the strip, or found it moving: its click means no card.
  bool clickLocked() const;

 protected:
  void tearDown() override { rest(); }

 private:
  enum class Motion { None, Held, Settling, Stepping };

  void onPress();
  void onMove(const platform::PointerEvent& event);
  void onRelease();
  void onClick(platform::Event& event);
  void hear(const Card& card, bool hears);
  void hearStage(bool hears);

  void takeUp(double pointer);
  void onFrame();
  void advance(double pointerWay);
  void coast();
  void settleOn();
  // How many slots the strip has gone, or is about to have gone.
  int place() const;
  void stepTo(int place);
  void settleAt(int place, Motion motion = Motion::Settling);
  void rest();
  void setMotion(Motion motion);
  void placeCards();

  QList<Card> cards_;
  int slot_ = 1;
  double way_ = 0;
  bool draggingEnabled_ = false;
  Motion motion_ = Motion::None;

  // The latest press.
  Weak<platform::Stage> pressedOn_;
  platform::TimerHandle takingUp_ = 0;
  double pressedAt_ = 0;
  double pointer_ = 0;
  double force_ = 0;   // pixels a step
  double pulled_ = 0;  // the sum of all forces while held
  bool wasMoving_ = false;

  // The latest settling.
  double since_ = 0;
  double time_ = 0;
  double from_ = 0;
  double speed_ = 0;  // at its beginning, in pixels a millisecond
  int target_ = 0;
};

}  // namespace der2::lobby
