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
  // The last to hold it is this copy, so that its end finds the list whole.
  const Ref<Object> kept(object);
  held().removeOne(kept);
}

}  // namespace platform
