/*
 * Chooses what follows the dialog: "completed" runs the success action, "initiated" runs nothing
 * as the payment is still undecided, and everything else, an absent result included, runs the
 * cancel action. A missing action is skipped.
 */
#include "client/core/model/payments/FBPayData.h"

#include "devlibs/logger/LogFormatter.h"
#include "devlibs/logger/Logger.h"

namespace der2::core::model::payments {

void FBPayData::callback(const Value& result) const {
  const auto log = logger::Logger::getChannel("new premium");
  log->info("pay result: " + logger::LogFormatter::dump(result));
  const QString status = result["status"].toText(QString());
  if (status == "initiated") return;
  const bool isPaid = status == "completed";
  const Action& action = isPaid ? onSuccess_ : onCancel_;
  if (!action) return;
  log->info(isPaid ? "success" : result.isNone() ? "cancel #2" : "cancel #1");
  action->execute();
}

}  // namespace der2::core::model::payments
