/*
 * Paints glows, shadows and colour matrices into a premultiplied picture, in place. A glow takes
 * the picture's alphas, blurs them with repeated box means, moves them if it stands for a shadow,
 * and turns each into a tint that is blended with the original pixels. filterMargins() derives its
 * room from the same box sizes, pass counts and offset as the painting, so a change to one side
 * must be made on the other, or the blur is cut off at the border.
 */
#include "platform/FilterPainter.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace platform {

namespace {

int passesOf(const Glow& glow) { return std::clamp(glow.quality, 1, 15); }

// The alpha channel of a picture, one byte per pixel.
struct Alphas {
  Alphas(int width, int height, std::uint8_t fill = 0)
      : width(width), height(height), values(static_cast<std::size_t>(width) * height, fill) {}
  std::uint8_t* row(int y) { return values.data() + static_cast<std::ptrdiff_t>(y) * width; }

  int width;
  int height;
  std::vector<std::uint8_t> values;
};

Alphas alphasOf(const QImage& picture, bool inverse) {
  Alphas alphas(picture.width(), picture.height());
  // XOR with 255 gives 255 - alpha, so an inner glow spreads from the transparent pixels.
  const int flip = inverse ? 255 : 0;
  for (int y = 0; y < alphas.height; ++y) {
    const QRgb* line = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
    std::uint8_t* row = alphas.row(y);
    for (int x = 0; x < alphas.width; ++x) {
      row[x] = static_cast<std::uint8_t>((line[x] >> 24) ^ static_cast<QRgb>(flip));
    }
  }
  return alphas;
}

// Rows become columns.
Alphas turned(Alphas& alphas) {
  constexpr int kBlock = 16;  // what stays in the processor's cache
  Alphas result(alphas.height, alphas.width);
  for (int top = 0; top < alphas.height; top += kBlock) {
    const int end = std::min(top + kBlock, alphas.height);
    for (int x = 0; x < alphas.width; ++x) {
      std::uint8_t* row = result.row(x);
      for (int y = top; y < end; ++y) row[y] = alphas.row(y)[x];
    }
  }
  return result;
}

// Every pixel becomes the mean of `size` pixels of its column; `edge` is the value outside. All
// columns are processed together, which the compiler vectorises.
void blurColumns(Alphas& alphas, int size, int passes, std::uint8_t edge) {
  if (size < 2) return;
  const auto width = static_cast<std::size_t>(alphas.width);
  std::vector<std::uint8_t> outside(width, edge);
  // The mean is a 16-bit fixed-point product instead of a division. For size 3 the factor is
  // 21845: a sum of 300 gives 6553500, plus 0x8000 for rounding, shifted to 100.
  const std::uint32_t factor = (1U << 16) / static_cast<std::uint32_t>(size);
  for (int pass = 0; pass < passes; ++pass) {
    // The running sums need the values from before this pass, while `alphas` is overwritten row by
    // row.
    Alphas from = alphas;
    const auto rowAt = [&](int y) {
      return y < 0 || y >= from.height ? outside.data() : from.row(y);
    };
    // An even box has no middle: every second pass leans the other way.
    const int before = size / 2 - (size % 2 == 0 ? pass % 2 : 0);
    std::vector<std::uint16_t> sums(width);
    // The window for row 0. With size 4 it covers rows -2 to 1 in the first pass and -1 to 2 in
    // the second; each later row adds the one below the window and takes off its top one.
    for (int y = -before; y < size - before; ++y) {
      const std::uint8_t* row = rowAt(y);
      for (std::size_t x = 0; x < width; ++x)
        sums[x] = static_cast<std::uint16_t>(sums[x] + row[x]);
    }
    for (int y = 0; y < alphas.height; ++y) {
      std::uint8_t* to = alphas.row(y);
      const std::uint8_t* next = rowAt(y + size - before);
      const std::uint8_t* last = rowAt(y - before);
      for (std::size_t x = 0; x < width; ++x) {
        to[x] = static_cast<std::uint8_t>((sums[x] * factor + 0x8000) >> 16);
        sums[x] = static_cast<std::uint16_t>(sums[x] + next[x] - last[x]);
      }
    }
  }
}

// The limit of 255 also keeps the sums of blurColumns() within 16 bits: 255 pixels of 255 make
// 65025.
int boxOf(double blur) { return static_cast<int>(std::lround(std::clamp(blur, 1.0, 255.0))); }

void blur(Alphas& alphas, const Glow& glow, std::uint8_t edge) {
  const int passes = passesOf(glow);
  blurColumns(alphas, boxOf(glow.blurY), passes, edge);
  // A box of one pixel changes nothing, so both turns can be saved.
  if (boxOf(glow.blurX) < 2) return;
  Alphas onItsSide = turned(alphas);
  blurColumns(onItsSide, boxOf(glow.blurX), passes, edge);
  alphas = turned(onItsSide);
}

// Pixels moved past the border are lost, and the uncovered ones get `edge`. For an offset of (3,
// -2) in a 10 by 8 picture, rows 0 to 5 take 7 pixels each from two rows further down and put them
// at column 3. An offset as large as the picture leaves nothing but `edge`.
void move(Alphas& alphas, const QPoint& offset, std::uint8_t edge) {
  Alphas moved(alphas.width, alphas.height, edge);
  const int width = alphas.width - std::abs(offset.x());
  for (int y = std::max(offset.y(), 0); width > 0 && y < std::min(offset.y(), 0) + alphas.height;
       ++y) {
    const std::uint8_t* from = alphas.row(y - offset.y()) + std::max(-offset.x(), 0);
    std::copy_n(from, width, moved.row(y) + std::max(offset.x(), 0));
  }
  alphas = std::move(moved);
}

// Multiplies all four channels by `alpha` / 255 at once, rounded.
QRgb scaled(QRgb colour, QRgb alpha) {
  // Two channels share one number, each with 8 spare bits above it for its product. Adding the
  // product's own high byte and 0x80 before the shift replaces a division by 255: 255 * 128 =
  // 32640, plus 127 and 128, gives 128.
  const auto half = [&](QRgb channels) {
    const QRgb product = channels * alpha;
    return (product + ((product >> 8) & 0xff00ff) + 0x800080) >> 8 & 0xff00ff;
  };
  return half(colour & 0xff00ff) | half(colour >> 8 & 0xff00ff) << 8;
}

// The glow's colour for every alpha, computed once for all pixels.
std::array<QRgb, 256> tintsOf(const Glow& glow) {
  std::array<QRgb, 256> tints;
  const QRgb colour = glow.colour | 0xff000000;
  for (std::size_t i = 0; i < tints.size(); ++i) {
    // Strength is capped before alpha is applied, so a strong glow levels off at its alpha: with
    // strength 2 and alpha 0.5, an input of 200 becomes 255 and then 127.
    const double strength = std::clamp(static_cast<double>(i) * glow.strength, 0.0, 255.0);
    tints[i] = scaled(colour, static_cast<QRgb>(strength * std::clamp(glow.alpha, 0.0, 1.0)));
  }
  return tints;
}

// Paints shadows, too: a shadow is a glow that was moved.
void applyGlow(QImage& picture, const Glow& glow, const QPoint& offset) {
  // Outside the picture everything counts as transparent, which is 255 in the inverted alphas of
  // an inner glow.
  const std::uint8_t edge = glow.inner ? 255 : 0;
  Alphas alphas = alphasOf(picture, glow.inner);
  blur(alphas, glow, edge);
  if (!offset.isNull()) move(alphas, offset, edge);
  const std::array<QRgb, 256> tints = tintsOf(glow);
  for (int y = 0; y < alphas.height; ++y) {
    QRgb* line = reinterpret_cast<QRgb*>(picture.scanLine(y));
    const std::uint8_t* row = alphas.row(y);
    for (int x = 0; x < alphas.width; ++x) {
      const QRgb tint = tints[row[x]];
      // Read from the picture even for a knockout, since the object's shape still limits where the
      // glow appears.
      const QRgb own = line[x] >> 24;
      const QRgb kept = glow.knockout ? 0 : line[x];
      if (glow.inner) {
        // The tint lies over the object and is scaled by its alpha, so it never leaves the shape.
        line[x] = scaled(tint, own) + scaled(kept, 255 - (tint >> 24));
      } else {
        // The tint lies behind: an opaque pixel gets none of it, an empty one all. Premultiplied
        // channels cannot exceed 255 here, so none carries into its neighbour.
        line[x] = kept + scaled(tint, 255 - own);
      }
    }
  }
}

void applyMatrix(QImage& picture, const ColourMatrix& matrix) {
  using Channels = std::array<float, 4>;
  // By columns, so that one step works on all four channels.
  std::array<Channels, 5> columns;
  // Number 7, for example, goes to column 2, row 1: the share of blue in the new green.
  for (std::size_t i = 0; i < 20; ++i) {
    columns[i % 5][i / 5] = static_cast<float>(matrix.numbers[i]);
  }
  // Without a positive alpha offset an empty pixel stays empty whatever the factors are, so it can
  // be skipped.
  const bool fills = columns[4][3] > 0;
  for (int y = 0; y < picture.height(); ++y) {
    QRgb* line = reinterpret_cast<QRgb*>(picture.scanLine(y));
    for (int x = 0; x < picture.width(); ++x) {
      if (line[x] == 0 && !fills) continue;
      // The factors apply to plain colours; premultiplied ones would darken with their alpha.
      const QRgb colour = qUnpremultiply(line[x]);
      const Channels from = {float(qRed(colour)), float(qGreen(colour)), float(qBlue(colour)),
                             float(qAlpha(colour))};
      Channels to = columns[4];
      for (std::size_t i = 0; i < 4; ++i) {
        for (std::size_t channel = 0; channel < 4; ++channel) {
          to[channel] += columns[i][channel] * from[i];
        }
      }
      std::array<int, 4> held;
      for (std::size_t i = 0; i < 4; ++i) held[i] = static_cast<int>(std::clamp(to[i], 0.F, 255.F));
      line[x] = qPremultiply(qRgba(held[0], held[1], held[2], held[3]));
    }
  }
}

// Rounded to whole pixels, with y pointing down: distance 4 at 45 degrees gives (3, 3).
QPoint shift(const Shadow& shadow) {
  const double radians = shadow.angle * 0.017453292519943295;
  return QPoint(static_cast<int>(std::lround(std::cos(radians) * shadow.distance)),
                static_cast<int>(std::lround(std::sin(radians) * shadow.distance)));
}

// The values are matched by position, so their order must follow the fields of Glow.
Glow asGlow(const Shadow& shadow) {
  return {shadow.colour,   shadow.alpha,   shadow.blurX, shadow.blurY,
          shadow.strength, shadow.quality, shadow.inner, false};
}

// Each pass spreads the alphas by about half a box: blur 6 in one pass needs (6 + 1) / 2 = 3
// pixels. An inner glow stays within the object and needs none.
QMargins margins(const Glow& glow) {
  if (glow.inner) return {};
  const int x = (boxOf(glow.blurX) * passesOf(glow) + 1) / 2;
  const int y = (boxOf(glow.blurY) * passesOf(glow) + 1) / 2;
  return {x, y, x, y};
}

}  // namespace

// A shadow needs its offset as extra room on the side it moves to. The default one, with blur 4
// and offset (3, 3), needs 2 pixels at the left and top and 5 at the right and bottom. A colour
// matrix needs none.
QMargins filterMargins(const Filter& filter) {
  if (const Glow* glow = std::get_if<Glow>(&filter)) return margins(*glow);
  const Shadow* shadow = std::get_if<Shadow>(&filter);
  if (!shadow || shadow->inner) return {};
  const QPoint offset = shift(*shadow);
  return margins(asGlow(*shadow)) + QMargins(std::max(-offset.x(), 0), std::max(-offset.y(), 0),
                                             std::max(offset.x(), 0), std::max(offset.y(), 0));
}

void applyFilter(QImage& picture, const Filter& filter) {
  if (const Glow* glow = std::get_if<Glow>(&filter)) applyGlow(picture, *glow, {});
  if (const Shadow* shadow = std::get_if<Shadow>(&filter)) {
    applyGlow(picture, asGlow(*shadow), shift(*shadow));
  }
  if (const ColourMatrix* matrix = std::get_if<ColourMatrix>(&filter))
    applyMatrix(picture, *matrix);
}

}  // namespace platform
