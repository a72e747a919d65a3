#pragma once

#include "client/common/Names.h"

namespace der2::core::model::payments {

// The server's orders that are not settled, stored on the device: a player who is cut off or logs
// out while paying finds his order again, even if others have played in between. An order is named
// after its product until it is paid, then after the store's transaction.
class OpenOrders {
 public:
  // For the player who is logged in.
  static void keep(const QString& name, const QString& orderId);
  static void drop(const QString& name);

  struct Order {
    QString id;  // empty if there is none
    // Whether it belongs to another player, who may still come back for it.
    bool isForeign = false;
  };
  static Order orderOf(const Value& payment);

  // Gives the orders of a guest to the account that he has changed to.
  static void handOver(const QString& formerPlayer);
};

}  // namespace der2::core::model::payments
