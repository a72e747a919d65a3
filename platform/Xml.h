#pragma once

#include <QByteArray>
#include <QList>
#include <QString>
#include <utility>

namespace platform {

// An element of an XML document: its attributes and the elements in it.
class Xml {
 public:
  // Throws an `Error` for anything that is not well-formed.
  static Xml parse(const QByteArray& data);

  const QString& name() const { return name_; }
  // "" when absent.
  QString attribute(QStringView name) const;
  const QList<Xml>& children() const& { return children_; }
  QList<Xml> children() && { return std::move(children_); }
  // The first child of that name, or an empty element.
  const Xml& child(QStringView name) const;
  QList<Xml> childrenNamed(QStringView name) const;

 private:
  friend class XmlBuilder;

  QString name_;
  QList<std::pair<QString, QString>> attributes_;
  QList<Xml> children_;
};

}  // namespace platform
