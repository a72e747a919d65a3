#pragma once

#include <QByteArray>
#include <QJsonArray>
#include <QJsonObject>

namespace art {

// Writes a bundle, which holds files under symbol names. README-bundles.md describes the format.
class BundleWriter {
 public:
  // `symbol` has a `name`, a `kind` and what else that kind needs.
  void add(QJsonObject symbol, const QByteArray& content);
  // Adds a clip, whose frames are pictures.
  void add(QJsonObject symbol, const QList<QByteArray>& frames);
  QByteArray bytes() const;

 private:
  // Stores the content, and adds its position to `object`.
  void place(QJsonObject& object, const QByteArray& content);

  QJsonArray symbols_;
  QByteArray contents_;
};

}  // namespace art
