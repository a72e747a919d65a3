/*
 * Keeps one LocaleBatch per id and answers text and sound lookups from the current locale's batch,
 * or from the default one if the current id is not registered. Registering a list forms a chain in
 * which each file, once read, starts the next. Lookups do not consult the enabled flag, so callers
 * must ask `enable` themselves.
 */
#include "kit/locale/LocaleManager.h"

#include <QRegularExpression>

#include "platform/PerRun.h"

namespace kit::locale {

using platform::callback;
using platform::Callback;
using platform::make;
using platform::Ref;

LocaleManager& LocaleManager::Instance() {
  static platform::PerRun<Ref<LocaleManager>> instance;
  if (!*instance) *instance = make<LocaleManager>(LKR{});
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
  // `locales` must not be empty, as takeFirst needs an element.
  const LocaleDesc first = rest.takeFirst();
  const Callback next = rest.isEmpty() ? onComplete : callback(this, [this, rest, onComplete] {
    registerBatch(rest, onComplete);
  });
  registerLocale(first.xmlLocation, first.id, next);
}

// The fallback goes by registration, not by key: a key missing in the current batch is not looked
// up in the default one.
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

// Unlike the lookups, this ignores the default locale and gives false for an unregistered current
// one.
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
    // Values go by position, not by the number in the placeholder. The spaces around it stay with
    // the value, so the lookup keys come without them.
    filled += match.captured(1) + values.value(filled.size()) + match.captured(2);
  }
  QString result;
  qsizetype i = 0;
  // With `order` false and the values Ann and 5, "Hi {{d1}}, you have {{d2}} coins" is split into
  // "Hi", ", you have" and "coins", which are joined with " Ann", " 5 " and nothing.
  for (const QString& piece : str.split(separator, Qt::SkipEmptyParts)) {
    const QString localised = getAlternativeString(piece);
    const QString text = localised.isNull() ? piece : localised;
    const QString value = filled.value(i++);
    result += order ? value + text : text + value;
  }
  return result;
}

}  // namespace kit::locale
