#pragma once

#include "client/common/Names.h"

namespace der2::core::model::payments {

// The server's orders that are not settled, in the device's storage, for several players may pay
// with it: who is cut off or logs out while he pays still has his order when he comes back. An
// order goes by its product until it is paid, then by the store's transaction.
class OpenOrders {
 public:
  // Those of the player who is logged in.
  static void keep(const QString& name, const QString& orderId);
  static void drop(const QString& name);

  struct Order {
    QString id;  // empty when he has none
    // It is another player's, who may still come back for it.
    bool isForeign = false;
  };
  static Order orderOf(const Value& payment);

  // A guest goes on as another player of his own: what he pays is for that one.
  static void handOver(const QString& formerPlayer);
};

}  // namespace der2::core::model::payments
