#include "kit/facebookAPI/FacebookConnectionNative.h"

#include "kit/facebookAPI/FacebookSettings.h"
#include "kit/log/LoggerFactory.h"
#include "platform/Runtime.h"

namespace kit::facebookAPI {

using platform::callback;
using platform::SocialExtension;

namespace {

SocialExtension& extension() { return *platform::Runtime::current().services().socialExtension; }
log::Logger& logger() { return log::LoggerFactory::fromName("FacebookConnection"); }

}  // namespace

FacebookConnectionNative::FacebookConnectionNative() {
  const auto listen = [this](const QString& event, const QString& line, bool loggedIn) {
    extension().addEventListener(event, callback(this, [this, line, loggedIn] {
                                   logger().info(line);
                                   end(loggedIn);
                                 }));
  };
  listen(SocialExtension::LOGGED_IN, "Logged in to facebook!", true);
  listen(SocialExtension::LOGGED_OUT, "Logged out of facebook.", false);
  listen(SocialExtension::LOGIN_CANCELLED, "Canceled facebook login.", false);
  listen(SocialExtension::LOGIN_FAILED, "Login failed", false);
}

void FacebookConnectionNative::init(const QString& appID, const Callback& onComplete,
                                    const Callback& onFail, const QString& /*accessToken*/) {
  logger().info("Initializing facebook connection.");
  onComplete_ = onComplete;
  onFail_ = onFail;
  // One that finds an open login reports it.
  extension().start(appID);
  if (extension().isLoggedIn()) return;
  QStringList permissions = FacebookSettings::EXTENDED_PERMISSIONS();
  permissions.removeAll("publish_actions");
  logger().info("Waiting for login response...");
  extension().login(permissions);
}

void FacebookConnectionNative::logout(const Callback& onComplete) {
  extension().logout();
  onComplete();
}

bool FacebookConnectionNative::isLogged() const { return extension().isLoggedIn(); }

void FacebookConnectionNative::end(bool loggedIn) {
  const Callback complete = std::exchange(onComplete_, {});
  const Callback fail = std::exchange(onFail_, {});
  (loggedIn ? complete : fail)();
}

}  // namespace kit::facebookAPI
