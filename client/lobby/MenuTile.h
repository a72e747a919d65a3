#pragma once

#include "client/gameElements/Avatar.h"
#include "client/lobby/MenuTileAssets.h"
#include "client/lobby/MenuTileVO.h"
#include "devlibs/dorvanuke/utils/GameTimer.h"

namespace der2::lobby {

// Shows a tile's record; hidden without one. Sends "click" while the record is enabled.
class MenuTile : public devlib::display::DisplayObjectWrapper {
 public:
  explicit MenuTile(const Ref<MenuTileAssets>& view);

  const Ref<MenuTileVO>& data() const { return data_; }
  virtual void setData(const Ref<MenuTileVO>& data);
  // Points the player to the tile.
  void showArrowAbove();
  void hideArrow();
  MenuTileAssets& view() const { return *viewAs<MenuTileAssets>(); }

 private:
  void onClick();

  Ref<MenuTileVO> data_;
  Ref<platform::DisplayObject> arrow_;
};

// A tile with a prize. Sends "countdownFinished" when it is given away.
class AbstractRewardMenuTile : public MenuTile {
 public:
  explicit AbstractRewardMenuTile(const Ref<AbstractRewardTileAssets>& view);

  bool countDownCompleted() const { return !timer_->countdownInProgress(); }

 protected:
  // The names of the record's fields.
  void showReward(const char* amount, const char* secondsLeft);

 private:
  const Ref<dorvanuke::utils::GameTimer> timer_;
};

// The day's biggest win, which the player can beat.
class DailyRewardMenuTile : public AbstractRewardMenuTile {
 public:
  explicit DailyRewardMenuTile(const Ref<DailyRewardTileAssets>& view);
  void setData(const Ref<MenuTileVO>& data) override;

 private:
  void showLeader(const Value& player, const Value& win);

  const Ref<gameElements::Avatar> avatar_;
};

class DailyChallengeRewardMenuTile : public AbstractRewardMenuTile {
 public:
  explicit DailyChallengeRewardMenuTile(const Ref<DailyChallangeTileAssets>& view)
      : AbstractRewardMenuTile(view) {}
  void setData(const Ref<MenuTileVO>& data) override;
};

}  // namespace der2::lobby
