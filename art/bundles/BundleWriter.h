#pragma once

#include <QByteArray>
#include <QJsonArray>
#include <QString>

namespace art {

// Puts files under symbol names into one: the form is described in README-bundles.md.
class BundleWriter {
 public:
  void add(const QString& name, const QString& kind, const QByteArray& content);
  QByteArray bytes() const;

 private:
  QJsonArray symbols_;
  QByteArray contents_;
};

}  // namespace art
