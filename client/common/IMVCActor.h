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

// What every command, proxy and mediator of the game reaches: the shared model in the Core. Each
// accessor gives none while the Core, or the thing itself, is missing.
class IMVCActor {
 public:
  virtual ~IMVCActor() = default;

  static platform::Facade* coreFacade() { return getFacade("Core"); }
  // The core of that name: "Core", "Main", "Lobby" or "GameTable".
  static platform::Facade* getFacade(const QString& name);
  static Session* session();
  // A fresh copy of the launch parameters / one of them.
  static Value launchVars();
  static Value getLaunchVar(const QString& name);
  static devlib::version::Version version();
  static core::Configuration* configuration();
  static core::Localization* localization();
  static core::OptionsProxy* options();
  static core::SoundsProxy* soundsProxy();

  // A notification that every core hears exactly once, sent from the Core.
  static void sendAndRouteFromCore(const QString& name, const Value& body = {});
};

}  // namespace der2::common
