#pragma once

#include "client/common/Names.h"
#include "client/rest/RestableProxy.h"

namespace der2::main {

// Claims what bonus links promise.
class MainProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("MainProxy");

  MainProxy() : RestableProxy(NAME) {}
  void onRegister() override;

  // The player gets to see what the bonus key brings him, or why it brings nothing.
  void getTicketInfo(const QString& bonusKey);

 private:
  void present(const Value& bonus);
  void queueWheel(const Value& freeSpins);
};

}  // namespace der2::main
