/*
 * Looks up the shared proxies by name in the Core on each call and keeps no pointers between
 * calls. `coreProxy` serves the typed getters, and `getFacade` finds the core itself. A missing
 * core is passed on as null, or as a default version.
 */
#include "client/common/IMVCActor.h"

#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/core/SoundsProxy.h"
#include "client/core/VersionProxy.h"

namespace der2::common {

using platform::Facade;

namespace {

// Returns a plain pointer: the core owns the proxy, and callers don't keep it.
template <class T>
T* coreProxy(const QString& name) {
  const Facade* core = IMVCActor::coreFacade();
  return core ? core->retrieveProxy<T>(name).get() : nullptr;
}

}  // namespace

Facade* IMVCActor::getFacade(const QString& name) {
  // The key holds the name twice and ends in 0: "Core" becomes "Core/Core0". Since `hasCore` is
  // asked first, a lookup doesn't go on to `getInstance` for a missing core.
  const QString key = name + u'/' + name + u'0';
  return Facade::hasCore(key) ? Facade::getInstance(key).get() : nullptr;
}

Session* IMVCActor::session() { return coreProxy<Session>(Session::NAME); }

Value IMVCActor::launchVars() { return LaunchVars::launchVars(); }

Value IMVCActor::getLaunchVar(const QString& name) { return LaunchVars::get(name); }

devlib::version::Version IMVCActor::version() {
  const core::VersionProxy* proxy = coreProxy<core::VersionProxy>(core::VersionProxy::NAME);
  return proxy ? proxy->version() : devlib::version::Version();
}

core::Configuration* IMVCActor::configuration() {
  return coreProxy<core::Configuration>(core::Configuration::NAME);
}

core::Localization* IMVCActor::localization() {
  // The localization is not a proxy itself but the data of one, so the holder is checked before
  // its data is read.
  const platform::Proxy* holder = coreProxy<platform::Proxy>(core::Localization::PROXY_NAME);
  return holder ? holder->data().as<core::Localization>().get() : nullptr;
}

core::OptionsProxy* IMVCActor::options() {
  return coreProxy<core::OptionsProxy>(core::OptionsProxy::NAME);
}

core::SoundsProxy* IMVCActor::soundsProxy() {
  return coreProxy<core::SoundsProxy>(core::SoundsProxy::NAME);
}

void IMVCActor::sendAndRouteFromCore(const QString& name, const Value& body) {
  Facade* core = coreFacade();
  if (!core) return;
  // A receiver of the first call may remove the core; this reference keeps it alive for the
  // second.
  const Ref<Facade> hold(core);
  hold->sendNotification(name, body);
  hold->routeNotification(name, body);
}

}  // namespace der2::common
