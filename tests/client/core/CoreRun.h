/*
 * Lets a test play the server. Requests that the core announces by notification are collected in a
 * list, and the test takes them out by template name and calls their result or fault handler
 * itself. The helpers register a session and a configuration on the same facade, where the code
 * under test looks for them. Only the configuration request is answered by a helper, as part of
 * addConfiguration.
 */
#pragma once

#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/rest/AbstractRestRequest.h"
#include "client/rest/RestNotifications.h"
#include "platform/Json.h"
#include "platform/mvc/Router.h"
#include "tests/client/LoadingScreen.h"
#include "tests/platform/TestRun.h"

// A Core whose requests wait for the test to answer them.
class CoreRun : public TestRun {
 protected:
  using Request = platform::Ref<der2::rest::AbstractRestRequest>;

  CoreRun() {
    core->setRouter(platform::make<platform::Router>());
    onNotification(der2::rest::RestNotifications::REST_REQUEST,
                   [this](const platform::Value& body) {
                     // Appended in the order of sending, which take() relies on to find the
                     // oldest.
                     requests += body.as<der2::rest::AbstractRestRequest>();
                   });
  }

  // Takes single quotes, which keep JSON readable.
  static platform::Value json(QString text) {
    // Every single quote is replaced, so the texts themselves cannot contain an apostrophe.
    return platform::json::parse(text.replace('\'', '"'));
  }

  void onNotification(const QString& name, std::function<void(const platform::Value&)> action) {
    class Told : public platform::Command {
     public:
      explicit Told(std::function<void(const platform::Value&)> action)
          : action_(std::move(action)) {}
      void execute(const platform::Notification& notification) override {
        action_(notification.body());
      }

     private:
      std::function<void(const platform::Value&)> action_;
    };
    // The factory keeps a copy of the action and makes a new Told for each call, so the caller's
    // function object need not outlive the registration.
    core->registerCommand(
        name, [action] { return platform::Ref<platform::Command>(platform::make<Told>(action)); });
  }

  platform::Ref<der2::common::Session> addSession(bool isGuest = true) {
    const auto guest =
        platform::make<der2::common::SocialParameters>("guestD", "guestF", "guestL", "e", "male");
    const auto friendly = platform::make<der2::common::FacebookSocialParameters>(
        "fb7", "token", true, "Ann L", "Ann", "Lee", "ann@x.y", "female");
    const auto session = platform::make<der2::common::Session>(
        isGuest ? guest : platform::Ref<der2::common::SocialParameters>(friendly), isGuest);
    core->registerProxy(session);
    return session;
  }

  // A configuration with the server's answer: the variables, and three locales. German has no
  // files.
  platform::Ref<der2::core::Configuration> addConfiguration(const QString& variables = "[]") {
    const auto configuration =
        platform::make<der2::core::Configuration>(der2::common::LaunchVars::launchVars());
    // Registering has to send getFlashConfig_V2 before the answer below, or take() reports a
    // failure. The variables are inserted as raw JSON and have to be a complete value, such as []
    // or {'a': 1}.
    core->registerProxy(configuration);
    answer("getFlashConfig_V2",
           "{'v': '5', 'defaultLocaleCode': 'en_GB', 'availableLocales': ["
           "{'code': 'en_GB', 'name': 'English', 'lang': 'English',"
           " 'showInOption': true},"
           "{'code': 'la_VA', 'name': 'Latina', 'lang': 'latin'},"
           "{'code': 'pl_PL', 'name': 'Polski', 'lang': 'polish'}],"
           "'flashConfig': " +
               variables + "}");
    return configuration;
  }

  // Takes the method's oldest waiting request. Without one, the test fails.
  Request take(const QString& method) {
    for (qsizetype i = 0; i < requests.size(); ++i) {
      if (requests[i]->templateName() == method) return requests.takeAt(i);
    }
    // This does not end the test, so callers have to check for null.
    ADD_FAILURE() << "there was no request " << method.toStdString();
    return nullptr;
  }
  void answer(const QString& method, const QString& result) {
    // The request has left the list before its handler runs, so the handler may cause new
    // requests.
    if (const Request request = take(method)) request->resultHandler()(json(result));
  }
  void fail(const QString& method, const QString& error) {
    const Request request = take(method);
    // The fault handler expects an object: "Busy" arrives as {"error": "Busy"}.
    if (request) request->faultHandler()(platform::Value::object({{"error", error}}));
  }
  QStringList waiting() const {
    QStringList names;
    for (const Request& request : requests) names += request->templateName();
    return names;
  }

  platform::Ref<platform::Facade> core = platform::Facade::getInstance("Core/Core0");
  QList<Request> requests;
  LoadingScreen loadingScreen;
};
