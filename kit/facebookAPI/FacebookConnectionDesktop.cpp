/*
 * Adapts the web connection to the desktop library. Replacing `library()` redirects the inherited
 * requests, while friends of another application and achievements go to the web library by a
 * qualified call. Inviting only writes to the log.
 */
#include "kit/facebookAPI/FacebookConnectionDesktop.h"

#include "platform/Runtime.h"

namespace kit::facebookAPI {

platform::SocialGraph& FacebookConnectionDesktop::library() const {
  return *platform::Runtime::current().services().socialGraphDesktop;
}

void FacebookConnectionDesktop::invite(const QString&, const QString&, const Callback&,
                                       const QStringList&) {
  logger().fatal("inviteNonUsers not supported on desktop apps.", "FacebookConnectionDesktop");
}

void FacebookConnectionDesktop::getAppUsersFriendsOfOther(const QString& appID,
                                                          const Callback& answer) {
  // The class name in front turns off virtual dispatch; plain `library()` or `api` would end up at
  // the desktop library. The answer is still sorted, as in the shared version.
  FacebookConnectionWeb::library().call(u'/' + appID + "?fields=context", sorted(answer));
}

void FacebookConnectionDesktop::achievementPublish(const QString& id, const QString& /*appSecret*/,
                                                   const Callback& answer, const Value& params,
                                                   const QString& requestMethod) {
  FacebookConnectionWeb::library().call(u'/' + id + "/achievements", answer, params, requestMethod);
}

void FacebookConnectionDesktop::requestNewPublishPermissions(const Callback& answer) {
  // Names the shared version directly, which asks the desktop library through the virtual
  // `library()`.
  FacebookCommon::requestNewPublishPermissions(answer);
}

}  // namespace kit::facebookAPI
