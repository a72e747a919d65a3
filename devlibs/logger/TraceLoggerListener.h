#pragma once

#include <QRegularExpression>
#include <optional>

#include "devlibs/logger/ILoggerListener.h"

namespace logger {

// Writes records to the debug output; with a filter, only those of matching channels.
class TraceLoggerListener : public ILoggerListener {
 public:
  explicit TraceLoggerListener(std::optional<QRegularExpression> channelFilter = std::nullopt)
      : channelFilter_(std::move(channelFilter)) {}
  void onLog(const Log& log) override;

 private:
  std::optional<QRegularExpression> channelFilter_;
};

}  // namespace logger
