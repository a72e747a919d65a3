#pragma once

#include "client/gameElements/Avatar.h"
#include "client/lobby/MenuTileAssets.h"
#include "client/lobby/MenuTileVO.h"
#include "devlibs/devlib/display/ViewController.h"
#include "devlibs/dorvanuke/utils/GameTimer.h"

namespace der2::lobby {

using devlib::display::ViewController;

// A tile of the menu, hidden until it has a record. Sends "click" if the record is enabled.
class MenuTile : public ViewController<MenuTileAssets> {
 public:
  explicit MenuTile(const Ref<MenuTileAssets>& view);

  const Ref<MenuTileVO>& data() const { return data_; }
  virtual void setData(const Ref<MenuTileVO>& data);
  // Points the player to the tile.
  void showArrowAbove();
  void hideArrow();

 private:
  void onClick();

  Ref<MenuTileVO> data_;
  Ref<platform::DisplayObject> arrow_;
};

// A tile with a prize. Sends "countdownFinished" when the prize is given away.
class AbstractRewardMenuTile : public ViewController<AbstractRewardTileAssets, MenuTile> {
 public:
  explicit AbstractRewardMenuTile(const Ref<AbstractRewardTileAssets>& view);

  bool countDownCompleted() const { return !timer_->countdownInProgress(); }

 protected:
  // Takes the names of the record's fields.
  void showReward(const char* amount, const char* secondsLeft);

 private:
  const Ref<dorvanuke::utils::GameTimer> timer_;
};

// The day's biggest win, which the player can beat.
class DailyRewardMenuTile : public ViewController<DailyRewardTileAssets, AbstractRewardMenuTile> {
 public:
  explicit DailyRewardMenuTile(const Ref<DailyRewardTileAssets>& view);
  void setData(const Ref<MenuTileVO>& data) override;

 private:
  void showLeader(const Value& player, const Value& win);

  const Ref<gameElements::Avatar> avatar_;
};

class DailyChallengeRewardMenuTile
    : public ViewController<DailyChallangeTileAssets, AbstractRewardMenuTile> {
 public:
  using ViewController::ViewController;
  void setData(const Ref<MenuTileVO>& data) override;
};

}  // namespace der2::lobby
