#pragma once

#include <QString>
#include <QStringList>

namespace art {

// A row of catalogue.tsv that is drawn: one picture, or the frames of an animation or clip.
struct Picture {
  QString atlas;
  QString name;
  int width = 0;
  int height = 0;
  QStringList frames;  // the name that each frame has in its atlas
};

QList<Picture> readCatalogue(const QString& path);

}  // namespace art
