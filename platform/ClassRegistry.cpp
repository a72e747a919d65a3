/*
 * Maps class names to factories in one table, and adds the built-in clips only at the first lookup
 * that finds nothing there.
 */
#include "platform/ClassRegistry.h"

#include <QHash>

#include "platform/Bundle.h"
#include "platform/PerRun.h"

namespace platform {

namespace {

struct Classes {
  QHash<QString, Factory> table;
  bool hasBuiltIn = false;
};

Classes& classes() {
  static PerRun<Classes> all;
  return *all;
}

}  // namespace

void registerClass(const QString& name, const Factory& factory) { classes().table[name] = factory; }

Factory classByName(const QString& name) {
  const Factory known = classes().table.value(name);
  // The flag is set before the clips are registered, so a table loads them at most once; a known
  // name returns early and leaves the flag alone.
  if (known || std::exchange(classes().hasBuiltIn, true)) return known;
  const QHash<QString, Factory> own = classes().table;
  Bundle::registerBuiltIn();
  // A built-in clip must not replace what has been registered before.
  classes().table.insert(own);
  return classes().table.value(name);
}

Ref<Object> create(const QString& name, const QList<Value>& arguments) {
  const Factory factory = classByName(name);
  return factory ? factory(arguments) : nullptr;
}

}  // namespace platform
