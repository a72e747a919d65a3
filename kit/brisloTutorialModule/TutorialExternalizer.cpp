/*
 * Keeps two tables, text values and callbacks, and looks entries up when a lesson uses their
 * names. An undefined name therefore causes an error on use, and submitting a name again replaces
 * the earlier entry.
 */
#include "kit/brisloTutorialModule/TutorialExternalizer.h"

#include <QRegularExpression>

#include "platform/Uncaught.h"

namespace kit::brisloTutorialModule {

QString TutorialExternalizer::replaceText(const QString& str) const {
  static const QRegularExpression variable(R"((?:^|\s)(\{(.*?)\})(?:\s|\z))");
  QString text;
  qsizetype done = 0;
  for (const QRegularExpressionMatch& match : variable.globalMatch(str)) {
    const QString name = match.captured(2);
    const auto value = strings_.constFind(name);
    if (value == strings_.constEnd())
      throw TutorialVarMismatch("Variable named '" + name + "' is not defined.");
    // Group 1 holds the braces without the spaces around them, so the spaces stay. In "Hi {name}
    // now" it spans 3 to 9: "Hi " and the value are added, and copying goes on from 9. Inserted
    // values are not searched again.
    text += str.sliced(done, match.capturedStart(1) - done) + *value;
    done = match.capturedEnd(1);
  }
  return text + str.sliced(done);
}

void TutorialExternalizer::submitFunction(const QString& key, const platform::Callback& func) {
  functions_.insert(key, func);
}
void TutorialExternalizer::submitVariable(const QString& key, const QString& str) {
  strings_.insert(key, str);
}

void TutorialExternalizer::invokeFunction(const QString& key) const {
  // A copy, so that the function can submit a new one under its own name while it runs.
  const platform::Callback function = functions_.value(key);
  if (!function) throw TutorialFunctionMismatch("Function named '" + key + "' is not defined.");
  try {
    function();
  } catch (...) {
    throw TutorialFunctionMismatch("Function named '" + key +
                                   "' is not a function or cant be called. Make sure functions "
                                   "recieve no arguments. Additional Info: " +
                                   platform::errorText(std::current_exception()));
  }
}

void TutorialExternalizer::destroy() {
  functions_.clear();
  strings_.clear();
}

}  // namespace kit::brisloTutorialModule
