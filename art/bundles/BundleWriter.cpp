#include "BundleWriter.h"

#include <QJsonDocument>
#include <QJsonObject>
#include <QtEndian>

namespace art {

void BundleWriter::add(const QString& name, const QString& kind, const QByteArray& content) {
  symbols_ += QJsonObject{
      {"name", name}, {"kind", kind}, {"offset", contents_.size()}, {"length", content.size()}};
  contents_ += content;
}

QByteArray BundleWriter::bytes() const {
  const QByteArray index =
      QJsonDocument(QJsonObject{{"symbols", symbols_}}).toJson(QJsonDocument::Compact);
  const quint32 length = qToLittleEndian(static_cast<quint32>(index.size()));
  return "DER2BNDL" + QByteArray(reinterpret_cast<const char*>(&length), sizeof length) + index +
         contents_;
}

}  // namespace art
