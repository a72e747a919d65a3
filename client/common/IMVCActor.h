#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/version/Version.h"
#include "platform/mvc/Facade.h"

namespace der2::core {
class Configuration;
class Localization;
class OptionsProxy;
class SoundsProxy;
}  // namespace der2::core

namespace der2::common {

class Session;

// Gives every command, proxy and mediator access to the shared model in the Core. The pointers are
// null while the Core or the object itself is missing.
class IMVCActor {
 public:
  virtual ~IMVCActor() = default;

  static platform::Facade* coreFacade() { return getFacade("Core"); }
  // The core of that name: "Core", "Main", "Lobby" or "GameTable".
  static platform::Facade* getFacade(const QString& name);
  static Session* session();
  // A fresh copy of all launch parameters.
  static Value launchVars();
  static Value getLaunchVar(const QString& name);
  static devlib::version::Version version();
  static core::Configuration* configuration();
  static core::Localization* localization();
  static core::OptionsProxy* options();
  static core::SoundsProxy* soundsProxy();

  // Sends a notification from the Core that every core receives exactly once.
  static void sendAndRouteFromCore(const QString& name, const Value& body = {});
};

}  // namespace der2::common
