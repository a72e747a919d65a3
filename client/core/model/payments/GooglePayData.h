#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/actions/IAction.h"

namespace der2::core::model::payments {

// A purchase at the phone's store, and what follows it: the body of "corePay".
class GooglePayData : public platform::Object {
 public:
  using Action = Ref<devlib::actions::IAction>;

  GooglePayData(const QString& googleItemId, const QString& itemId, int quantity, double price,
                const Value& hash = nullptr, const Action& onSuccess = nullptr,
                const Action& onCancel = nullptr, const QString& pricepointId = {})
      : googleItemId(googleItemId),
        itemId(itemId),
        quantity(quantity),
        price(price),
        hash(hash),
        pricepoint_id(pricepointId),
        onSuccess_(onSuccess),
        onCancel_(onCancel) {}

  // Called when the purchase has ended. `result` is true if the server has booked it.
  void callback(bool result) const;

  const QString googleItemId;
  const QString itemId;
  const int quantity;
  const double price;  // in US dollars
  const Value hash;
  const QString pricepoint_id;

 private:
  const Action onSuccess_;
  const Action onCancel_;
};

}  // namespace der2::core::model::payments
