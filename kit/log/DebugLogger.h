#pragma once

#include <QString>

namespace kit::log {

// The log of a run, kept only while `CACHE_LOG` is on. It is stored on the device for the next run.
class DebugLogger {
 public:
  static bool& CACHE_LOG();
  // Has no effect after the first use.
  static void init(const QString& storeNamespace = "brisloapp");
  static void appendText(const QString& text);
  // The log of the previous run; null if none was stored.
  static QString extractCachedLog();
  static QString extractCurrentLog();
  static void clear();
};

}  // namespace kit::log
