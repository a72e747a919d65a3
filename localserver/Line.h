#pragma once

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// An open connection to one client.
class Line {
 public:
  virtual ~Line() = default;
  virtual void send(const Value& message) = 0;
  // False while the client does not answer pings: it may be asleep or gone.
  virtual bool answers() const { return true; }
  // True once the client has been silent for longer than a player needs to read a message in
  // another application.
  virtual bool isGone() const { return false; }
};

// Whether a browser's page sent the request. Pages are refused, since they could act as the player.
inline bool isWebPage(const QString& origin) { return origin == "null" || origin.contains("://"); }

// Handles the messages of all connections to one port.
class Listener {
 public:
  virtual ~Listener() = default;
  virtual void hear(Line& line, const Value& message) = 0;
  // Answers a message with an error instead of handling it.
  virtual void refuse(Line& line, const Value& message, const QString& code) = 0;
  // The connection is gone. `line` must not be used after this call.
  virtual void lost(Line& line) = 0;
  // Like `lost`, but the client closed the connection on purpose.
  virtual void closed(Line& line) { lost(line); }
};

}  // namespace localserver
