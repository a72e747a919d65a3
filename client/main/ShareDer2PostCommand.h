#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// "shareDer2Post": asks the social network for its dialog to tell friends about the game. Phones
// have none, so nothing opens.
class ShareDer2PostCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  static void post(const platform::Callback& onPosted = {});
};

}  // namespace der2::main
