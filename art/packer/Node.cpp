/*
 * Reads an XML file into a tree of Nodes that keeps the order of elements and text. Node::read
 * moves the reader to the root element, and readElement calls itself for each child element.
 * Reader errors are checked only after that, so until then the tree may be incomplete.
 */
#include "Node.h"

#include <QFile>
#include <QXmlStreamReader>
#include <stdexcept>

namespace art {

namespace {

Node readElement(QXmlStreamReader& xml) {
  Node node{xml.qualifiedName().toString(), {}, {}, {}};
  // The reader lists namespace declarations apart from the attributes, so they are added here.
  for (const QXmlStreamNamespaceDeclaration& space : xml.namespaceDeclarations()) {
    const QString prefix = space.prefix().toString();
    node.attributes.emplaceBack(prefix.isEmpty() ? "xmlns" : "xmlns:" + prefix,
                                space.namespaceUri().toString());
  }
  for (const QXmlStreamAttribute& each : xml.attributes()) {
    node.attributes.emplaceBack(each.qualifiedName().toString(), each.value().toString());
  }
  while (!xml.atEnd()) {
    switch (xml.readNext()) {
      case QXmlStreamReader::StartElement:
        node.children += readElement(xml);
        break;
      case QXmlStreamReader::EndElement:
        // The children have consumed their own end tags, so this one belongs to `node`.
        return node;
      case QXmlStreamReader::Characters:
        // Drops whitespace between tags, such as indentation.
        if (!xml.isWhitespace()) node.children += Node{{}, {}, {}, xml.text().toString()};
        break;
      default:
        break;
    }
  }
  // Reached only if the input ends or breaks inside the element; read() then throws.
  return node;
}

}  // namespace

std::optional<QString> Node::attribute(const QString& name) const {
  for (const auto& [key, value] : attributes) {
    if (key == name) return value;
  }
  return std::nullopt;
}

Node Node::read(const QString& path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) {
    throw std::runtime_error("Cannot read " + path.toStdString());
  }
  QXmlStreamReader xml(&file);
  Node root;
  if (xml.readNextStartElement()) root = readElement(xml);
  if (xml.hasError()) {
    throw std::runtime_error(
        QString("%1:%2: %3").arg(path).arg(xml.lineNumber()).arg(xml.errorString()).toStdString());
  }
  return root;
}

}  // namespace art
