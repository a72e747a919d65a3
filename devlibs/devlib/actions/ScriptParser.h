#pragma once

#include <QHash>
#include <QMap>
#include <functional>
#include <span>

#include "devlibs/devlib/actions/IAction.h"
#include "platform/Value.h"

namespace devlib::actions {

// A parameter of a script command; the default stands in when the script gives no argument.
struct ActionParameter {
  enum class Class { Boolean, String, Int, Number, Object };

  QString name;
  Class valueClass = Class::String;
  platform::Value defaultValue = {};
};

// Gets one value for each parameter, in their order, and gives the actions to run.
using ActionHandler = std::function<ActionList(const QList<platform::Value>& values)>;

struct ActionHandlerDefinition {
  QString action;
  ActionHandler handlerFunction;
  QList<ActionParameter> parameters;
};

// Turns scripts into actions. A script is statements, cut at line ends and ";", in sections that
// begin with "#name"; "//" begins a comment. A statement calls a command by name, in any case:
//
//   #intro
//   delay(1.5)
//   trace(one\, two)
//   beginParallelBlock()
//   …
//   endParallelBlock()
class ScriptParser : public platform::Object {
 public:
  // Knows "delay" and "trace".
  ScriptParser();

  // The first registration of a name wins.
  void registerHandlers(const QList<ActionHandlerDefinition>& definitions);

  // The whole text is parsed, each command's handler runs, whatever is asked for.
  QMap<QString, ActionList> parseScriptIntoGroups(const QString& text) const;
  // The actions of one section, or of all in the script's order.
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
