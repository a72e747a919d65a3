/*
 * Maps the game's font names to families and weights, and builds ready fonts from them. add() and
 * addSystem() fill the table; face() reads it for embedded text only and otherwise asks the system
 * for the name directly. Finished fonts are kept for reuse, and registering a name discards them,
 * because every embedded font lists the other registered families as fallbacks.
 */
#include "platform/Fonts.h"

#include <QFile>
#include <QFontDatabase>
#include <QSet>
#include <cmath>

#include "platform/Clock.h"
#include "platform/FontFaces.h"
#include "platform/PerRun.h"

namespace platform::fonts {

namespace {

const QString kRegular = QStringLiteral("_KozGoPro_Regular");
const QString kHeavy = QStringLiteral("_KozGoPro_Heavy");

struct Face {
  QString family;
  int weight;
};

// Owns the registrations in `files` and ends them with itself. A copy would remove the same ones
// twice, hence no copying.
struct Faces {
  Faces() = default;
  ~Faces() {
    for (const int file : std::as_const(files)) QFontDatabase::removeApplicationFont(file);
  }
  Faces(const Faces&) = delete;
  Faces& operator=(const Faces&) = delete;

  QHash<QString, Face> byName;
  QList<int> files;
  // Names already reported as missing, so that each is logged once and not at every layout.
  QSet<QString> missed;
  // Made once: looking a family up costs far more than laying a line out.
  QHash<QString, QFont> made;
};

Faces& faces() {
  static PerRun<Faces> table;
  return *table;
}

// The face's family, then all others for characters that it lacks, those of similar weight first.
QStringList familiesFor(const Face& face) {
  QList<Face> others = faces().byName.values();
  // The family name breaks ties, because the hash returns its values in no fixed order. The face
  // itself is among them, too; removeDuplicates() keeps just its first place.
  std::sort(others.begin(), others.end(), [&](const Face& one, const Face& two) {
    return std::pair(std::abs(one.weight - face.weight), one.family) <
           std::pair(std::abs(two.weight - face.weight), two.family);
  });
  QStringList families{face.family};
  for (const Face& other : others) families += other.family;
  families.removeDuplicates();
  return families;
}

}  // namespace

bool add(const QString& name, const QByteArray& file, int face, int weight) {
  const int id = QFontDatabase::addApplicationFontFromData(file);
  if (id < 0) return false;
  // Noted before the face number is checked, so that the file is released at the end even if that
  // check fails.
  faces().files += id;
  const QStringList families = QFontDatabase::applicationFontFamilies(id);
  if (face < 0 || face >= families.size()) return false;
  faces().byName[name] = {families[face], weight};
  faces().made.clear();
  return true;
}

bool addSystem(const QString& name, const QString& family, int weight) {
  // The name is registered even if the system lacks the family; only the return value tells.
  faces().byName[name] = {family, weight};
  faces().made.clear();
  return QFontDatabase::hasFamily(family);
}

void addBuiltIn(const QString& folder) {
  for (const auto& [name, weight] : {std::pair(kRegular, 400), std::pair(kHeavy, 700)}) {
    QFile file(folder + '/' + name + ".ttf");
    const bool isRead = file.open(QIODevice::ReadOnly) && add(name, file.readAll(), 0, weight);
    // A run may use resources without fonts.
    if (!isRead) addSystem(name, "Roboto Condensed", weight);
  }
}

QStringList list() { return faces().byName.keys(); }

void report() {
  for (const QString& name : list()) {
    trace(u'[' + name + "] " + (faces().byName[name].weight >= QFont::Bold ? "bold" : "regular"));
  }
}

std::optional<QFont> face(const QString& name, double size, bool embedded, bool bold) {
  const int pixels = std::clamp(static_cast<int>(std::lround(size)), 1, 1000);
  // Built from the rounded size, so 11.6 and 12.4 share the entry for 12 pixels.
  const QString key =
      name + u'|' + QString::number(pixels) + (embedded ? u'e' : u's') + (bold ? u'b' : u'n');
  const auto made = faces().made.constFind(key);
  if (made != faces().made.constEnd()) return *made;

  QFont font;
  if (embedded) {
    const QString wanted = name.isEmpty() ? kRegular : name;
    const auto face = faces().byName.constFind(wanted);
    if (face == faces().byName.constEnd()) {
      if (!faces().missed.contains(wanted)) trace("No embedded font is named " + wanted);
      faces().missed.insert(wanted);
      // The failure is not cached, so a font registered later under this name is found.
      return std::nullopt;
    }
    font.setFamilies(familiesFor(*face));
    // Bold raises a weight of 400 to 700 but leaves a heavier face as it is.
    font.setWeight(
        static_cast<QFont::Weight>(bold ? std::max<int>(face->weight, QFont::Bold) : face->weight));
  } else {
    // Names with a leading underscore are not looked up as system families.
    font = QFont(name.isEmpty() || name.startsWith(u'_') ? "sans-serif" : name);
    font.setBold(bold);
  }
  font.setPixelSize(pixels);
  // Hinted glyphs have whole widths, so the proportions of a text would change with its size.
  font.setHintingPreference(QFont::PreferNoHinting);
  faces().made.insert(key, font);
  return font;
}

}  // namespace platform::fonts
