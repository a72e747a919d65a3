#pragma once

#include <QString>

// Compilers for Android define a macro of this name.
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
  // Always true: the application never runs in a web page, so there is no browser either.
  static bool isNativeApp() { return true; }
  static QString Browser() { return {}; }
};

}  // namespace kit::utils
