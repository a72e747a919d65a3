/*
 * Draws chosen catalogue pictures onto one labelled PNG. showPictures takes its options out of the
 * arguments first, then the output path, and treats what remains as prefixes of "atlas/name". The
 * images and their labels go in step to inRows, which lays them out.
 */
#include "ContactSheet.h"

#include <QPainter>
#include <cmath>

#include "Drawing.h"

namespace art {

namespace {

constexpr int kWidth = 1600;
constexpr int kGap = 10;
constexpr int kLabel = 14;

// The value is removed before the option, while `at` still points to the option. An option without
// a value stays in the list.
QString taken(QStringList& arguments, const QString& option, const QString& otherwise) {
  const qsizetype at = arguments.indexOf(option);
  if (at < 0 || at + 1 >= arguments.size()) return otherwise;
  const QString value = arguments.takeAt(at + 1);
  arguments.removeAt(at);
  return value;
}

// Drawn as SVG, since Qt draws texts only in a program with a QGuiApplication.
QImage label(const QString& text) {
  const QString svg = QString(
      "<svg xmlns='http://www.w3.org/2000/svg' width='%1' height='%2'>"
      "<text y='11' font-family='Noto Sans' font-size='10' fill='white' "
      "stroke='black' stroke-width='2' paint-order='stroke'>%3</text></svg>");
  return drawn(svg.arg(text.size() * 7).arg(kLabel).arg(text.toHtmlEscaped()).toUtf8(), 1);
}

QImage inRows(const QList<QImage>& images, const QStringList& names, const QColor& ground) {
  QList<QPoint> places;
  QPoint at(kGap, kGap);
  int rowHeight = 0;
  for (const QImage& image : images) {
    // The first picture of a row never wraps, so one that is wider than the sheet still gets a
    // place.
    if (at.x() > kGap && at.x() + image.width() + kGap > kWidth) {
      at = {kGap, at.y() + rowHeight + kLabel + kGap};
      rowHeight = 0;
    }
    places += at;
    at.rx() += image.width() + kGap;
    rowHeight = std::max(rowHeight, image.height());
  }
  QImage sheet(kWidth, at.y() + rowHeight + kLabel + kGap, QImage::Format_ARGB32_Premultiplied);
  sheet.fill(ground);
  QPainter painter(&sheet);
  for (qsizetype i = 0; i < images.size(); ++i) {
    painter.drawImage(places[i], images[i]);
    // Cuts a long label off before the next picture: under one 50 pixels wide it gets 58, and the
    // next begins at 60.
    const QRect space(0, 0, std::max(images[i].width(), 30) + kGap - 2, kLabel);
    painter.drawImage(places[i] + QPoint(0, images[i].height()), label(names[i]), space);
  }
  return sheet;
}

}  // namespace

void showPictures(const Sources& sources, const QList<Picture>& pictures, QStringList arguments) {
  const double density = taken(arguments, "--density", "1").toDouble();
  const QColor ground(taken(arguments, "--on", "#2b5c48"));
  const QString file = arguments.isEmpty() ? QString() : arguments.takeFirst();
  QList<QImage> images;
  QStringList names;
  for (const Picture& picture : pictures) {
    const QString name = picture.atlas + '/' + picture.name;
    const auto begins = [&](const QString& start) { return name.startsWith(start); };
    // Without prefixes nothing is shown, as none_of is true for an empty list.
    if (std::none_of(arguments.begin(), arguments.end(), begins)) continue;
    // Some 25 frames are enough for a long animation.
    const int step = std::max(1, static_cast<int>(picture.frames.size()) / 25);
    // With 100 frames the step is 4, which shows 25 of them; with 49 it is 1, which shows all.
    for (int i = 0; i < picture.frames.size(); i += step) {
      images += drawn(sources.svg(picture, i + 1), density);
      names += picture.frames[i].section('/', -1);
    }
  }
  writeFile(file, png(inRows(images, names, ground)));
}

}  // namespace art
