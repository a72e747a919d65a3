#include "Fit.h"

#include <QImage>
#include <QTextBoundaryFinder>

#include "platform/Bitmap.h"
#include "platform/Shape.h"
#include "platform/TextField.h"

namespace driver {

using platform::Bitmap;
using platform::Container;
using platform::DisplayObject;
using platform::Shape;
using platform::TextField;
using platform::TextLine;

namespace {

// The pixels by which the soft edge of a letter may stick out.
constexpr double kEdge = 2;
// A line in a picture: its greatest thickness, and the least difference in brightness to both
// sides.
constexpr int kLine = 3;
constexpr int kLineShows = 30;  // of 255

struct Text {
  QString words;
  QRectF letters;  // on the stage
  bool isTurned = false;
  QStringList faults = {};
};

// The bounding box on the stage of an area that may be rotated.
QRectF onStage(const DisplayObject& object, const QRectF& area) {
  double left = std::numeric_limits<double>::max();
  double top = left;
  double right = -left;
  double bottom = -left;
  for (const QPointF& corner :
       {area.topLeft(), area.topRight(), area.bottomLeft(), area.bottomRight()}) {
    const QPointF point = object.toStage(corner);
    left = std::min(left, point.x());
    right = std::max(right, point.x());
    top = std::min(top, point.y());
    bottom = std::max(bottom, point.y());
  }
  return {QPointF(left, top), QPointF(right, bottom)};
}

bool holds(const QRectF& place, const QRectF& letters) {
  return place.adjusted(-kEdge, -kEdge, kEdge, kEdge).contains(letters);
}

bool breaksWord(const QList<TextLine>& lines) {
  QString text;
  for (const TextLine& line : lines) text += line.text;
  QTextBoundaryFinder breaks(QTextBoundaryFinder::Line, text);
  qsizetype start = 0;
  return std::ranges::any_of(lines, [&](const TextLine& line) {
    const qsizetype from = std::exchange(start, start + line.text.size());
    breaks.setPosition(from);
    return from > 0 && !text[from - 1].isSpace() && !breaks.isAtBoundary();
  });
}

Text read(const TextField& field) {
  const QList<TextLine> lines = field.lines();
  QRectF letters;
  for (const TextLine& line : lines) letters |= line.letters;
  const QSizeF box = field.getBounds().size();
  // A scrolled field shows no more than its box.
  if (field.scrollV() > 1) letters &= QRectF({0, 0}, box);
  const QPointF along = field.toStage({1, 0}) - field.toStage({0, 0});
  Text text{field.text(), onStage(field, letters), std::abs(along.y()) > 1e-6 || along.x() < 0};
  if (letters.width() > box.width() + kEdge) text.faults += "wider than its field";
  if (letters.height() > box.height() + kEdge) text.faults += "higher than its field";
  if (breaksWord(lines)) text.faults += "broken inside a word";
  return text;
}

// Reads a text that was turned into a picture. Only its own size is known.
std::optional<Text> readPicture(const DisplayObject& object) {
  const auto* label = dynamic_cast<const Container*>(&object);
  if (!label || object.caption().isEmpty() || label->childCount() == 0) return {};
  const auto picture = platform::as<Bitmap>(label->childAt(0));
  if (!picture || !picture->pixels()) return {};
  return Text{object.caption(), onStage(*picture, picture->pixels()->visibleBox())};
}

std::optional<Text> textOn(const DisplayObject& object) {
  const auto* field = dynamic_cast<const TextField*>(&object);
  const std::optional<Text> text = field ? read(*field) : readPicture(object);
  return text && !text->words.trimmed().isEmpty() ? text : std::nullopt;
}

// The area of the picture or drawing that is visible at a point; empty if there is none.
QRectF plateAt(const DisplayObject& object, const QPointF& point) {
  const QPointF own = object.fromStage(point);
  QRectF area;
  if (const auto* bitmap = dynamic_cast<const Bitmap*>(&object); bitmap && bitmap->pixels()) {
    const platform::Pixels& pixels = *bitmap->pixels();
    const QPoint at(static_cast<int>(own.x()), static_cast<int>(own.y()));
    const bool shows = QRect(0, 0, pixels.width(), pixels.height()).contains(at) &&
                       pixels.pixel(at.x(), at.y()) >> 24 > 127;
    if (shows) area = pixels.visibleBox();
  } else if (const auto* shape = dynamic_cast<const Shape*>(&object)) {
    area = shape->graphics().bounds();
  } else if (const auto* container = dynamic_cast<const Container*>(&object)) {
    area = container->graphics().bounds();
  }
  return area.contains(own) ? onStage(object, area) : QRectF();
}

// Draws the pictures and drawings that lie below an area, in shades of grey.
QImage groundOf(const QRect& area, const QList<Screen::Found>& below) {
  const auto ground = platform::make<platform::Pixels>(area.width(), area.height(), false, 0);
  for (const Screen::Found& object : below) {
    const bool isDrawn = platform::as<Bitmap>(object) || platform::as<Shape>(object);
    if (!isDrawn || !object->getBounds(object->stage()).intersects(area)) continue;
    const QPointF origin = object->toStage({0, 0});
    ground->draw(*object, {.scaleX = object->toStage({1, 0}).x() - origin.x(),
                           .scaleY = object->toStage({0, 1}).y() - origin.y(),
                           .x = origin.x() - area.x(),
                           .y = origin.y() - area.y()});
  }
  return ground->image().convertToFormat(QImage::Format_Grayscale8);
}

// Whether a line runs behind the letters, over all or most of their width.
bool standsOnLine(const QRectF& letters, const QList<Screen::Found>& below) {
  const QRect inside = letters.adjusted(0, kEdge, 0, -kEdge).toRect();
  const QImage ground = groundOf(inside.adjusted(0, -kLine, 0, kLine), below);
  for (int y = kLine; y < ground.height() - kLine; ++y) {
    const uchar* const above = ground.constScanLine(y - kLine);
    const uchar* const row = ground.constScanLine(y);
    const uchar* const under = ground.constScanLine(y + kLine);
    int lighter = 0;
    int darker = 0;
    for (int x = 0; x < ground.width(); ++x) {
      lighter += row[x] > std::max(above[x], under[x]) + kLineShows;
      darker += row[x] < std::min(above[x], under[x]) - kLineShows;
    }
    if (std::max(lighter, darker) > ground.width() * 0.8) return true;
  }
  return false;
}

// Checks what the text stands on: another text, a plate that is too small, or a line.
void checkGround(Text& text, const QList<Screen::Found>& below,
                 const QHash<qsizetype, Text>& texts) {
  for (qsizetype at = below.size() - 1; at >= 0; --at) {
    if (const auto other = texts.constFind(at); other != texts.end()) {
      // The bounding boxes of rotated texts are too large to tell.
      const bool isUpright = !text.isTurned && !other->isTurned;
      if (isUpright &&
          other->letters.adjusted(kEdge, kEdge, -kEdge, -kEdge).intersects(text.letters)) {
        text.faults += "over \"" + other->words.simplified() + '"';
      }
      continue;
    }
    const QRectF plate = plateAt(*below[at], text.letters.center());
    if (plate.isEmpty()) continue;
    if (!holds(plate, text.letters)) text.faults += "off its plate";
    if (!text.isTurned && standsOnLine(text.letters, below.mid(at))) text.faults += "on a line";
    return;
  }
}

void checkWindows(Text& text, const DisplayObject& object) {
  for (const DisplayObject* at = &object; at; at = at->parent()) {
    if (at->mask() && !holds(at->mask()->getBounds(object.stage()), text.letters)) {
      text.faults += "cut off";
      return;
    }
  }
}

}  // namespace

QStringList misfits(const Screen& screen) {
  const QList<Screen::Found> objects = screen.all();
  QHash<qsizetype, Text> texts;
  QStringList faults;
  for (qsizetype at = 0; at < objects.size(); ++at) {
    std::optional<Text> text = textOn(*objects[at]);
    if (!text) continue;
    if (!holds(screen.stageArea(), text->letters)) text->faults += "off the screen";
    checkWindows(*text, *objects[at]);
    checkGround(*text, objects.first(at), texts);
    const QRect place = text->letters.toAlignedRect();
    if (!text->faults.isEmpty()) {
      faults += QString("\"%1\" at %2 %3, %4 x %5: %6")
                    .arg(text->words.simplified())
                    .arg(place.x())
                    .arg(place.y())
                    .arg(place.width())
                    .arg(place.height())
                    .arg(text->faults.join(", "));
    }
    texts.insert(at, *text);
  }
  return faults;
}

}  // namespace driver
