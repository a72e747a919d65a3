#include "Sheet.h"

#include <QXmlStreamWriter>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <numeric>

namespace art {

namespace {

constexpr int kGap = 1;
// The game takes pictures at twice their factor, so a picture drawn at its own size halves it. The
// tiny rest keeps a size that comes out whole from being cut by a pixel.
constexpr double kHalf = 0.5 + 1e-9;

struct Plan {
  QList<QPoint> places;
  QSize size;
};

// Rows of falling height; a row also takes smaller pictures on top of each other in its last
// column.
Plan inRows(const QList<NamedImage>& pictures, int width) {
  QList<qsizetype> order(pictures.size());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [&](qsizetype a, qsizetype b) {
    const QSize one = pictures[a].image.size();
    const QSize other = pictures[b].image.size();
    return std::pair(one.height(), one.width()) > std::pair(other.height(), other.width());
  });
  Plan plan{QList<QPoint>(pictures.size()), {}};
  QPoint at;    // next free place in the column
  int top = 0;  // of the row
  int bottom = 0;
  int columnEnd = 0;
  for (const qsizetype i : order) {
    const QSize size = pictures[i].image.size();
    const bool fitsBelow =
        at.y() > top && at.y() + size.height() <= bottom && at.x() + size.width() <= columnEnd;
    if (!fitsBelow) {
      at = {columnEnd + (columnEnd > 0 ? kGap : 0), top};
      if (at.x() + size.width() > width || bottom == top) {
        top = bottom + (bottom > 0 ? kGap : 0);
        at = {0, top};
        bottom = top + size.height();
      }
      columnEnd = at.x() + size.width();
    }
    plan.places[i] = at;
    plan.size = plan.size.expandedTo({at.x() + size.width(), bottom});
    at.ry() += size.height() + kGap;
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
  for (double factor = 0.7; factor < 1.8; factor += 0.05) {
    const Plan plan = inRows(pictures, std::max(widest, static_cast<int>(side * factor)));
    const auto pixels = [](const QSize& size) { return qint64{size.width()} * size.height(); };
    if (best.size.isEmpty() || pixels(plan.size) < pixels(best.size)) best = plan;
  }
  return best;
}

void put(const QImage& picture, QImage& sheet, const QPoint& at) {
  for (int row = 0; row < picture.height(); ++row) {
    std::memcpy(sheet.scanLine(at.y() + row) + qsizetype{at.x()} * 4, picture.constScanLine(row),
                static_cast<std::size_t>(picture.width()) * 4);
  }
}

}  // namespace

Sheet packed(const QList<NamedImage>& pictures, double density) {
  const Plan plan = smallest(pictures);
  Sheet sheet{QImage(plan.size, QImage::Format_ARGB32_Premultiplied), {}};
  sheet.image.fill(Qt::transparent);
  QXmlStreamWriter xml(&sheet.descriptor);
  xml.setAutoFormatting(true);
  xml.writeStartDocument();
  xml.writeStartElement("TextureAtlas");
  xml.writeAttribute("scale", QString::number(kHalf / density, 'g', 12));
  for (qsizetype i = 0; i < pictures.size(); ++i) {
    const QImage& image = pictures[i].image;
    put(image, sheet.image, plan.places[i]);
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
