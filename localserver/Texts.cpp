/*
 * Loads texts by language and fills them into messages. A locale leads to a language and the
 * language to a JSON file, which is read on first use and then kept, so locales with the same
 * language share one copy. `spoken` walks through nested data and builds new lists and objects,
 * leaving its input as it was.
 */
#include "localserver/Texts.h"

#include <QRegularExpression>

#include "platform/Json.h"

namespace localserver {

namespace {

QString spokenText(const QString& text, const Value& texts) {
  static const QRegularExpression id("\\{(\\w+)\\}");
  QString spoken;
  qsizetype end = 0;
  for (auto found = id.globalMatch(text); found.hasNext();) {
    const auto match = found.next();
    spoken += text.mid(end, match.capturedStart() - end);
    // The whole match, braces included, is the fallback for an unknown id. Inserted text is not
    // searched again for ids.
    spoken += texts[match.captured(1)].toText(match.captured());
    end = match.capturedEnd();
  }
  return spoken + text.mid(end);
}

Value spokenValue(const Value& data, const Value& texts) {
  if (data.isText()) return spokenText(data.toText(), texts);
  if (data.isList()) {
    const Value list = Value::list();
    for (const Value& item : data.items()) list.append(spokenValue(item, texts));
    return list;
  }
  if (!data.isObject()) return data;
  const Value object = Value::object();
  // Only values are translated. Keys stay, even if they contain braces.
  for (const QString& key : data.keys()) object.set(key, spokenValue(data[key], texts));
  return object;
}

}  // namespace

Texts::Texts(QString directory, const Value& config)
    : directory_(std::move(directory)), defaultLocale_(config["defaultLocaleCode"].toText()) {
  for (const Value& locale : config["availableLocales"].items()) {
    languages_[locale["code"].toText()] = locale["lang"].toText();
  }
}

Value Texts::of(const QString& locale) {
  const auto language = languages_.find(locale);
  if (language == languages_.end()) return {};
  // A reference, so that the assignment below fills the cache itself; `[]` has added an absent
  // value if the language is new.
  Value& texts = texts_[language->second];
  if (texts.isAbsent()) {
    texts = platform::json::read(directory_ + '/' + language->second + ".json");
  }
  return texts;
}

Value Texts::spoken(const Value& data, const QString& locale) {
  return spokenValue(data, of(languages_.contains(locale) ? locale : defaultLocale_));
}

}  // namespace localserver
