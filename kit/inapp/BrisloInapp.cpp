/*
 * Chooses the store for a profiler. The Facebook store is constructed directly, while the stores
 * of phones are created by class name at run time, so this code needs no header of theirs. An
 * unknown profiler or an unusable class ends in an exception, so callers never receive null.
 */
#include "kit/inapp/BrisloInapp.h"

#include "kit/inapp/InappPurchaseFb.h"
#include "platform/ClassRegistry.h"

namespace kit::inapp {

using platform::Ref;

namespace {

Ref<InappPurchase> find(const QString& variant) {
  const QString name = "com.brislo.inapp.paradigms::" + variant;
  const auto store = platform::as<InappPurchase>(platform::create(name));
  if (!store) throw platform::Error("There is no class " + name);
  return store;
}

}  // namespace

Ref<InappPurchase> BrisloInapp::create(const QString& profiler) {
  if (profiler == BrisloInappProfiler::FACEBOOK) return platform::make<InappPurchaseFb>();
  if (profiler == BrisloInappProfiler::ANDROID) return find("InappPurchaseAndroid");
  if (profiler == BrisloInappProfiler::IOS) return find("InappPurchaseIOS");
  throw platform::Error("BrisloInapp profiler \"" + profiler + "\" not recognized!");
}

}  // namespace kit::inapp
