#pragma once

#include "client/common/AbstractMediator.h"
#include "client/common/Names.h"

namespace der2::core {

// Tells the lobby server what the player has done for a reward, until it has answered: again when a
// lost line is back, and at the next start.
class OwedRewards : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("OwedRewards");
  using Callback = platform::Callback;

  OwedRewards();
  void onRegister() override { claimAgain(); }

  // What a method said last is what counts.
  static void claim(const QString& method, const Value& params = Value::object(),
                    const Callback& onAnswer = {});
  // What a method has said and got no answer to yet; absent when there is nothing.
  static Value claimed(const QString& method);

 private:
  void claimAgain();
  void send(const QString& method);
  void end(const QString& method, bool isAnswered);

  QHash<QString, Callback> onAnswer_;
  QStringList sent_;
};

}  // namespace der2::core
