#include "platform/ClassRegistry.h"

#include <QHash>

#include "platform/PerRun.h"

namespace platform {

namespace {

QHash<QString, Factory>& classes() {
  static PerRun<QHash<QString, Factory>> table;
  return *table;
}

}  // namespace

void registerClass(const QString& name, const Factory& factory) { classes()[name] = factory; }

Factory classByName(const QString& name) { return classes().value(name); }

Ref<Object> create(const QString& name, const QList<Value>& arguments) {
  const Factory factory = classByName(name);
  return factory ? factory(arguments) : nullptr;
}

}  // namespace platform
