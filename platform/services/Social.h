#pragma once

#include <QRectF>

#include "platform/Container.h"
#include "platform/EventDispatcher.h"
#include "platform/Value.h"

namespace platform {

// A web page over the stage. Sends "complete", "ioError" and "locationChange"; nothing after
// `dispose`, which may run inside the view's own event.
class WebView : public EventDispatcher {
 public:
  virtual void setStage(Stage* /*stage*/) {}
  virtual void setViewPort(const QRectF& /*viewPort*/) {}
  virtual void load(const QString& /*address*/) {}
  virtual QString location() const { return {}; }
  virtual void dispose() {}
};

// The social graph's library. Callbacks get (result, failure), exactly one of them set,
// on a later turn. An answer {"data": […]} arrives as the list itself.
class SocialGraph : public Object {
 public:
  virtual bool isSupported() const { return false; }
  // The versions for web pages and desktops begin with `start`, and have dialogs of their own, such
  // as "apprequests".
  virtual void start(const QString& /*applicationId*/, const Callback& /*done*/) {}
  virtual void showDialog(const QString& /*method*/, const Callback& /*done*/,
                          const Value& /*parameters*/) {}
  // The session's "user" has the wanted fields, separated by commas.
  virtual void openSession(const QString& /*applicationId*/, const Callback& /*done*/,
                           const QString& /*token*/, const QString& /*fields*/) {}
  virtual void login(const Callback& /*done*/, const Ref<WebView>& /*view*/,
                     const QStringList& /*permissions*/) {}
  virtual void logout(const Callback& /*done*/) {}
  virtual void call(const QString& /*path*/, const Callback& /*done*/,
                    const Value& /*parameters*/ = {}, const QString& /*method*/ = "GET") {}
  virtual void requestPermission(const Callback& /*done*/, const QString& /*permission*/) {}
  virtual QString pictureAddress(const QString& /*userId*/, const QString& /*size*/) const {
    return {};
  }
  // {"uid", "accessToken", "user"}, or absent.
  virtual Value session() const { return {}; }
  virtual QString successAddress() const { return {}; }
  virtual QString failureAddress() const { return {}; }
};

// The phone's own login to the social network. `start` reports a login that is still valid.
class SocialExtension : public EventDispatcher {
 public:
  // How a login or a session ends.
  inline static const QString LOGGED_IN = QStringLiteral("loggedIn");
  inline static const QString LOGGED_OUT = QStringLiteral("loggedOut");
  inline static const QString LOGIN_CANCELLED = QStringLiteral("loginCancelled");
  inline static const QString LOGIN_FAILED = QStringLiteral("loginFailed");
  // How a request for a publish permission ends.
  inline static const QString PERMISSION_GRANTED = QStringLiteral("publishPermissionGranted");
  inline static const QString PERMISSION_REFUSED = QStringLiteral("publishPermissionRefused");

  virtual bool isSupported() const { return false; }
  virtual void start(const QString& /*applicationId*/) {}
  virtual bool isLoggedIn() const { return false; }
  virtual void login(const QStringList& /*permissions*/) {}
  virtual void logout() {}
  virtual QString accessToken() const { return {}; }
  virtual bool isGranted(const QString& /*permission*/) const { return false; }
  virtual void requestPublishPermission(const QString& /*permission*/) {}
  virtual void call(const QString& /*path*/, const Callback& /*done*/,
                    const Value& /*parameters*/ = {}, const QString& /*method*/ = "GET") {}
  // The phone's own dialogs: "apprequests" and "feed".
  virtual void showDialog(const QString& /*method*/, const Callback& /*done*/,
                          const Value& /*parameters*/) {}
};

}  // namespace platform
