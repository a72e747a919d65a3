/*
 * Reads a folder of drawings into trees of nodes once, in the constructor, and turns a wanted
 * picture into plain SVG text on request. svg() looks the drawing up by atlas and name, puts the
 * picture's size, frame and title into a scope, and hands both to a Writer. The Writer walks the
 * tree and appends to one string. Its string, counter and id sets belong to a single document, so
 * svg() makes a new Writer for each call. Failures travel as std::runtime_error.
 */
#include "Sources.h"

#include <QDirIterator>
#include <QRegularExpression>
#include <stdexcept>

namespace art {

namespace {

const QString kPalette = "palette";

QString key(const Picture& picture) { return picture.atlas + '/' + picture.name; }

void collectIds(const Node& node, QSet<QString>& ids) {
  if (const auto id = node.attribute("id")) ids += *id;
  for (const Node& child : node.children) collectIds(child, ids);
}

QHash<QString, Node> readFolder(const QString& folder) {
  QHash<QString, Node> files;
  QDirIterator each(folder, {"*.svg"}, QDir::Files, QDirIterator::Subdirectories);
  while (each.hasNext()) {
    const QString path = each.next();
    // The key is the path below the folder without ".svg": for the folder "art/pictures",
    // "art/pictures/cards/ace.svg" becomes "cards/ace", the same form that key() builds.
    files[path.mid(folder.size() + 1).chopped(4)] = Node::read(path);
  }
  return files;
}

}  // namespace

// Writes nodes as plain SVG: evaluates expressions, `repeat` and `if`, and inserts the pieces.
class Sources::Writer {
 public:
  explicit Writer(const Sources& sources) : sources_(sources) {}

  QString write(const Node& root, Scope scope, double width, double height) {
    // Without a viewBox of its own, the drawing uses one unit for each pixel of the picture.
    const QString box = root.attribute("viewBox").value_or("0 0 {w} {h}");
    result_ = QString(
                  "<svg xmlns='http://www.w3.org/2000/svg' "
                  "xmlns:xlink='http://www.w3.org/1999/xlink' "
                  "width='%1' height='%2' viewBox='%3' preserveAspectRatio='none'>")
                  .arg(width)
                  .arg(height)
                  .arg(filled(box, scope));
    // The palette is written as instance 0, which leaves its ids without a suffix. children()
    // takes the scope by value, so what the palette sets with `let` does not reach the picture.
    children(sources_.piece(kPalette), scope, 0);
    children(root, scope, ++instances_);
    result_ += "</svg>";
    checkReferences();
    return result_;
  }

 private:
  void children(const Node& node, Scope scope, int instance) {
    for (const Node& child : node.children) {
      if (child.tag == "let") {
        // Changes this call's copy of the scope: later siblings and their children see the new
        // names, the parent's level does not. A value can use names set before it in the same
        // loop.
        for (const auto& [name, value] : child.attributes) scope[name] = filled(value, scope);
      } else if (child.tag.isEmpty()) {
        result_ += filled(child.text, scope).toHtmlEscaped();
      } else {
        repeated(child, scope, instance);
      }
    }
  }

  void repeated(const Node& node, Scope scope, int instance) {
    const auto repeat = node.attribute("repeat");
    const QString counter = node.attribute("counter").value_or("i");
    // The count is cut to a whole number, and 0 or less writes nothing. Without `repeat` the node
    // is written once and the counter is left alone, so an outer counter of the same name stays
    // visible.
    const int times = repeat ? static_cast<int>(number(*repeat, scope)) : 1;
    for (int i = 0; i < times; ++i) {
      if (repeat) scope[counter] = QString::number(i);
      // Tested in each round, after the counter is set, so the test can select rounds: repeat="3"
      // with if="{i}" skips round 0 and writes rounds 1 and 2.
      if (const auto test = node.attribute("if")) {
        const QString value = filled(*test, scope);
        if (value.isEmpty() || value == "0") continue;
      }
      if (node.tag == "piece")
        piece(node, scope, instance);
      else
        element(node, scope, instance);
    }
  }

  void element(const Node& node, const Scope& scope, int instance) {
    result_ += '<' + node.tag;
    for (const auto& [name, value] : node.attributes) attribute(name, value, scope, instance);
    result_ += '>';
    children(node, scope, instance);
    result_ += "</" + node.tag + '>';
  }

  void attribute(const QString& name, const QString& value, const Scope& scope, int instance) {
    static const QSet<QString> ours = {"repeat", "counter", "if"};
    // The output must be plain SVG, so the attributes that steer the Writer are dropped.
    // Namespaces are declared once, on the root that write() opens.
    if (ours.contains(name) || name.startsWith("xmlns")) return;
    result_ +=
        ' ' + name + "=\"" + local(name, filled(value, scope), instance).toHtmlEscaped() + '"';
  }

  // Ids get a suffix for each use of a piece, so that they stay private. Those of the palette are
  // shared.
  QString local(const QString& name, const QString& value, int instance) {
    // In instance 2 the id "glow" becomes "glow.2"; in the palette, instance 0, it stays "glow".
    const QString ending = instance == 0 ? QString() : "." + QString::number(instance);
    if (name == "id") {
      ids_ += value + ending;
      return value + ending;
    }
    static const QRegularExpression reference("^(?:url\\()?#([^)]+)\\)?$");
    const QRegularExpressionMatch match = reference.match(value);
    // A colour such as fill="#fff" fits the pattern too, so a bare "#..." counts as a reference
    // only in the two link attributes.
    if (!match.hasMatch() || (name != "href" && name != "xlink:href" && !value.startsWith("url"))) {
      return value;
    }
    const QString id = match.captured(1);
    // A name known to the palette refers to the palette, whichever piece uses it. Otherwise
    // "url(#glow)" in instance 3 turns into "url(#glow.3)".
    const QString whole = sources_.palette_.contains(id) ? id : id + ending;
    // Only noted here, because the element with this id may be written later.
    references_ += whole;
    return QString(value).replace('#' + id, '#' + whole);
  }

  void piece(const Node& node, const Scope& scope, int instance) {
    const QString name = filled(node.attribute("name").value_or(QString()), scope);
    const Node& root = sources_.piece(name);
    // Starts empty: a piece sees what its user hands over and its own defaults, not the names
    // around the place of use.
    Scope inner;
    // These apply to the piece as a whole and go on the group around it. They are written with the
    // instance of the user, so a mask or filter named there is looked up among the user's ids.
    static const QSet<QString> ofGroup = {"opacity", "filter", "mask", "clip-path", "style"};
    result_ += "<g transform=\"" + placing(node, scope) + '"';
    for (const auto& [key, value] : node.attributes) {
      if (ofGroup.contains(key))
        attribute(key, value, scope, instance);
      else
        inner[key] = filled(value, scope);
    }
    addDefaults(root, scope, inner);
    result_ += '>';
    // A new number for each use keeps the ids of two copies of the same piece apart.
    children(root, inner, ++instances_);
    result_ += "</g>";
  }

  // Values that are not given come from the attributes of the piece's root. These may use the given
  // values, and the names that are known where the piece is used.
  static void addDefaults(const Node& root, Scope scope, Scope& inner) {
    // Given values replace names of the same spelling from the place of use, so the defaults below
    // see the given ones.
    scope.insert(inner);
    for (const auto& [key, value] : root.attributes) {
      if (inner.contains(key) || key.startsWith("xmlns")) continue;
      // Stored in both, so that later defaults can build on this one. A root with size="40" and
      // edge="{size}", used with size="60", gets an edge of 60.
      inner[key] = scope[key] = filled(value, scope);
    }
  }

  static QString placing(const Node& node, const Scope& scope) {
    const auto value = [&](const QString& name, const QString& otherwise) {
      return filled(node.attribute(name).value_or(otherwise), scope);
    };
    // SVG applies such a list from right to left: first the piece's own transform, then scale,
    // rotation and shift. Thus x and y are neither scaled nor rotated.
    return QString("translate(%1 %2) rotate(%3) scale(%4) %5")
        .arg(value("x", "0"), value("y", "0"), value("rotate", "0"), value("scale", "1"),
             value("transform", QString()));
  }

  void checkReferences() const {
    // Works on a copy, as subtract() changes the set it is called on. Runs after the whole
    // document is written, when the ids of palette, picture and pieces are all known.
    const QSet<QString> unknown = QSet<QString>(references_).subtract(ids_);
    if (unknown.isEmpty()) return;
    throw std::runtime_error("No such id: " + unknown.begin()->toStdString());
  }

  const Sources& sources_;
  QString result_;
  // The last number given out; 0 is kept for the palette.
  int instances_ = 0;
  QSet<QString> ids_;
  QSet<QString> references_;
};

Sources::Sources(const QString& folder)
    : pieces_(readFolder(folder + "/pieces")), pictures_(readFolder(folder + "/pictures")) {
  QDirIterator lists(folder + "/pictures", {"*.xml"}, QDir::Files);
  while (lists.hasNext()) {
    const QString path = lists.next();
    const QString atlas = lists.fileInfo().completeBaseName();
    const Node list = Node::read(path);
    if (const auto density = list.attribute("density")) densities_[atlas] = density->toDouble();
    for (const Node& picture : list.children) {
      // An entry of the list replaces a drawing file with the same atlas and name.
      pictures_[atlas + '/' + picture.attribute("name").value_or(QString())] = picture;
    }
  }
  // Needs pieces_ to be filled. A folder without a palette piece fails here, with the exception
  // from piece().
  collectIds(piece(kPalette), palette_);
}

const Node& Sources::piece(const QString& name) const {
  const auto found = pieces_.find(name);
  if (found == pieces_.end()) throw std::runtime_error("No such piece: " + name.toStdString());
  return *found;
}

Sources::Found Sources::find(const Picture& picture) const {
  const QString name = key(picture);
  // An exact name goes before any pattern. The pointer stays valid because nothing changes
  // pictures_ after the constructor.
  if (const auto found = pictures_.find(name); found != pictures_.end()) return {&*found, {}};
  for (auto each = pictures_.begin(); each != pictures_.end(); ++each) {
    const QString start = each.key().chopped(1);
    // The key "cards/back*" fits "cards/back7" and leaves "7" as the rest, which the drawing can
    // use as {rest}.
    if (each.key().endsWith('*') && name.startsWith(start)) return {&*each, name.mid(start.size())};
  }
  return {};
}

QByteArray Sources::svg(const Picture& picture, int frame) const {
  const Found found = find(picture);
  const Scope scope = {{"w", QString::number(picture.width)},
                       {"h", QString::number(picture.height)},
                       {"frame", QString::number(frame)},
                       {"frames", QString::number(picture.frames.size())},
                       {"rest", found.rest},
                       {"title", picture.name}};
  const Node& root = found.root ? *found.root : piece("not-drawn");
  try {
    return Writer(*this).write(root, scope, picture.width, picture.height).toUtf8();
  } catch (const std::runtime_error& error) {
    // Puts the picture before the message, as in "cards/ace: No such id: glow.1", since the Writer
    // does not know which picture it writes.
    throw std::runtime_error(key(picture).toStdString() + ": " + error.what());
  }
}

}  // namespace art
