#pragma once

#include <QHash>

#include "platform/Callback.h"
#include "platform/Xml.h"

namespace kit::locale {

// The texts and sound URLs of one locale. Empty until its file has been read.
class LocaleBatch : public platform::Object {
 public:
  // `onComplete` is called once the whole file has been read, and never after an error in it.
  LocaleBatch(const QString& xmlLocation, const QString& id, const platform::Callback& onComplete);

  // Null if the key has no entry.
  QString getSuitableString(const QString& key) const { return strings_.value(key); }
  QString getSuitableSound(const QString& key) const { return sounds_.value(key); }
  bool leftToRight() const { return leftToRight_; }

 private:
  using Table = QHash<QString, QString>;

  void read(const platform::Xml& file);
  void fill(Table& table, const platform::Xml& section, bool reversed) const;

  QString id_;
  bool leftToRight_ = false;
  Table strings_;
  Table sounds_;
};

}  // namespace kit::locale
