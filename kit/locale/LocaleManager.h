#pragma once

#include "kit/locale/LocaleBatch.h"

namespace kit::locale {

struct LocaleDesc {
  QString xmlLocation;
  QString id;
};

// The kit's own substitution of texts. While it is enabled, every kit text asks it.
class LocaleManager : public platform::Object {
  // Only the manager can make one, and so only one manager.
  struct LKR {};

 public:
  explicit LocaleManager(LKR) {}
  static LocaleManager& Instance();

  void registerLocale(const QString& xmlLocation, const QString& id,
                      const platform::Callback& onComplete = {});
  // One after another; a file that cannot be read stops the row.
  void registerBatch(const QList<LocaleDesc>& locales, const platform::Callback& onComplete);

  // Null when there is none. The default locale stands in only for a locale without any file.
  QString getAlternativeString(const QString& str) const;
  QString getAlternativeSound(const QString& str) const;
  // Fills the placeholders {{d1}}, {{d2}}, … in their order and localises what stands between them.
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
