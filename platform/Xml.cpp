/*
 * Turns XML text into a tree of `Xml` values and looks things up in that tree by linear search.
 * `XmlBuilder` pulls tokens from one shared reader, and each call of `element` consumes everything
 * up to its own end tag, so the recursion follows the nesting. Text between the tags is dropped.
 */
#include "platform/Xml.h"

#include <QXmlStreamReader>

#include "platform/Error.h"

namespace platform {

namespace {
// The root has depth 0, so 201 levels pass and the next one throws. This bounds the recursion of
// `element`.
constexpr int kDeepest = 200;
}

class XmlBuilder {
 public:
  explicit XmlBuilder(const QByteArray& data) : reader_(data) {
    // Declared entities could grow without end, and external ones reach outside.
    reader_.setEntityExpansionLimit(0);
  }

  Xml root() {
    Xml root;
    while (!reader_.atEnd()) {
      if (reader_.readNext() == QXmlStreamReader::StartElement) root = element(0);
    }
    // `atEnd` is also true after an error, so malformed input ends the loops quietly and is
    // reported only here.
    if (reader_.hasError()) fail(reader_.errorString());
    return root;
  }

 private:
  Xml element(int depth) {
    if (depth > kDeepest) fail("nested too deeply");
    Xml element;
    element.name_ = reader_.name().toString();
    // Name and attributes belong to the current token, so they must be read before the next
    // `readNext`.
    for (const QXmlStreamAttribute& attribute : reader_.attributes()) {
      element.attributes_.append({attribute.name().toString(), attribute.value().toString()});
    }
    while (!reader_.atEnd()) {
      switch (reader_.readNext()) {
        case QXmlStreamReader::StartElement:
          element.children_.append(this->element(depth + 1));
          break;
        case QXmlStreamReader::EndElement:
          return element;
        default:
          break;
      }
    }
    // Reached only when the reader stops on an error; `root` then throws, and this partial element
    // is discarded.
    return element;
  }

  [[noreturn]] void fail(const QString& what) const {
    throw Error(QString("No XML in line %1: %2").arg(reader_.lineNumber()).arg(what));
  }

  QXmlStreamReader reader_;
};

Xml Xml::parse(const QByteArray& data) { return XmlBuilder(data).root(); }

QString Xml::attribute(QStringView name) const {
  for (const auto& [key, value] : attributes_) {
    if (key == name) return value;
  }
  return {};
}

const Xml& Xml::child(QStringView name) const {
  // Static, so the returned reference stays valid and calls of `child` can be chained without
  // checks.
  static const Xml none;
  for (const Xml& child : children_) {
    if (child.name_ == name) return child;
  }
  return none;
}

QList<Xml> Xml::childrenNamed(QStringView name) const {
  QList<Xml> named;
  for (const Xml& child : children_) {
    if (child.name_ == name) named += child;
  }
  return named;
}

}  // namespace platform
