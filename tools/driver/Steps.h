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

// All steps of a file, "-" for standard input, or none when one of them cannot be read: nothing is
// done by halves.
std::vector<Step> readSteps(const QString& path);

}  // namespace driver
