#pragma once

#include "client/rest/RestableProxy.h"

namespace der2::common::model::premium {

// What the player can buy. Nothing is on offer yet.
class PremiumProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("PremiumProxy");

  PremiumProxy() : RestableProxy(NAME) {}

  void getPremiumPackages(bool /*bulk*/ = true) {}
  platform::Value getPackageById(const QString& /*id*/) const { return quickBuyTablePackage(); }
  platform::Value quickBuyTablePackage() const { return nullptr; }
};

}  // namespace der2::common::model::premium
