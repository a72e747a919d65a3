#pragma once

#include "kit/inapp/InappPurchase.h"

namespace kit::inapp {

// The kit's way to buy things.
class BrisloInapp {
 public:
  // The store for a word of `BrisloInappProfiler`. Those of the phones come with the application,
  // which registers them as "com.brislo.inapp.paradigms::InappPurchaseAndroid" and
  // "…::InappPurchaseIOS". Raises for a store that is not there.
  static platform::Ref<InappPurchase> create(const QString& profiler);
};

}  // namespace kit::inapp
