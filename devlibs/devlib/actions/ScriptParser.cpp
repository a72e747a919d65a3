/*
 * Turns script text into actions in three passes: the text is cut into statements grouped by
 * section, each section is walked to gather its parallel blocks, and each remaining statement is
 * looked up as a command and given to its handler. The command table is the only state, and
 * parsing leaves it unchanged, so a command must be registered before a text that uses it is
 * parsed. Handlers run during parsing; the actions they return are only collected here.
 */
#include "devlibs/devlib/actions/ScriptParser.h"

#include <QRegularExpression>

#include "devlibs/devlib/actions/ActionsParallelBlock.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "devlibs/devlib/text/StringUtils.h"
#include "devlibs/logger/Logger.h"
#include "platform/Numbers.h"

namespace devlib::actions {

using platform::Value;
using text::trim;

namespace {

const QString kBegin = QStringLiteral("beginparallelblock()");
const QString kEnd = QStringLiteral("endparallelblock()");

// The words are matched exactly: "True" gives false for a Boolean, and only "null" and "NULL" give
// a null value for a String. An Object parameter receives the plain text of its argument.
Value converted(const QString& argument, ActionParameter::Class valueClass) {
  switch (valueClass) {
    case ActionParameter::Class::Boolean:
      return argument == "true";
    case ActionParameter::Class::String:
      return argument == "null" || argument == "NULL" ? Value(nullptr) : Value(argument);
    case ActionParameter::Class::Int:
      return platform::toInt(platform::parseNumber(argument));
    case ActionParameter::Class::Number:
      return platform::parseNumber(argument);
    case ActionParameter::Class::Object:
      return argument;
  }
  return Value();
}

// Splits at commas. "\," is a comma within an argument, "\/" a slash that does not begin a comment.
QStringList splitArguments(QString arguments) {
  // Holds the place of an escaped comma during the split, so the raw arguments must not contain
  // it. In "one\, two" no comma is left to split at, and the loop below restores it to give "one,
  // two".
  constexpr QChar kComma(1);
  if (arguments.contains(kComma) || arguments.contains(QChar(2))) {
    throw platform::Error("rawParamsString contains costam");
  }
  arguments.replace("\\/", "/").replace("\\,", kComma);
  QStringList list = arguments.split(u',');
  for (QString& argument : list) argument.replace(kComma, u',');
  return list;
}

}  // namespace

ScriptParser::ScriptParser() {
  // Handlers can index the values without a check, since parseCommand passes exactly one value per
  // parameter.
  registerHandlers({{"delay",
                     [](const QList<Value>& values) {
                       return ActionList{platform::make<DelayAction>(values[0].toNumber())};
                     },
                     {{"delay", ActionParameter::Class::Number}}},
                    {"trace",
                     [](const QList<Value>& values) {
                       return ActionList{platform::make<TraceAction>(values[0].toText())};
                     },
                     {{"message", ActionParameter::Class::String}}}});
}

void ScriptParser::registerHandlers(const QList<ActionHandlerDefinition>& definitions) {
  for (const ActionHandlerDefinition& definition : definitions) {
    const QString name = definition.action.toLower();
    if (!commands_.contains(name)) commands_.insert(name, definition);
  }
}

QList<ScriptParser::Section> ScriptParser::parseSections(const QString& text) const {
  QList<Section> sections;
  if (text.isEmpty()) return sections;
  static const QRegularExpression ends("[\n\r;]");
  // Collects whatever precedes the first "#" line, so a text that is not empty has this section
  // even when it holds no actions.
  QString name = "_main";
  QStringList statements;
  const auto close = [&] {
    // A bare "#" gives an empty name, and the statements after it are dropped without being
    // parsed.
    if (!name.isEmpty()) {
      // A later section replaces an earlier one of the same name.
      sections.removeIf([&](const Section& section) { return section.name == name; });
      sections += {name, parseStatements(statements)};
    }
    statements.clear();
  };
  for (const QString& raw : text.split(ends)) {
    const QString statement = trim(raw);
    if (!statement.startsWith(u'#')) {
      statements += statement;
      continue;
    }
    close();
    name = statement.mid(1).toLower();
  }
  close();
  return sections;
}

QMap<QString, ActionList> ScriptParser::parseScriptIntoGroups(const QString& text) const {
  QMap<QString, ActionList> groups;
  for (const Section& section : parseSections(text)) groups[section.name] = section.actions;
  return groups;
}

ActionList ScriptParser::parseScript(const QString& text, const QString& section) const {
  ActionList actions;
  for (const Section& each : parseSections(text)) {
    if (section.isEmpty() || each.name == section.toLower()) actions += each.actions;
  }
  return actions;
}

ActionList ScriptParser::parseStatements(std::span<const QString> statements) const {
  ActionList actions;
  for (std::size_t i = 0; i < statements.size(); ++i) {
    QString statement = trim(statements[i]);
    const qsizetype comment = statement.indexOf("//");
    // The cut comes before arguments are read, so a double slash inside an argument must be
    // written "\/\/".
    if (comment >= 0) statement.truncate(comment);
    if (statement.isEmpty() || statement.toLower() == kEnd) continue;
    if (statement.toLower() != kBegin) {
      actions += parseCommand(statement);
      continue;
    }
    // For begin, a, b, end the scan stops at index 3 and the block takes the 2 statements from
    // index 1. Without an end, the block takes the rest of the section.
    const std::size_t first = i + 1;
    while (++i < statements.size() && statements[i].toLower() != kEnd) continue;
    actions +=
        platform::make<ActionsParallelBlock>(parseStatements(statements.subspan(first, i - first)));
  }
  return actions;
}

ActionList ScriptParser::parseCommand(const QString& statement) const {
  const qsizetype open = statement.indexOf(u'(');
  const QString name = (open < 0 ? statement.chopped(1) : statement.left(open)).toLower();
  const auto command = commands_.constFind(name);
  if (command == commands_.constEnd()) {
    // An unknown command is logged and skipped, so the rest of the script still yields its
    // actions.
    logger::Logger::getChannel("actions")->warning("action '" + name +
                                                   "' not supported, full token: " + statement);
    return {};
  }
  const qsizetype shut = statement.lastIndexOf(u')');
  const QStringList arguments =
      splitArguments(shut > open ? statement.mid(open + 1, shut - open - 1) : QString());
  QList<Value> values;
  for (const ActionParameter& parameter : command->parameters) {
    const qsizetype at = values.size();
    // With two parameters and one argument, the second value is the default; surplus arguments are
    // ignored.
    values += at < arguments.size() ? converted(trim(arguments[at]), parameter.valueClass)
                                    : parameter.defaultValue;
  }
  return command->handlerFunction(values);
}

}  // namespace devlib::actions
