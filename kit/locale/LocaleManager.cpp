#include "kit/locale/LocaleManager.h"

#include <QRegularExpression>
#include <algorithm>

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Xml.h"
#include "platform/net/HttpLoader.h"

namespace kit::locale {

using platform::callback;
using platform::Callback;
using platform::make;
using platform::Ref;

LocaleBatch::LocaleBatch(const QString& xmlLocation, const QString& id, const Callback& onComplete)
    : id_(id), onComplete_(onComplete.held()) {
  const Ref<platform::HttpLoader> loader = make<platform::HttpLoader>();
  loader->addEventListener("complete", callback(this, [this](platform::Event& event) {
                                         read(event.targetAs<platform::HttpLoader>()->bytes());
                                         std::exchange(onComplete_, Callback())();
                                       }).held());
  loader->addEventListener(
      "ioError", callback(this, [this](const platform::ErrorEvent& event) {
                   platform::trace("The locale " + id_ + " cannot be read: " + event.text);
                   onComplete_ = Callback();
                 }).held());
  loader->load(xmlLocation);
}

void LocaleBatch::read(const QByteArray& data) {
  const platform::Xml file = platform::Xml::parse(data);
  const platform::Xml& strings = file.child(u"strings");
  leftToRight_ = strings.attribute(u"leftToRight") == "true";
  const auto fill = [&](QHash<QString, QString>& table, const platform::Xml& section,
                        bool reversed) {
    for (const platform::Xml& entry : section.children()) {
      const QString key = entry.attribute(u"key");
      if (table.contains(key)) {
        throw platform::Error("multiple key-value in locale '" + id_ + "' key is: '" + key + "'");
      }
      QString value = entry.attribute(u"value");
      if (reversed) std::reverse(value.begin(), value.end());
      table.insert(key, value);
    }
  };
  fill(strings_, strings, !leftToRight_);
  fill(sounds_, file.child(u"sounds"), false);
}

LocaleManager& LocaleManager::Instance() {
  static platform::PerRun<Ref<LocaleManager>> instance;
  if (!*instance) *instance = make<LocaleManager>();
  return **instance;
}

void LocaleManager::registerLocale(const QString& xmlLocation, const QString& id,
                                   const Callback& onComplete) {
  if (batches_.contains(id)) {
    throw platform::Error("cant register 2 LocaleBatches with the same id");
  }
  batches_.insert(id, make<LocaleBatch>(xmlLocation, id, onComplete));
}

void LocaleManager::registerBatch(const QList<LocaleDesc>& locales, const Callback& onComplete) {
  QList<LocaleDesc> rest = locales;
  const LocaleDesc first = rest.takeFirst();
  const Callback next = rest.isEmpty() ? onComplete : callback(this, [this, rest, onComplete] {
    registerBatch(rest, onComplete);
  });
  registerLocale(first.xmlLocation, first.id, next);
}

const LocaleBatch* LocaleManager::batch() const {
  const Ref<LocaleBatch> present = batches_.value(current_);
  return present ? present.get() : batches_.value(default_).get();
}

QString LocaleManager::getAlternativeString(const QString& str) const {
  return batch() ? batch()->getSuitableString(str) : QString();
}
QString LocaleManager::getAlternativeSound(const QString& str) const {
  return batch() ? batch()->getSuitableSound(str) : QString();
}

void LocaleManager::setCurrentLocale(const QString& id) {
  current_ = id;
  enabled_ = true;
}

bool LocaleManager::currentLeftToRight() const {
  const Ref<LocaleBatch> present = batches_.value(current_);
  return present && present->leftToRight();
}

QString LocaleManager::dynamicText(const QString& str, bool order,
                                   const QStringList& values) const {
  static const QRegularExpression separator("(\\s*)\\{\\{d[1-9][0-9]*\\}\\}(\\s*)");
  QStringList filled;
  QRegularExpressionMatchIterator found = separator.globalMatch(str);
  while (found.hasNext()) {
    const QRegularExpressionMatch match = found.next();
    filled += match.captured(1) + values.value(filled.size()) + match.captured(2);
  }
  QString result;
  qsizetype i = 0;
  for (const QString& piece : str.split(separator, Qt::SkipEmptyParts)) {
    const QString localised = getAlternativeString(piece);
    const QString text = localised.isNull() ? piece : localised;
    const QString value = filled.value(i++);
    result += order ? value + text : text + value;
  }
  return result;
}

}  // namespace kit::locale
