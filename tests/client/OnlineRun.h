/*
 * Tests the client's lobby code against a server in the same process, without the game's screens.
 * The constructor points the client to the server, connects the Core and Main facades to one
 * router and logs in a guest. Tests then send requests with ask() and look at what has been
 * gathered on the way: alerts, notifications and the lines of the connections. The address has to
 * be set and the request command run before the login, which is itself a request.
 */
#pragma once

#include <gtest/gtest.h>

#include "client/common/AlertFeedVO.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/Localization.h"
#include "client/main/PropertyActions.h"
#include "client/main/WalletProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestCommands.h"
#include "client/rest/RestNotifications.h"
#include "devlibs/logger/Logger.h"
#include "localserver/Server.h"
#include "platform/mvc/Router.h"
#include "tests/platform/TestRun.h"

namespace der2::test {

using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;

// Keeps alerts instead of showing them.
class Alerts : public platform::Mediator {
 public:
  Alerts() : Mediator("Alerts") { respond("showAlert", &Alerts::keep); }
  void keep(const Value& alert) { shown += alert.as<common::AlertFeedVO>(); }

  QList<Ref<common::AlertFeedVO>> shown;
};

class LogLines : public logger::ILoggerListener {
 public:
  void onLog(const logger::Log& log) override { lines += log.message; }

  QStringList lines;
};

// A run with its own server and a Core, in which a new guest has logged in.
class OnlineRun : public TestRun {
 protected:
  // The watcher is installed before the login, so heard also contains the notifications that the
  // login causes. A key such as "Core/Core0" is shortened to "Core".
  OnlineRun() : server(options()) {
    qputenv("DER2_SERVER", server.address().toUtf8());
    platform::Facade::setWatcher([this](const QString& key, const QString& name) {
      heard += key.section(u'/', 0, 0) + u'.' + name;
    });
    core->setRouter(router);
    core->executeCommand<rest::InitRestCommand>();
    main::registerPropertyActions();
    main->setRouter(router);
    main->registerProxy(make<main::WalletProxy>());
    main->registerMediator(alerts);
    logIn();
  }
  // The watcher writes to heard through this, so it has to be removed before the members are
  // destroyed.
  ~OnlineRun() override { platform::Facade::setWatcher({}); }

  // The result of a lobby method, or the failure.
  Value ask(const QString& method, const Value& params = {}, const QStringList& handled = {}) {
    // Shared with the callback, because an answer may come after the wait has ended, when a local
    // list would be gone.
    const auto answers = std::make_shared<QList<Value>>();
    const auto keep = callback([answers](const Value& value) { *answers += value; });
    core->sendNotification(rest::RestNotifications::REST_REQUEST,
                           make<rest::LobbyServerRequest>(method, keep, params, keep, handled));
    EXPECT_TRUE(run.stepUntil([&] { return !answers->isEmpty(); })) << method.toStdString();
    // Success and failure go into the same list, and the first entry counts. Without an answer
    // this is a default Value, and the expectation above has failed.
    return answers->value(0);
  }

  // How often a notification reached a core: "GameTable.gameStart".
  int count(const char* notification) const {
    return static_cast<int>(heard.count(QString(notification)));
  }

  // Declared before the server together with lines: the server is constructed with options(),
  // which reads logs and passes on a callback that appends to lines.
  const QString logs = folder.filePath("logs");
  // The messages on all connections: "room > {...}".
  QStringList lines;
  localserver::Server server;
  Ref<platform::Router> router = make<platform::Router>();
  Ref<platform::Facade> core = platform::Facade::getInstance("Core/Core0");
  Ref<platform::Facade> main = platform::Facade::getInstance("Main/Main0");
  Ref<Alerts> alerts = make<Alerts>();
  Ref<common::Session> session;
  QStringList heard;

 private:
  localserver::Server::Options options() {
    localserver::Server::Options options;
    options.web.gameLogs = logs;
    options.log = [this](const QString& line) { lines += line; };
    return options;
  }

  // The session must be registered before ask() is called, while its player and ids can be filled
  // in only from the answer.
  void logIn() {
    session = make<common::Session>(make<common::SocialParameters>("", "", "", "", ""), true);
    core->registerProxy(session);
    session->unlockStartupWindowsActionsQueue();
    const auto configuration = make<core::Configuration>(common::LaunchVars::launchVars());
    core->registerProxy(configuration);
    const Value texts = Value::object({{"gametable_leavetable_confirm", "Pay [COST]?"},
                                       {"NotEnoughChips", "You need [CV] chips."},
                                       {"Alert_Default_Error_Message", "Error: [ERROR]"}});
    core->registerProxy(make<common::AbstractProxy>(
        core::Localization::PROXY_NAME,
        make<core::Localization>(texts, "en_US", "english", configuration.get())));
    const Value welcome =
        ask("registerPlayerNew", Value::object({{"guestId", "a1b2"}, {"locale", "en_US"}}));
    session->player = make<common::PlayerVO>(welcome["player"]);
    session->setUserId(welcome["userId"].toText());
    session->sessionId = welcome["sessionId"].toText();
  }
};

}  // namespace der2::test
