/*
 * Expands a picture's XML into plain SVG by walking its tree and filling in what stands in braces.
 * copyChildren goes through the nodes and copy handles one element, and they call each other down
 * the tree: let, if and repeat steer the walk, a piece is replaced by its content, and other
 * elements are copied. The values in reach travel along as a map that is copied for each level, so
 * nothing leaks outwards. filled finds the braces in a text, evaluated answers for one of them,
 * and Expression calculates while it reads.
 */
#include "Template.h"

#include <QFile>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace {

std::runtime_error problem(const QString& text) { return std::runtime_error(text.toStdString()); }

// Numbers with + - * / %, brackets, names and a few functions.
class Expression {
 public:
  Expression(const QString& text, const Template::Values& values) : text_(text), values_(values) {}

  double value() {
    const double result = sum();
    skip();
    if (at_ < text_.size()) throw problem("Cannot read \"" + text_ + "\"");
    return result;
  }

 private:
  void skip() {
    while (at_ < text_.size() && text_[at_].isSpace()) ++at_;
  }
  bool take(char16_t sign) {
    skip();
    if (at_ >= text_.size() || text_[at_] != sign) return false;
    ++at_;
    return true;
  }

  // Reads by descent, sum over product over factor, so products bind tighter. The loop works from
  // the left: 10 - 4 - 3 is 3.
  double sum() {
    double result = product();
    while (true) {
      if (take(u'+'))
        result += product();
      else if (take(u'-'))
        result -= product();
      else
        return result;
    }
  }
  double product() {
    double result = factor();
    while (true) {
      if (take(u'*'))
        result *= factor();
      else if (take(u'/'))
        result /= factor();
      else if (take(u'%'))
        result = std::fmod(result, factor());
      else
        return result;
    }
  }
  double factor() {
    // Binds to the next factor alone, so -2 * 3 and 2 - -3 both work.
    if (take(u'-')) return -factor();
    if (take(u'(')) {
      const double result = sum();
      if (!take(u')')) throw problem("A bracket is open in \"" + text_ + "\"");
      return result;
    }
    skip();
    const qsizetype from = at_;
    while (at_ < text_.size() && (text_[at_].isLetterOrNumber() || text_[at_] == u'.')) ++at_;
    // A hyphen ends the word, so "a-b" is a subtraction here, though evaluated finds a value of
    // that name if it stands alone.
    const QString word = text_.mid(from, at_ - from);
    bool isNumber = false;
    const double number = word.toDouble(&isNumber);
    if (isNumber) return number;
    if (take(u'(')) return call(word);
    if (!values_.contains(word))
      throw problem("Nothing is named \"" + word + "\" in \"" + text_ + "\"");
    // Text that is no number counts as 0.
    return values_[word].toDouble();
  }
  double call(const QString& name) {
    // At least one argument is needed. Where a function reads a second one that is missing, it is
    // 0, so max(-2) is 0.
    QList<double> a{sum()};
    while (take(u',')) a += sum();
    if (!take(u')')) throw problem("A bracket is open in \"" + text_ + "\"");
    constexpr double kTurn = std::numbers::pi / 180;
    if (name == "sin") return std::sin(a[0] * kTurn);
    if (name == "cos") return std::cos(a[0] * kTurn);
    if (name == "sqrt") return std::sqrt(a[0]);
    if (name == "floor") return std::floor(a[0]);
    if (name == "abs") return std::abs(a[0]);
    if (name == "min") return std::min(a[0], a.value(1));
    if (name == "max") return std::max(a[0], a.value(1));
    if (name == "eq") return a[0] == a.value(1);
    if (name == "lt") return a[0] < a.value(1);
    if (name == "not") return a[0] == 0;
    // Scattered, but the same at every build: from 0 to 1.
    if (name == "rnd")
      return std::abs(std::fmod(std::sin(a[0] * 12.9898 + a.value(1) * 78.233) * 43758.5453, 1));
    throw problem("There is no function \"" + name + "\"");
  }

  const QString& text_;
  const Template::Values& values_;
  qsizetype at_ = 0;
};

QString evaluated(const QString& expression, const Template::Values& values) {
  const QString name = expression.trimmed();
  // A lone name gives its text untouched, which lets colours pass through as well as numbers.
  if (values.contains(name)) return values[name];
  // Ten digits hide the rounding of doubles: 0.1 + 0.2 gives 0.3.
  return QString::number(Expression(name, values).value(), 'g', 10);
}

QString filled(const QString& text, const Template::Values& values) {
  QString result;
  qsizetype at = 0;
  while (at < text.size()) {
    const qsizetype open = text.indexOf(u'{', at);
    const qsizetype shut = open < 0 ? -1 : text.indexOf(u'}', open);
    // A brace that is not shut stays as it is, with all that follows.
    if (shut < 0) break;
    result += text.mid(at, open - at) + evaluated(text.mid(open + 1, shut - open - 1), values);
    at = shut + 1;
  }
  return result + text.mid(at);
}

}  // namespace

Template::Template(const QString& piecesFile) {
  QFile file(piecesFile);
  QString error;
  int line = 0;
  if (!file.open(QIODevice::ReadOnly) || !file_.setContent(&file, false, &error, &line)) {
    throw problem(QString("%1, line %2: %3").arg(piecesFile).arg(line).arg(error));
  }
  const QDomElement root = file_.documentElement();
  definitions_ = root.firstChildElement("defs");
  for (QDomElement piece = root.firstChildElement("piece"); !piece.isNull();
       piece = piece.nextSiblingElement("piece")) {
    // The stored elements belong to file_. The later of two pieces with one name wins.
    pieces_.insert(piece.attribute("name"), piece);
  }
}

QByteArray Template::expand(const QDomElement& picture, double width, double height, double scale,
                            const Values& given) const {
  QDomDocument document;
  QDomElement svg = document.createElement("svg");
  svg.setAttribute("xmlns", "http://www.w3.org/2000/svg");
  svg.setAttribute("xmlns:xlink", "http://www.w3.org/1999/xlink");
  svg.setAttribute("width", width * scale);
  svg.setAttribute("height", height * scale);
  // The scale changes the size but not the viewBox, so drawings keep design units: 100 by 40 at
  // 1.5 gives 150 by 60 for a box of 100 by 40.
  svg.setAttribute("viewBox", QString("0 0 %1 %2").arg(width).arg(height));
  document.appendChild(svg);
  // Copied as they stand, so braces in the definitions are not filled.
  svg.appendChild(document.importNode(definitions_, true));
  Values values = given;
  values.insert("W", QString::number(width));
  values.insert("H", QString::number(height));
  copyChildren(picture, svg, values);
  return document.toByteArray(-1);
}

void Template::copyChildren(const QDomElement& from, QDomElement& to, const Values& given) const {
  // A let changes this copy: later siblings and what is in them see it, the parent doesn't.
  Values values = given;
  for (QDomNode node = from.firstChild(); !node.isNull(); node = node.nextSibling()) {
    if (node.isElement())
      copy(node.toElement(), to, values);
    else if (node.isText()) {
      to.appendChild(to.ownerDocument().createTextNode(filled(node.nodeValue(), values)));
    }
  }
}

void Template::copy(const QDomElement& from, QDomElement& to, Values& values) const {
  const QString tag = from.tagName();
  if (tag == "let") {
    values[from.attribute("name")] = filled(from.attribute("value"), values);
    return;
  }
  if (tag == "if") {
    // The test is an expression without braces, unlike the n of repeat.
    if (evaluated(from.attribute("test"), values).toDouble() != 0) copyChildren(from, to, values);
    return;
  }
  if (tag == "repeat") {
    // A fraction is cut off, and zero, a negative number or other text gives no copies.
    const int count = static_cast<int>(filled(from.attribute("n"), values).toDouble());
    for (int i = 0; i < count; ++i) {
      Values inner = values;
      inner[from.attribute("as", "i")] = QString::number(i);
      copyChildren(from, to, inner);
    }
    return;
  }
  const QDomNamedNodeMap attributes = from.attributes();
  if (pieces_.contains(tag)) {
    // A piece sees its own parameters alone; what the caller leaves out has the piece's value.
    const QDomElement piece = pieces_[tag];
    Values inner{{"W", values["W"]}, {"H", values["H"]}};
    const QDomNamedNodeMap standard = piece.attributes();
    // In the order written, so that one standard can build on another.
    for (const QString& name : piece.attribute("order").split(u' ', Qt::SkipEmptyParts)) {
      // What the caller gives is filled with the caller's values, a standard with those set so
      // far. With order="w r", r="{w / 2}" and a given w of 40, r becomes 20.
      inner[name] = filled(from.hasAttribute(name) ? from.attribute(name) : piece.attribute(name),
                           from.hasAttribute(name) ? values : inner);
    }
    // The rest come in no fixed order, so a standard that needs another of these belongs in order.
    // Attributes that the piece doesn't name are dropped.
    for (int i = 0; i < standard.count(); ++i) {
      const QDomAttr parameter = standard.item(i).toAttr();
      if (parameter.name() == "name" || parameter.name() == "order" ||
          inner.contains(parameter.name()))
        continue;
      const bool isGiven = from.hasAttribute(parameter.name());
      inner[parameter.name()] = filled(
          isGiven ? from.attribute(parameter.name()) : parameter.value(), isGiven ? values : inner);
    }
    return copyChildren(piece, to, inner);
  }
  QDomElement made = to.ownerDocument().createElement(tag);
  for (int i = 0; i < attributes.count(); ++i) {
    const QDomAttr attribute = attributes.item(i).toAttr();
    made.setAttribute(attribute.name(), filled(attribute.value(), values));
  }
  to.appendChild(made);
  copyChildren(from, made, values);
}
