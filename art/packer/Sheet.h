#pragma once

#include <QByteArray>
#include <QImage>
#include <QList>
#include <QPoint>
#include <QString>

namespace art {

struct NamedImage {
  QString name;
  QImage image;
};

// Pictures side by side on one sheet, and the XML with their names and places.
struct Sheet {
  // In the format that platform/PictureFile.cpp reads.
  QByteArray pictures;
  QByteArray descriptor;
};

// `density`: how many pixels of the sheet a picture has for each pixel of its own size.
Sheet packed(const QList<NamedImage>& pictures, double density);

}  // namespace art
