#include "client/common/RewardVO.h"

namespace der2::common {

namespace {
const QString kDailyBonusKey = QStringLiteral("dailyBonusKey");
}

RewardVO::RewardVO(const Value& data, const QString& bonusKeyId, bool isSharedBonus,
                   const QString& link)
    : chips(std::max<std::int64_t>(data["chips"].toInt64(), 0)),
      coins(std::max<std::int64_t>(data["coins"].toInt64(), 0)),
      ticket(data["ticket"].toText(QString())),
      bonusLink(link) {
  if (!bonusKeyId.isEmpty()) bonusKey = BonusKeyVO{bonusKeyId, isSharedBonus};
}

DailyBonusVO::DailyBonusVO(const Value& data)
    : RewardVO(data["bonusReward"], kDailyBonusKey, false, data["bonusLink"].toText(QString())),
      rewardObj(make<RewardVO>(data["bonusReward"], kDailyBonusKey, false, bonusLink)),
      base(data["base"].toInt64()),
      level(data["level"].toInt()),
      lastDayMultiplier(data["lastDayMultiplier"].toInt()) {
  const Value& table = data["higherTableDefinition"];
  tableLevel = table["level"].toInt();
  tableChips = table["chips"].toInt64();
  tableUnit = table["table"].toInt64();
  const Value& multiplier = data["lastMultiplierStats"];
  multiTotal = multiplier["gamesTotal"].toInt();
  multiYes = multiplier["yesMultiplier"].toInt();
  multiNo = multiplier["noMultiplier"].toInt();
  isGamesPlayedMultiplier = data["gamesLastDay"].toInt() >= multiTotal;
}

}  // namespace der2::common
