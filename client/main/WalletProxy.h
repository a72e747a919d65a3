#pragma once

#include "client/common/AbstractProxy.h"

namespace der2::main {

// The player's chips and coins. Sends "updateResources" when either changes.
class WalletProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("WalletProxy");
  inline static const QString UPDATE_RESOURCES = QStringLiteral("updateResources");

  WalletProxy() : AbstractProxy(NAME) {}
  // None before the Main core has started.
  static WalletProxy* current();

  void set(std::int64_t coins, std::int64_t chips);
  void pay(std::int64_t coins, std::int64_t chips);
};

}  // namespace der2::main
