#pragma once

#include "localserver/Line.h"
#include "localserver/lobby/Method.h"

namespace localserver {

// Answers every request once, in the order of arrival.
class Lobby : public Listener {
 public:
  Lobby(World& world, Rooms& rooms);

  void hear(Line& line, const Value& message) override;
  void refuse(Line& line, const Value& message, const QString& code) override;
  void lost(Line&) override {}

 private:
  Value resultOf(const Value& message);

  World& world_;
  Rooms& rooms_;
  Methods methods_;
};

}  // namespace localserver
