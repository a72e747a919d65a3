#pragma once

#include <QString>

// Compilers for that platform define it.
#undef ANDROID

namespace kit::utils {

// Which platform the application runs on.
class SystemInformation {
 public:
  inline static const QString WINDOWS = QStringLiteral("WIN");
  inline static const QString MAC = QStringLiteral("MAC");
  inline static const QString LINUX = QStringLiteral("LNX");
  inline static const QString ANDROID = QStringLiteral("AND");
  inline static const QString IOS = QStringLiteral("IOS");

  SystemInformation() = delete;

  static QString opSystem();
  static bool isDesktop();
  // Ours always is one: nothing hosts it in a web page, so there is no browser either.
  static bool isNativeApp() { return true; }
  static QString Browser() { return {}; }
};

}  // namespace kit::utils
