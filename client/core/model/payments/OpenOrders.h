#pragma once

#include "client/common/Names.h"

namespace der2::core::model::payments {

// The server's orders that are not settled, in the player's storage: who is cut off while he pays
// still has his order at the next start. An order goes by its product until it is paid, then by the
// store's transaction.
class OpenOrders {
 public:
  static void keep(const QString& name, const QString& orderId);
  static void drop(const QString& name);
  // The order for a payment. Empty when there is none.
  static QString orderOf(const Value& payment);
};

}  // namespace der2::core::model::payments
