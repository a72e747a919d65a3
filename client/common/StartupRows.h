#pragma once

#include <QHash>

#include "platform/mvc/Application.h"

namespace der2::common {

// What the parts of the game add to its start and to its one screen, each by the name that the
// start knows it under. The start keeps its own fixed order and skips what is not there, so the
// order in which the parts are added says nothing.
struct StartupRows {
  using View = platform::Ref<platform::DisplayObject>;

  // By class name.
  QHash<QString, platform::CommandFactory> commands;
  QHash<QString, std::function<platform::Ref<platform::Proxy>()>> proxies;
  QHash<QString, std::function<platform::Ref<platform::Mediator>(const View& view)>> mediators;
  // By the field of the main view.
  QHash<QString, std::function<View()>> views;
  // "Lobby" and "GameTable".
  QHash<QString, std::function<platform::Ref<platform::Application>(
                     const platform::Ref<platform::Router>& router)>>
      modules;
  // Small services that one part asks of another.
  QHash<QString, std::function<platform::Value(const platform::Value& argument)>> calls;

  static StartupRows& get();
  // Absent when nobody offers it.
  static platform::Value call(const QString& name, const platform::Value& argument = {});
};

}  // namespace der2::common
