#include "platform/Hold.h"

#include <QList>

#include "platform/PerRun.h"

namespace platform {

namespace {

QList<Ref<Object>>& held() {
  static PerRun<QList<Ref<Object>>> objects;
  return *objects;
}

}  // namespace

void hold(Object* object) {
  const Ref<Object> kept(object);
  if (!held().contains(kept)) held() += kept;
}

void letGo(Object* object) {
  // Lets the object end only after the removal, when the list is intact again.
  const Ref<Object> kept(object);
  held().removeOne(kept);
}

}  // namespace platform
