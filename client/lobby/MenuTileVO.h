#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::lobby {

// A tile of the lobby's menu, from a record of the server or one that the client makes itself.
class MenuTileVO : public platform::Object {
 public:
  inline static const QString TYPE_PLAY = QStringLiteral("Play");
  inline static const QString TYPE_QUICKPLAY = QStringLiteral("QuickPlay");
  inline static const QString TYPE_PRACTICE = QStringLiteral("Practise");
  inline static const QString TYPE_DAILY_REWARD = QStringLiteral("DailyReward");
  inline static const QString TYPE_DAILY_CHALLENGE = QStringLiteral("DailyChallange");

  explicit MenuTileVO(const Value& data)
      : id(data["id"].toText(QString())),
        type(data["type"].toText(QString())),
        assetName(data["assetName"].toText(QString())),
        name(data["name"].toText(QString())),
        enabled(data["enabled"].toFlag()),
        data_(data) {}

  // A field that only this type of tile has.
  const Value& getData(const char* key) const { return data_[key]; }

  const QString id;
  const QString type;
  // The tile that shows the record, such as `MenuTileAssets::TABLES`.
  const QString assetName;
  const QString name;
  const bool enabled;

 private:
  Value data_;
};

}  // namespace der2::lobby
