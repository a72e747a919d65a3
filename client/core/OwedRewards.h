#pragma once

#include "client/common/Names.h"

namespace der2::core {

// Tells the lobby server what the player has done for a reward. Claims are stored until they are
// answered, so that the next start can repeat them.
class OwedRewards {
 public:
  static void claim(const QString& method, const Value& params = Value::object(),
                    const platform::Callback& onAnswer = {});
  // Repeats what earlier runs of this player have left unanswered.
  static void claimAgain();
  // The parameters of the method's latest unanswered claim; absent if there is none.
  static Value claimed(const QString& method);
  // Tells the player that the server has refused a reward. A message that comes during the start
  // appears once the game has loaded.
  static void tellRefusal();
};

}  // namespace der2::core
