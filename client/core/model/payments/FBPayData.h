#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::core::model::payments {

// A purchase at the social network, and what follows it: the body of "fbPay".
class FBPayData : public platform::Object {
 public:
  using Action = Ref<devlib::actions::IAction>;

  explicit FBPayData(const QString& itemId, int quantity, const Value& hash = nullptr,
                     const Action& onSuccess = nullptr, const Action& onCancel = nullptr,
                     const QString& pricepointId = {})
      : itemId(itemId),
        quantity(quantity),
        hash(hash),
        pricepoint_id(pricepointId),
        onSuccess_(onSuccess),
        onCancel_(onCancel) {}

  // Takes the result of the network's dialog, absent if the player has closed it.
  void callback(const Value& result) const;

  const QString itemId;
  const int quantity;
  const Value hash;
  // The price point of a payment by phone bill; empty for other payments.
  const QString pricepoint_id;

 private:
  const Action onSuccess_;
  const Action onCancel_;
};

}  // namespace der2::core::model::payments
