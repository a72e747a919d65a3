#pragma once

#include <QList>
#include <QString>
#include <functional>

#include "platform/Value.h"

namespace platform {

// Stands for a class: makes an object of it from a list of arguments.
using Factory = std::function<Ref<Object>(const QList<Value>& arguments)>;

// Classes by name, among them the symbols of loaded bundles and the built-in clips. An unknown name
// gives null.
void registerClass(const QString& name, const Factory& factory);
Factory classByName(const QString& name);
Ref<Object> create(const QString& name, const QList<Value>& arguments = {});

}  // namespace platform
