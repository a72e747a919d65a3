#pragma once

#include "client/common/Names.h"
#include "client/common/RewardVO.h"

namespace der2::lobby {

// A table of the lobby, from the server's record. Without a record everything is 0, false or empty.
class TableDefinitionVO : public platform::Object {
 public:
  explicit TableDefinitionVO(const Value& data = {});

  // The chips that a poor player is told to get: those he needs to enter, and the first ante.
  std::int64_t price() const { return std::int64_t(minChips) + ante; }

  const Value rawData;
  const int id;
  // Text ids.
  const QString title;
  const QString subtitle;
  const std::uint32_t unit;  // chips that a loser pays for each point
  const std::uint32_t players;
  const std::uint32_t speed;
  const bool affordable;
  const bool comingSoon;
  const bool locked;
  const std::uint32_t fenniksToUnlock;
  const bool canUnlockByFenniks;
  const bool firstLocked;  // the next one to unlock
  const std::uint32_t minLevel;
  const std::uint32_t minChips;
  const std::uint32_t colorIndex;
  const QString avatarPath;
  const QString backgroundPath;
  const QString unlockAssetPath;
  const QString shareAsset;
  const std::uint32_t ante;
  const Ref<common::RewardVO> unlockReward;
};

}  // namespace der2::lobby
