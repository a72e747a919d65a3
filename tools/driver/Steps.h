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

// Reads one line. Blank lines and comments return a step without `run`. Throws an `Error` for
// anything that is no step.
Step parseStep(int line, const QString& text);

// Reads all steps of a file, or of standard input for "-". Throws an `Error` if a line is no step,
// before any of them runs.
std::vector<Step> readSteps(const QString& path);

}  // namespace driver
