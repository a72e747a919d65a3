#pragma once

#include <QHash>

#include "platform/EventDispatcher.h"
#include "platform/TextFormat.h"

namespace platform {

// Text styles by class name, shared by many fields. When the styles change, the fields lay out
// their text again.
class StyleSheet : public EventDispatcher {
 public:
  // Adds the classes of a style sheet; unknown rules and broken lines are ignored.
  void parse(const QString& css);
  void clear();
  // `name` may begin with a dot.
  TextFormat style(const QString& name) const;

 private:
  QHash<QString, TextFormat> styles_;
};

}  // namespace platform
