#pragma once

#include "client/common/Names.h"
#include "platform/Callback.h"

namespace der2::social {

// A story for a wall, with a bonus for the friends who follow its link. "{ME.NAME}" and the names
// in `variables` are replaced in its texts.
class FeedData : public platform::Object {
 public:
  // `kind` is the server's name for the story.
  explicit FeedData(const QString& kind) : kind(kind) {}

  const QString kind;
  // The id of the wall's owner.
  QString to = QStringLiteral("me");
  QString name;
  QString caption;
  QString description;
  QString message;
  QString picture;
  // As sent by the server, without the game's own address.
  QString bonusLink;
  Value variables = Value::object();
  // Called once the story is on the wall.
  platform::Callback onPosted;
};

}  // namespace der2::social
