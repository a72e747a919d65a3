/*
 * Loads the version once, when the proxy is registered, and announces it as VERSION_AVAILABLE. A
 * failed load sends the same notification as a good one, so the steps that wait for it go on
 * either way. Whichever event comes first ends the listening for both.
 */
#include "client/core/VersionProxy.h"

#include "client/core/CoreNotifications.h"

namespace der2::core {

using devlib::version::VersionEvent;
using devlib::version::VersionManager;

VersionProxy::VersionProxy(const QString& versionFileUrl, double checkPeriod)
    : AbstractProxy(NAME), manager_(make<VersionManager>(versionFileUrl)) {
  manager_->setCheckPeriod(checkPeriod);
}

void VersionProxy::onRegister() {
  // The listeners are in place before the load begins, so its answer can't be missed.
  manager_->addEventListener(VersionEvent::VERSION_LOADED,
                             callback(this, &VersionProxy::handleVersion));
  manager_->addEventListener(VersionEvent::ERROR, callback(this, &VersionProxy::handleError));
  manager_->loadNow();
}

void VersionProxy::handleVersion() {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "Version loaded");
  // The manager goes on checking at its period. A listener left behind could send
  // VERSION_AVAILABLE again and repeat the start.
  stopListening();
  sendNotification(VERSION_AVAILABLE, version().fullVersion());
}

void VersionProxy::handleError(const VersionEvent& event) {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "Version error: " + event.errorString);
  stopListening();
  // The start goes on, since the files are there: only their version suffix is unknown.
  sendNotification(VERSION_AVAILABLE, version().fullVersion());
}

void VersionProxy::stopListening() {
  manager_->removeEventListener(VersionEvent::VERSION_LOADED,
                                callback(this, &VersionProxy::handleVersion));
  manager_->removeEventListener(VersionEvent::ERROR, callback(this, &VersionProxy::handleError));
}

}  // namespace der2::core
