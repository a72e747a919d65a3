#pragma once

#include <optional>

#include "client/common/Names.h"
#include "platform/Callback.h"
#include "platform/Value.h"

namespace der2::common {

struct BonusKeyVO {
  QString id;
  bool isSharedBonus = false;
};

// A reward that is claimed with its ticket.
class RewardVO : public platform::Object {
 public:
  explicit RewardVO(const Value& data = {}, const QString& bonusKeyId = {},
                    bool isSharedBonus = false, const QString& bonusLink = {});

  // Whether the player can't share the reward: a friend has shared it with him, or it has no key.
  bool isSharedBonus() const { return !bonusKey || bonusKey->isSharedBonus; }

  std::int64_t chips = 0;
  std::int64_t coins = 0;
  QString ticket;
  std::optional<BonusKeyVO> bonusKey;
  QString bonusLink;
  // Called when the player has taken the reward.
  platform::Callback onCollected;
};

// The daily bonus, as its start-up window describes it.
class DailyBonusVO : public RewardVO {
 public:
  explicit DailyBonusVO(const Value& data);

  // A plain copy of this reward, for sharing it with friends.
  Ref<RewardVO> rewardObj;
  std::int64_t base = 0;
  int level = 0;
  int tableLevel = 0;
  std::int64_t tableChips = 0;
  std::int64_t tableUnit = 0;
  int multiTotal = 0;
  int multiYes = 0;
  int multiNo = 0;
  bool isGamesPlayedMultiplier = false;
  int lastDayMultiplier = 0;
};

}  // namespace der2::common
