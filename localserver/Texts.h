#pragma once

#include <map>

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// All words of the game, for the clients and for what the server itself has to say.
class Texts {
 public:
  // One JSON file a language. The client's configuration says which language a locale speaks.
  Texts(QString directory, const Value& config);

  // The texts of a locale by their ids; absent when there are none.
  Value of(const QString& locale);
  // A copy in which each "{id}" in a text is the text of that id. What is no id stays. An
  // unknown locale speaks the default language.
  Value spoken(const Value& data, const QString& locale);

 private:
  QString directory_;
  QString defaultLocale_;
  std::map<QString, QString> languages_;
  std::map<QString, Value> texts_;
};

}  // namespace localserver
