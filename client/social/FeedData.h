#pragma once

#include "client/common/Names.h"
#include "platform/Callback.h"

namespace der2::social {

// A story for a wall, with a bonus for the friends who follow its link. In its texts "{ME.NAME}"
// and what `variables` names are replaced.
class FeedData : public platform::Object {
 public:
  // What the server counts it as.
  explicit FeedData(const QString& kind) : kind(kind) {}

  const QString kind;
  // Whose wall it is for.
  QString to = QStringLiteral("me");
  QString name;
  QString caption;
  QString description;
  QString message;
  QString picture;
  // As the server gives it, without the game's own address.
  QString bonusLink;
  Value variables = Value::object();
  // Once the friends can read it.
  platform::Callback onPosted;
};

}  // namespace der2::social
