#pragma once

#include <QHash>
#include <QSet>

#include "Catalogue.h"
#include "Expression.h"
#include "Node.h"

namespace art {

// The drawings of a folder: pieces that are shared (pieces/*.svg), and pictures, each in a file of
// its own (pictures/<atlas>/<name>.svg) or among the small ones of its atlas
// (pictures/<atlas>.xml). README.md describes what a drawing can hold beyond plain SVG.
class Sources {
 public:
  explicit Sources(const QString& folder);

  bool has(const Picture& picture) const { return find(picture).root; }
  // The picture as a plain SVG document. One that is not drawn yet shows its name on a plain
  // ground.
  QByteArray svg(const Picture& picture, int frame) const;
  // How many pixels the sheet of an atlas has for each pixel of its pictures. The game is laid out
  // for a height of 800 pixels. Most phones have 1080, and need not scale the pictures.
  double density(const QString& atlas) const { return densities_.value(atlas, 1.35); }

 private:
  class Writer;
  struct Found {
    const Node* root = nullptr;
    QString rest;  // what the star in the name of the drawing stands for
  };
  Found find(const Picture& picture) const;
  const Node& piece(const QString& name) const;

  QHash<QString, Node> pieces_;
  QHash<QString, Node> pictures_;
  QSet<QString> palette_;
  QHash<QString, double> densities_;
};

}  // namespace art
