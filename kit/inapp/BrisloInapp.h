#pragma once

#include "kit/inapp/InappPurchase.h"

namespace kit::inapp {

class BrisloInapp {
 public:
  // Creates the store for a value of `BrisloInappProfiler`. The application supplies the stores of
  // phones: it registers them as "com.brislo.inapp.paradigms::InappPurchaseAndroid" and
  // "…::InappPurchaseIOS". Throws if there is no such store.
  static platform::Ref<InappPurchase> create(const QString& profiler);
};

}  // namespace kit::inapp
