#pragma once

#include "kit/locale/LocaleBatch.h"

namespace kit::locale {

struct LocaleDesc {
  QString xmlLocation;
  QString id;
};

// The kit's own translations. While enabled, all texts of the kit are looked up here.
class LocaleManager : public platform::Object {
  // The constructor requires this key, which only `Instance` can create.
  struct LKR {};

 public:
  explicit LocaleManager(LKR) {}
  static LocaleManager& Instance();

  void registerLocale(const QString& xmlLocation, const QString& id,
                      const platform::Callback& onComplete = {});
  // Reads the files one after another, and stops at one that cannot be read.
  void registerBatch(const QList<LocaleDesc>& locales, const platform::Callback& onComplete);

  // Null if there is no translation. The default locale is used only if the current one is not
  // registered.
  QString getAlternativeString(const QString& str) const;
  QString getAlternativeSound(const QString& str) const;
  // Fills the placeholders {{d1}}, {{d2}}, … with the values one after another, and translates the
  // texts between them. `order` must be true if `str` begins with a placeholder.
  QString dynamicText(const QString& str, bool order, const QStringList& values) const;

  const QString& currentLocale() const { return current_; }
  void setCurrentLocale(const QString& id);
  const QString& defaultLocale() const { return default_; }
  void setDefaultLocale(const QString& id) { default_ = id; }
  bool enable() const { return enabled_; }
  void setEnable(bool enable) { enabled_ = enable; }
  bool currentLeftToRight() const;

 private:
  const LocaleBatch* batch() const;

  QString current_;
  QString default_;
  bool enabled_ = false;
  QHash<QString, platform::Ref<LocaleBatch>> batches_;
};

}  // namespace kit::locale
