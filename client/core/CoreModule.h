#pragma once

#include "client/common/Names.h"
#include "platform/mvc/Application.h"

namespace der2::core {

// Hosts the Core: the model that all cores share. It shows nothing.
class CoreModule : public platform::Application {
 public:
  explicit CoreModule(const Ref<platform::Router>& router) : Application("Core", router) {}

 protected:
  platform::CommandFactory startupCommand() const override;
};

}  // namespace der2::core
