/*
 * Copies a table's record into constant fields, so a changed table needs a new object built from a
 * new record.
 */
#include "client/lobby/TableDefinitionVO.h"

namespace der2::lobby {

// `comingSoon` is the reverse of the record's `ready`, but only if there is a record: an object
// with `ready` false gives true, no record gives false. `unlockReward` reads its fields from the
// same record, not from a nested one.
TableDefinitionVO::TableDefinitionVO(const Value& data)
    : rawData(data),
      id(data["id"].toInt()),
      title(data["title"].toText(QString())),
      subtitle(data["subtitle"].toText(QString())),
      unit(data["unit"].toUint()),
      players(data["players"].toUint()),
      speed(data["speed"].toUint()),
      affordable(data["affordable"].toFlag()),
      comingSoon(data.isObject() && !data["ready"].toFlag()),
      locked(data["locked"].toFlag()),
      fenniksToUnlock(data["fenniksToUnlock"].toUint()),
      canUnlockByFenniks(data["canUnlockByFenniks"].toFlag()),
      firstLocked(data["firstLocked"].toFlag()),
      minLevel(data["minLevel"].toUint()),
      minChips(data["minChips"].toUint()),
      colorIndex(data["colorIndex"].toUint()),
      avatarPath(data["avatarPath"].toText(QString())),
      backgroundPath(data["backgroundPath"].toText(QString())),
      unlockAssetPath(data["unlockCharacterAssetPath"].toText(QString())),
      shareAsset(data["shareAsset"].toText(QString())),
      ante(data["ante"].toUint()),
      unlockReward(make<common::RewardVO>(data)) {}

}  // namespace der2::lobby
