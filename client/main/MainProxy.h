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

  // The player gets to see what the bonus key brings him, or why it brings nothing. Until he has
  // taken it, each start asks again.
  void getTicketInfo(const QString& bonusKey);
  void claimAgain();

 private:
  void present(const QString& bonusKey, const Value& bonus);
  void queueWheel(const Value& freeSpins);

  // In this run.
  QSet<QString> asked_;
};

}  // namespace der2::main
