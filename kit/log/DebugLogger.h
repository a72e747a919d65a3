#pragma once

#include <QString>

namespace kit::log {

// The log of a run, kept on the device for the next one while `CACHE_LOG` is on.
class DebugLogger {
 public:
  static bool& CACHE_LOG();
  // Only matters before the first use.
  static void init(const QString& storeNamespace = "brisloapp");
  static void appendText(const QString& text);
  // Absent texts are null.
  static QString extractCachedLog();
  static QString extractCurrentLog();
  static void clear();
};

}  // namespace kit::log
