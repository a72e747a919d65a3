#pragma once

#include "client/lobby/TableViewAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"
#include "platform/InputEvents.h"

namespace der2::lobby {

// The strip of table cards behind the carousel's window. It follows the finger, coasts when
// released and comes to rest with a card at the window's left edge. The cards form a ring. `way_`
// places them all: it is the distance that the strip has moved to the right.
class TilesContainer : public devlib::display::ViewController<platform::Container> {
 public:
  using Card = Ref<TableViewAssets>;

  using ViewController::ViewController;

  void addTile(const Card& card);
  void clearTiles();
  void swapTileTo(const Card& oldCard, const Card& newCard);
  void restartTilesPositions();
  // Moves the strip by one card. Ignored while another such step is running.
  void next() { stepTo(place() - 1); }
  void prev() { stepTo(place() + 1); }

  void setDraggingEnabled(bool enabled) { draggingEnabled_ = enabled; }
  // Whether the latest press moved the strip or hit it in motion. Its click then selects no card.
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
  // How many slots the strip has moved, counting a movement under way as done.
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
  double force_ = 0;   // pixels per step
  double pulled_ = 0;  // the sum of all forces during the latest press
  bool wasMoving_ = false;

  // The latest settling.
  double since_ = 0;
  double time_ = 0;
  double from_ = 0;
  double speed_ = 0;  // at its start, in pixels per millisecond
  int target_ = 0;
};

}  // namespace der2::lobby
