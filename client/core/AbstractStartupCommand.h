#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::core {

// The base of the steps of the start.
class AbstractStartupCommand : public common::AbstractCommand {
 protected:
  // The start cannot go on: sends the start-up log, and tells the player.
  void fatal(const QString& errorCode, const QString& debugInfo = {});
  void progress(double value);
  void debug(const QString& text);
};

}  // namespace der2::core
