#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// "shareDer2Post": opens the dialog in which the player can tell friends about the game.
class ShareDer2PostCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  static void post(const platform::Callback& onPosted = {});
};

}  // namespace der2::main
