#pragma once

#include <cstdint>
#include <optional>

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::common {

// Reads an amount of chips, coins or experience, limited so that sums can't overflow.
std::int64_t amountOf(const Value& value);

struct PlayerStatsVO {
  explicit PlayerStatsVO(const Value& data)
      : games(data["games"].toInt()),
        wins(data["wins"].toInt()),
        biggestChipsWin(amountOf(data["biggestChipsWin"])) {}

  int games;
  int wins;
  std::int64_t biggestChipsWin;
};

// The player's id in the social network, and the request field that carries a list of such ids.
struct PlayerSocials {
  QString id;
  QString multipleIdsFieldName;

  // Empty if there is no id.
  static std::optional<PlayerSocials> getSocials(const Value& socials);
};

// The player record that servers send. Amounts need 64 bits: rich players have more than two
// billion chips.
class PlayerVO : public platform::Object {
 public:
  explicit PlayerVO(const Value& data = {});

  const Value& rawData() const { return rawData_; }
  const QString& avatarUrl() const { return avatarUrl_; }
  bool isSuperuser() const { return rawData_["superuser"].toFlag(); }
  bool bot() const { return rawData_["bot"].toFlag(); }
  bool askToLike() const { return rawData_["askToLike"].toFlag(); }
  const std::optional<PlayerSocials>& social() const { return social_; }

  void addResources(std::int64_t coinsToAdd, std::int64_t chipsToAdd);
  // From 0 to 1; 0 when no next level is known.
  double levelProgress() const;

  QString id;
  QString nick;
  int level = 0;
  std::int64_t levelExpStart = 0;
  std::int64_t experience = 0;
  std::int64_t nextLevelExperience = 0;
  std::int64_t chips = 0;
  std::int64_t coins = 0;
  std::int64_t nextChipsBonus = 0;
  std::int64_t nextCoinsBonus = 0;
  int numInvitationsSent = 0;
  int numBuddies = 0;
  std::optional<PlayerStatsVO> stats;
  bool bAllowGift = true;
  int lastSeenMinutes = 0;
  // The number of an opponent's guest picture at the table; empty for the player himself.
  QString guestImageNum;

 private:
  Value rawData_;
  QString avatarUrl_;
  std::optional<PlayerSocials> social_;
};

}  // namespace der2::common
