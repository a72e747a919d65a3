#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"

namespace der2::core {

// Reports to the lobby server what the player has done for a reward. An unanswered report is
// repeated after a reconnect and at the next start.
class OwedRewards : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("OwedRewards");
  using Callback = platform::Callback;

  OwedRewards();
  void onRegister() override { claimAgain(); }

  // Replaces an unanswered claim of the same method.
  static void claim(const QString& method, const Value& params = Value::object(),
                    const Callback& onAnswer = {});
  // The parameters of the method's unanswered claim; absent if there is none.
  static Value claimed(const QString& method);

 private:
  void claimAgain();
  void send(const QString& method);
  void end(const QString& method, bool isAnswered);

  QHash<QString, Callback> onAnswer_;
  QStringList sent_;
};

}  // namespace der2::core
