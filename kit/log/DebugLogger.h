#pragma once

#include <QString>

namespace kit::log {

// The log of a run. While `CACHE_LOG` is on, it is stored on the device for the next run.
class DebugLogger {
 public:
  static bool& CACHE_LOG();
  // Has no effect after the first use.
  static void init(const QString& storeNamespace = "brisloapp");
  static void appendText(const QString& text);
  // Null if there is none.
  static QString extractCachedLog();
  static QString extractCurrentLog();
  static void clear();
};

}  // namespace kit::log
