#pragma once

#include <QHash>
#include <QStringList>

#include "platform/EventDispatcher.h"
#include "platform/TextFormat.h"

namespace platform {

// Text styles by class name, shared by many fields. Filled later, it makes them lay out again.
class StyleSheet : public EventDispatcher {
 public:
  // Adds the classes of a style sheet; unknown rules and broken lines are ignored.
  void parse(const QString& css);
  void clear();
  // With or without the leading point.
  bool has(const QString& name) const;
  TextFormat style(const QString& name) const;
  QStringList names() const;

 private:
  QHash<QString, TextFormat> styles_;
};

}  // namespace platform
