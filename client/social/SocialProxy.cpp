/*
 * Completes the proxy's loading as soon as it is registered, without asking the network.
 */
#include "client/social/SocialProxy.h"

#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"

namespace der2::social {

void FacebookProxy::onRegister() {
  if (session()->isGuest) {
    // Set before the notification, so its receivers read 0.33 for a guest.
    progress_ = 0.33;
    sendAndRoute(core::CoreNotifications::CORE_RESOURCES_LOADING_UPDATE);
  }
  progress_ = 1;
  loaded_ = true;
}

void InitFacebookCommand::execute(const platform::Notification&) {
  progress(0.7);
  debug("InitFacebookCommand");
  facade()->registerProxy(platform::make<FacebookProxy>());
}

}  // namespace der2::social
