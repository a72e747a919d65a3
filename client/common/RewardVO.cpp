/*
 * Reads rewards from data records; a daily bonus is a reward itself and also carries a separate
 * one with the same contents.
 */
#include "client/common/RewardVO.h"

#include "client/common/PlayerVO.h"

namespace der2::common {

namespace {
const QString kDailyBonusKey = QStringLiteral("dailyBonusKey");
}

// Negative amounts become 0, so a reward can't take anything away. An empty key id leaves
// `bonusKey` unset, and `isSharedBonus` then returns true.
RewardVO::RewardVO(const Value& data, const QString& bonusKeyId, bool isSharedBonus,
                   const QString& link)
    : chips(std::max<std::int64_t>(amountOf(data["chips"]), 0)),
      coins(std::max<std::int64_t>(amountOf(data["coins"]), 0)),
      ticket(data["ticket"].toText(QString())),
      bonusLink(link) {
  if (!bonusKeyId.isEmpty()) bonusKey = BonusKeyVO{bonusKeyId, isSharedBonus};
}

// The base is built first, so its `bonusLink` is ready for `rewardObj`.
DailyBonusVO::DailyBonusVO(const Value& data)
    : RewardVO(data["bonusReward"], kDailyBonusKey, false, data["bonusLink"].toText(QString())),
      rewardObj(make<RewardVO>(data["bonusReward"], kDailyBonusKey, false, bonusLink)),
      base(amountOf(data["base"])),
      level(data["level"].toInt()),
      lastDayMultiplier(data["lastDayMultiplier"].toInt()) {
  const Value& table = data["higherTableDefinition"];
  tableLevel = table["level"].toInt();
  tableChips = amountOf(table["chips"]);
  tableUnit = amountOf(table["table"]);
  const Value& multiplier = data["lastMultiplierStats"];
  multiTotal = multiplier["gamesTotal"].toInt();
  multiYes = multiplier["yesMultiplier"].toInt();
  multiNo = multiplier["noMultiplier"].toInt();
  // With a `gamesTotal` of 5, 5 games are enough and 4 are not; a total of 0 is met without any
  // game.
  isGamesPlayedMultiplier = data["gamesLastDay"].toInt() >= multiTotal;
}

}  // namespace der2::common
