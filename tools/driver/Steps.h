#pragma once

#include <QStringList>
#include <functional>
#include <vector>

#include "Driver.h"

namespace driver {

struct Step {
  int line;
  QString words;
  std::function<void(Driver&)> run;
};

// What `--help` says about steps.
extern const char* const kStepsHelp;

// Reads one line; a blank one or a comment gives a step without `run`. Throws an `Error` for what
// is no step.
Step parseStep(int line, const QString& text);

}  // namespace driver
