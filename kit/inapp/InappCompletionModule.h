#pragma once

#include "kit/inapp/Descriptors.h"

namespace kit::inapp {

// A journal, stored on the device, of purchases that the store has charged but the game's server
// has not yet delivered.
class InappCompletionModule {
 public:
  // Replaces an earlier entry with the same token.
  static void saveTransaction(const QString& token, const QString& stage,
                              const platform::Value& metadata = {});
  static void updateTransactionData(const QString& token, const platform::Value& metadata);
  static void transactionComplete(const QString& token);
  static QList<TransactionDescriptor> getIncompleteTransactions();
  static void clear();
};

}  // namespace kit::inapp
