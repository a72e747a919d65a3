/*
 * Turns a player record into typed fields, and keeps the record for the flags that are read from
 * it on demand. `amountOf` limits amounts both on reading and after `addResources`, so a changed
 * balance stays within the same range as a fresh one.
 */
#include "client/common/PlayerVO.h"

#include <algorithm>

#include "client/core/Env.h"

namespace der2::common {

namespace {
constexpr qsizetype kLongestNick = 200;
}  // namespace

std::int64_t amountOf(const Value& value) {
  // Ten to the fifteenth: over nine thousand such amounts fit into 64 bits, so adding two can't
  // overflow.
  constexpr std::int64_t kLargest = 1'000'000'000'000'000;
  return std::clamp(value.toInt64(), -kLargest, kLargest);
}

std::optional<PlayerSocials> PlayerSocials::getSocials(const Value& socials) {
  const Value& id = socials["fbId"];
  if (!id.toFlag()) return std::nullopt;
  return PlayerSocials{id.toText(), "fbIds"};
}

PlayerVO::PlayerVO(const Value& data) : rawData_(data) {
  // Without a record the defaults stay, so `bAllowGift` is true; with one it follows the record.
  if (!data.isObject()) return;
  id = data["id"].toText(QString());
  nick = data["nick"].toText(QString());
  if (nick.isEmpty()) nick = data["name"].toText(QString());
  // Players choose their names, and very long ones can take minutes to lay out.
  nick.truncate(kLongestNick);
  level = data["level"].toInt();
  levelExpStart = amountOf(data["levelExpStart"]);
  experience = amountOf(data["experience"]);
  nextLevelExperience = amountOf(data["levelExpStop"]);
  chips = amountOf(data["chips"]);
  coins = amountOf(data["coins"]);
  nextChipsBonus = amountOf(data["nextChipsBonus"]);
  nextCoinsBonus = amountOf(data["nextCoinsBonus"]);
  numInvitationsSent = data["numInvitationsSent"].toInt();
  numBuddies = data["numBuddies"].toInt();
  // Stays empty without statistics, which `Session::takeLogin` treats like no games played.
  if (data["playerStats"].toFlag()) stats.emplace(data["playerStats"]);
  bAllowGift = data["bAllowGift"].toFlag();
  lastSeenMinutes = data["lastSeenMinutes"].toInt();
  avatarUrl_ = core::Env::STATIC_PATH(data["avatarURL"].toText(QString()));
  social_ = PlayerSocials::getSocials(data["socials"]);
}

void PlayerVO::addResources(std::int64_t coinsToAdd, std::int64_t chipsToAdd) {
  coins = amountOf(coins + coinsToAdd);
  chips = amountOf(chips + chipsToAdd);
}

double PlayerVO::levelProgress() const {
  if (nextLevelExperience <= 0) return 0;
  // 150 of 600 gives 0.25; 700 of 600 is cut to 1.
  return std::clamp(static_cast<double>(experience) / static_cast<double>(nextLevelExperience), 0.0,
                    1.0);
}

}  // namespace der2::common
