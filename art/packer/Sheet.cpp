/*
 * Arranges images on one sheet and describes it as data and XML. packed() gets a Plan from
 * smallest(), which tries inRows() at several widths and keeps the result with the fewest pixels.
 * inRows() hands the images to Rows from the tallest down, but stores the places under the
 * original indices, so that packed() can write everything in the order given.
 */
#include "Sheet.h"

#include <QDataStream>
#include <QXmlStreamWriter>
#include <algorithm>
#include <cmath>
#include <numeric>

#include "Drawing.h"

namespace art {

namespace {

constexpr int kGap = 1;
// The game doubles the `scale` that an atlas states, so the file gets half of it. The tiny surplus
// keeps whole sizes from being rounded down by a pixel.
constexpr double kHalf = 0.5 + 1e-9;

struct Plan {
  QList<QPoint> places;
  QSize size;
};

// Places pictures in rows, the tallest first. If a picture leaves room below it in its row, smaller
// ones go there.
class Rows {
 public:
  explicit Rows(int width) : width_(width) {}

  QPoint place(const QSize& size) {
    // next_ lies below the last picture of the column. In a row from 1 to 101, a picture 40 high
    // moves it to 42; a second one ends at 82 and fits, a third would end at 123 and does not.
    const bool fitsBelow = next_.y() > top_ && next_.y() + size.height() <= bottom_ &&
                           next_.x() + size.width() <= columnEnd_;
    if (!fitsBelow) beginColumn(size);
    const QPoint at = next_;
    next_.ry() += size.height() + kGap;
    return at;
  }

 private:
  void beginColumn(const QSize& size) {
    next_ = {columnEnd_ + kGap, top_};
    // The first test holds before the first picture. Each row gets the height of the picture that
    // begins it, so later ones must not be taller.
    if (bottom_ == top_ || next_.x() + size.width() > width_) {
      top_ = bottom_ + kGap;
      bottom_ = top_ + size.height();
      next_ = {kGap, top_};
    }
    columnEnd_ = next_.x() + size.width();
  }

  int width_;
  QPoint next_;
  int top_ = 0;
  int bottom_ = 0;
  int columnEnd_ = 0;
};

// The pictures' indices, with the tallest picture first.
QList<qsizetype> byHeight(const QList<NamedImage>& pictures) {
  QList<qsizetype> order(pictures.size());
  std::iota(order.begin(), order.end(), 0);
  // Stable, so images of equal size keep their order.
  std::stable_sort(order.begin(), order.end(), [&](qsizetype a, qsizetype b) {
    const QSize one = pictures[a].image.size();
    const QSize other = pictures[b].image.size();
    return std::pair(one.height(), one.width()) > std::pair(other.height(), other.width());
  });
  return order;
}

Plan inRows(const QList<NamedImage>& pictures, int width) {
  Plan plan{QList<QPoint>(pictures.size()), {}};
  Rows rows(width);
  for (const qsizetype i : byHeight(pictures)) {
    const QSize size = pictures[i].image.size();
    const QPoint at = rows.place(size);
    plan.places[i] = at;
    // Counts the space really used, which can be narrower than `width`.
    plan.size = plan.size.expandedTo({at.x() + size.width(), at.y() + size.height()});
  }
  return plan;
}

Plan smallest(const QList<NamedImage>& pictures) {
  double area = 0;
  int widest = 1;
  for (const NamedImage& each : pictures) {
    area += static_cast<double>(each.image.width()) * each.image.height();
    widest = std::max(widest, each.image.width());
  }
  Plan best;
  const double side = std::sqrt(area);
  // The widths start at 0.7 times the side of a square with the same area and stay below about 1.8
  // times: for 10000 pixels, from 70 to under 180. None is less than the widest image and its gap,
  // as Rows does not check the first picture of a row.
  for (double factor = 0.7; factor < 1.8; factor += 0.05) {
    const Plan plan = inRows(pictures, std::max(widest + kGap, static_cast<int>(side * factor)));
    const auto pixels = [](const QSize& size) { return qint64{size.width()} * size.height(); };
    if (best.size.isEmpty() || pixels(plan.size) < pixels(best.size)) best = plan;
  }
  return best;
}

}  // namespace

Sheet packed(const QList<NamedImage>& pictures, double density) {
  const Plan plan = smallest(pictures);
  Sheet sheet;
  QDataStream stream(&sheet.pictures, QIODevice::WriteOnly);
  QXmlStreamWriter xml(&sheet.descriptor);
  xml.setAutoFormatting(true);
  xml.writeStartDocument();
  xml.writeStartElement("TextureAtlas");
  // Twelve digits keep the surplus of kHalf: density 2 gives 0.2500000005, which six digits would
  // cut to 0.25.
  xml.writeAttribute("scale", QString::number(kHalf / density, 'g', 12));
  for (qsizetype i = 0; i < pictures.size(); ++i) {
    const QImage& image = pictures[i].image;
    // A reader has to take these in the same order: the rectangle, then the PNG, once for each
    // image.
    stream << QRect(plan.places[i], image.size()) << png(image);
    xml.writeEmptyElement("SubTexture");
    xml.writeAttribute("name", pictures[i].name);
    xml.writeAttribute("x", QString::number(plan.places[i].x()));
    xml.writeAttribute("y", QString::number(plan.places[i].y()));
    xml.writeAttribute("width", QString::number(image.width()));
    xml.writeAttribute("height", QString::number(image.height()));
  }
  xml.writeEndDocument();
  return sheet;
}

}  // namespace art
