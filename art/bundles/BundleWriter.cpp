#include "BundleWriter.h"

#include <QJsonDocument>
#include <QtEndian>

namespace art {

void BundleWriter::add(QJsonObject symbol, const QByteArray& content) {
  symbol["offset"] = contents_.size();
  symbol["length"] = content.size();
  symbols_ += symbol;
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
