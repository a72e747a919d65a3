#pragma once

#include "client/gameTable/TableValues.h"
#include "client/gameTable/view/SeatAssets.h"
#include "client/gameTable/view/TimerView.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameTable {

// One seat, redrawn whenever its state changes. Without a state it is an empty chair.
class AbstractPlayerStateView : public devlib::display::ViewController<AbstractPlayerAssets> {
 public:
  explicit AbstractPlayerStateView(const Ref<AbstractPlayerAssets>& view);

  const Ref<PlayerState>& playerState() const { return state_; }
  virtual void setPlayerState(const Ref<PlayerState>& state);
  bool isSeatOf(const QString& playerId) const;
  // Whether the table plays for chips.
  bool chipsInUse() const { return chipsInUse_; }
  void setChipsInUse(bool inUse);
  ChipsStack& chips() const { return *chips_; }

  virtual void update();
  // The medal for a place at the end of a game; 0 hides it.
  void animatePlace(int place) { view().place->show(place); }
  // Changes the player's chips at once. The next "players" message includes the change.
  void addChips(std::int64_t change);
  // Shows the points of a game without chips.
  void showScore(int points);
  // Shows a card above an opponent's seat for a moment.
  virtual void showCardBlink(const Ref<Card>& /*card*/) {}
  // Marks a doubled stake; see `ChipsStack::showDoubleIndicatior`.
  virtual void doubleStake(bool onlyIfVisible) { chips_->showDoubleIndicatior(onlyIfVisible); }

 protected:
  void showVictory();
  // The sign that shows a running experience boost, or null if the screen has none.
  virtual platform::DisplayObject* xpBoostView() const { return nullptr; }

 private:
  void forgetResult();

  Ref<PlayerState> state_;
  bool chipsInUse_ = false;
  const Ref<ChipsStack> chips_;
  const Ref<TimerView> timer_;
};

}  // namespace der2::gameTable
