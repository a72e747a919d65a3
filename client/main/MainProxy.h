#pragma once

#include <QSet>

#include "client/common/Names.h"
#include "client/rest/RestableProxy.h"

namespace der2::main {

// Claims what bonus links promise.
class MainProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("MainProxy");

  MainProxy() : RestableProxy(NAME) {}
  void onRegister() override;

  // Shows the player what the bonus key brings, or why it brings nothing. Each start asks again
  // until he has taken the reward, and is silent if the key brings nothing any more.
  void getTicketInfo(const QString& bonusKey, bool isRepeated = false);
  void claimAgain();

 private:
  void present(const QString& bonusKey, const Value& bonus);
  void openWheel(const Value& freeSpins);
  void queueWheel(const Value& freeSpins);

  // The keys that were asked for in this run.
  QSet<QString> asked_;
};

}  // namespace der2::main
