#pragma once

#include <QList>
#include <QString>
#include <optional>

namespace art {

// An element of an XML file, or a piece of text, which has no tag.
struct Node {
  QString tag;
  QList<std::pair<QString, QString>> attributes;
  QList<Node> children;
  QString text;

  std::optional<QString> attribute(const QString& name) const;

  // Throws std::runtime_error with the file and the line.
  static Node read(const QString& path);
};

}  // namespace art
