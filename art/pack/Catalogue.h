#pragma once

#include <QList>
#include <QString>

// A picture that the game asks for.
struct Wanted {
  QString container;  // its atlas, or "clips", "files", "embedded pictures"
  QString name;
  int width;
  int height;
  int frames;  // 1 for a still picture
};

// The rows of catalogue.tsv that are pictures; a frame of an animation is one of its own.
QList<Wanted> readCatalogue(const QString& file);
