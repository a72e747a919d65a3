/*
 * Runs the success or the cancel action and plays the winner's sound after a success. Without a
 * matching action it returns early, so there is no sound either.
 */
#include "client/core/model/payments/GooglePayData.h"

#include "client/core/Sounds.h"
#include "devlibs/logger/Logger.h"

namespace der2::core::model::payments {

void GooglePayData::callback(bool result) const {
  const Action& action = result ? onSuccess_ : onCancel_;
  if (!action) return;
  logger::Logger::getChannel("new premium")->info(result ? "success" : "cancel");
  action->execute();
  if (result) Sounds::play(Sounds::TABLE_END_WINNER);
}

}  // namespace der2::core::model::payments
