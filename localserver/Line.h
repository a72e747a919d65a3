#pragma once

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// An open connection to one client.
class Line {
 public:
  virtual ~Line() = default;
  virtual void send(const Value& message) = 0;
  // False while it stands still: the client may sleep, or be gone without a word.
  virtual bool answers() const { return true; }
  // It has stood still for longer than it takes to read a message in another application.
  virtual bool isGone() const { return false; }
};

// Browsers say for which page they ask. No page has business here: it could play for the player.
inline bool isWebPage(const QString& origin) { return origin == "null" || origin.contains("://"); }

// Who answers on the lines of one port.
class Listener {
 public:
  virtual ~Listener() = default;
  virtual void hear(Line& line, const Value& message) = 0;
  // Answers a message with an error, without looking at it.
  virtual void refuse(Line& line, const Value& message, const QString& code) = 0;
  // The line is gone: nothing may use it any more.
  virtual void lost(Line& line) = 0;
  // The same, but the client itself has ended it.
  virtual void closed(Line& line) { lost(line); }
};

}  // namespace localserver
