/*
 * Prepares what the fixtures of the Main tests have in common. SetUp joins two facades through one
 * router, registers the session and an empty localization in the Core, and installs a watcher that
 * writes the names arriving there into sent. A derived fixture calls MainRun::SetUp() first and
 * then adds its own proxies and mediators.
 */
#pragma once

#include "client/assets/EmbeddedAssets.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "platform/mvc/Router.h"
#include "tests/kit/KitRun.h"

// A run with a Core, a Main core and a guest's session, but without texts and a server.
class MainRun : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    der2::assets::EmbeddedAssets::init();
    const auto router = platform::make<platform::Router>();
    core->setRouter(router);
    main->setRouter(router);
    session = platform::make<der2::common::Session>(
        platform::make<der2::common::SocialParameters>("Guest", "", "", "", ""), true);
    core->registerProxy(session);
    session->setUserId("7");
    core->registerProxy(platform::make<der2::common::AbstractProxy>(
        der2::core::Localization::PROXY_NAME,
        platform::make<der2::core::Localization>(platform::Value::object(), "en_GB", "english",
                                                 nullptr)));
    platform::Facade::setWatcher([this](const QString& key, const QString& name) {
      if (key == "Core/Core0") sent += name;
    });
  }
  // The watcher holds a pointer to this fixture, so it is removed here; a later notification would
  // otherwise write into a destroyed list.
  void TearDown() override { platform::Facade::setWatcher({}); }

  platform::Ref<platform::Facade> core = platform::Facade::getInstance("Core/Core0");
  platform::Ref<platform::Facade> main = platform::Facade::getInstance("Main/Main0");
  platform::Ref<der2::common::Session> session;
  // The notifications that reached the Core.
  QStringList sent;
};
