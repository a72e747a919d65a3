#pragma once

#include "platform/Callback.h"

namespace der2::social {

// What a story says.
struct Feed {
  QString name;
  QString caption;
  QString description;
  QString picture;
  QString link;
  QString message;
};

// A story for the player's own wall, or a friend's. "{ME.NAME}" and what `variables` names are
// replaced in its texts.
class FeedData : public platform::Object {
 public:
  explicit FeedData(const Feed& story) : feed(story) {}

  const Feed feed;
  platform::Value variables = platform::Value::object();
  QString to = QStringLiteral("me");
  // {"name", "link"} each.
  platform::Value actions;
  // Gets the network's answer, which holds the story's "id"; not called when it can't be told.
  platform::Callback callback;
};

}  // namespace der2::social
