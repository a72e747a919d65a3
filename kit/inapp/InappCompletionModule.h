#pragma once

#include "kit/inapp/Descriptors.h"

namespace kit::inapp {

// The journal of what the store has charged and the game's server has yet to hand out. It outlasts
// the run.
class InappCompletionModule {
 public:
  // One entry a token; the latest counts.
  static void saveTransaction(const QString& token, const QString& stage,
                              const platform::Value& metadata = {});
  static void updateTransactionData(const QString& token, const platform::Value& metadata);
  static void transactionComplete(const QString& token);
  static QList<TransactionDescriptor> getIncompleteTransactions();
  static void clear();
};

}  // namespace kit::inapp
