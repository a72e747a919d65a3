#pragma once

#include <map>

#include "platform/Value.h"

namespace localserver {

using platform::Value;

// The game's texts, for clients and for the server's own messages.
class Texts {
 public:
  // `directory` has a JSON file per language; the client's `config` assigns languages to locales.
  Texts(QString directory, const Value& config);

  // The texts of a locale by id; absent if the locale is unknown.
  Value of(const QString& locale);
  // A copy in which each "{id}" is replaced by its text; unknown ids stay. Unknown locales get the
  // default language.
  Value spoken(const Value& data, const QString& locale);

 private:
  QString directory_;
  QString defaultLocale_;
  std::map<QString, QString> languages_;
  std::map<QString, Value> texts_;
};

}  // namespace localserver
