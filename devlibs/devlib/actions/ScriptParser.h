#pragma once

#include <QHash>
#include <QMap>
#include <functional>
#include <span>

#include "devlibs/devlib/actions/IAction.h"
#include "platform/Value.h"

namespace devlib::actions {

// A parameter of a script command, with the default for a missing argument.
struct ActionParameter {
  enum class Class { Boolean, String, Int, Number, Object };

  QString name;
  Class valueClass = Class::String;
  platform::Value defaultValue = {};
};

// Receives one value per parameter, in order, and returns the actions to run.
using ActionHandler = std::function<ActionList(const QList<platform::Value>& values)>;

struct ActionHandlerDefinition {
  QString action;
  ActionHandler handlerFunction;
  QList<ActionParameter> parameters;
};

// Turns scripts into actions. A script consists of statements, each ended by a line end or ";".
// "#name" begins a section, "//" a comment. A statement calls a command, whose name is not
// case-sensitive:
//
//   #intro
//   delay(1.5)
//   trace(one\, two)
//   beginParallelBlock()
//   …
//   endParallelBlock()
class ScriptParser : public platform::Object {
 public:
  // Registers the commands "delay" and "trace".
  ScriptParser();

  // The first registration of a name wins.
  void registerHandlers(const QList<ActionHandlerDefinition>& definitions);

  // Both functions parse the whole text and run the handlers of all commands in it.
  QMap<QString, ActionList> parseScriptIntoGroups(const QString& text) const;
  // The actions of one section, or of all sections in the script's order.
  ActionList parseScript(const QString& text, const QString& section = {}) const;

 private:
  struct Section {
    QString name;
    ActionList actions;
  };
  QList<Section> parseSections(const QString& text) const;
  ActionList parseStatements(std::span<const QString> statements) const;
  ActionList parseCommand(const QString& statement) const;

  QHash<QString, ActionHandlerDefinition> commands_;
};

}  // namespace devlib::actions
