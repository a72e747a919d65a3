#pragma once

#include <QByteArray>
#include <QList>
#include <QString>
#include <utility>

namespace platform {

// An element of an XML document, without comments, instructions, blanks and external entities.
class Xml {
 public:
  // Throws an `Error` for anything that is not well-formed.
  static Xml parse(const QByteArray& data);

  const QString& name() const { return name_; }
  // The text directly inside the element.
  const QString& text() const { return text_; }
  // "" when absent; `has` tells that apart.
  QString attribute(QStringView name) const;
  bool has(QStringView name) const;
  const QList<std::pair<QString, QString>>& attributes() const { return attributes_; }
  const QList<Xml>& children() const& { return children_; }
  QList<Xml> children() && { return std::move(children_); }
  // The first child of that name, or an empty element.
  const Xml& child(QStringView name) const;
  QList<Xml> childrenNamed(QStringView name) const;

 private:
  friend class XmlBuilder;

  QString name_;
  QString text_;
  QList<std::pair<QString, QString>> attributes_;
  QList<Xml> children_;
};

}  // namespace platform
