#pragma once

#include <QHash>

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/Callback.h"

namespace kit::brisloTutorialModule {

// A lesson's function is not defined or has failed.
class TutorialFunctionMismatch : public platform::Error {
 public:
  explicit TutorialFunctionMismatch(const QString& message)
      : Error("BrisloTutorialModule::Tutorial Function Mismatch Error: " + message) {}
};

// A variable is not defined.
class TutorialVarMismatch : public platform::Error {
 public:
  explicit TutorialVarMismatch(const QString& message)
      : Error("BrisloTutorialModule::Tutorial Var Mismatch Error: " + message) {}
};

// What the application gives to the lessons: values for their texts, and functions that sections
// call by name.
class TutorialExternalizer : public guiModule::gui::IDestroyable {
 public:
  // Replaces each "{name}" by its value if it is a word of its own. Two names in a row need two
  // spaces between them.
  QString replaceText(const QString& str) const;
  void submitFunction(const QString& key, const platform::Callback& func);
  void submitVariable(const QString& key, const QString& str);
  void invokeFunction(const QString& key) const;
  void destroy() override;

 private:
  QHash<QString, platform::Callback> functions_;
  QHash<QString, QString> strings_;
};

}  // namespace kit::brisloTutorialModule
