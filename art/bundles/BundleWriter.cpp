/*
 * Builds a bundle in memory: `add` appends contents and notes their places in an index, which
 * `bytes` then puts in front of them.
 */
#include "BundleWriter.h"

#include <QJsonDocument>
#include <QtEndian>

namespace art {

void BundleWriter::add(QJsonObject symbol, const QByteArray& content) {
  place(symbol, content);
  symbols_ += symbol;
}

void BundleWriter::add(QJsonObject symbol, const QList<QByteArray>& frames) {
  QJsonArray places;
  for (const QByteArray& picture : frames) {
    QJsonObject frame;
    place(frame, picture);
    places += frame;
  }
  symbol["frames"] = places;
  symbols_ += symbol;
}

void BundleWriter::place(QJsonObject& object, const QByteArray& content) {
  // Offsets count from the start of the contents, so they must be taken before appending: pictures
  // of 10 and 20 bytes get 0 and 10.
  object["offset"] = contents_.size();
  object["length"] = content.size();
  contents_ += content;
}

QByteArray BundleWriter::bytes() const {
  const QByteArray index =
      QJsonDocument(QJsonObject{{"symbols", symbols_}}).toJson(QJsonDocument::Compact);
  // The contents begin 12 bytes plus this length into the bundle.
  const quint32 length = qToLittleEndian(static_cast<quint32>(index.size()));
  return "DER2BNDL" + QByteArray(reinterpret_cast<const char*>(&length), sizeof length) + index +
         contents_;
}

}  // namespace art
