#pragma once

#include <QByteArray>
#include <QJsonArray>
#include <QJsonObject>

namespace art {

// Puts files under symbol names into one: the form is described in README-bundles.md.
class BundleWriter {
 public:
  // With the symbol's `name`, `kind` and what else its kind needs.
  void add(QJsonObject symbol, const QByteArray& content);
  QByteArray bytes() const;

 private:
  QJsonArray symbols_;
  QByteArray contents_;
};

}  // namespace art
