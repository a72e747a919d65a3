#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::core {

// Reports a failed start. The log gets the code, what has failed, and why: `fault` is a text, or
// the fault of a request. The player is told what he can do.
void failStart(const QString& errorCode, const Value& fault = QString(),
               const QString& what = QStringLiteral("startup"));

// The base of the steps of the start.
class AbstractStartupCommand : public common::AbstractCommand {
 protected:
  void progress(double value);
  void debug(const QString& text);
};

}  // namespace der2::core
