#include "platform/FilterPainter.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace platform {

namespace {

// One byte a pixel: how opaque a picture is.
struct Alphas {
  int width;
  int height;
  std::vector<std::uint8_t> values;
};

Alphas alphasOf(const QImage& picture, bool inverse) {
  Alphas alphas{picture.width(), picture.height(), {}};
  alphas.values.resize(static_cast<std::size_t>(alphas.width) * alphas.height);
  auto out = alphas.values.begin();
  for (int y = 0; y < alphas.height; ++y) {
    const QRgb* line = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
    for (int x = 0; x < alphas.width; ++x) {
      const int alpha = qAlpha(line[x]);
      *out++ = static_cast<std::uint8_t>(inverse ? 255 - alpha : alpha);
    }
  }
  return alphas;
}

// A running mean over `size` neighbours; `edge` is what lies outside.
void blurLine(std::uint8_t* values, int count, int step, int size, int shift, int edge,
              std::vector<std::uint8_t>& line) {
  line.resize(static_cast<std::size_t>(count));
  for (int i = 0; i < count; ++i) line[static_cast<std::size_t>(i)] = values[i * step];
  const auto at = [&](int i) {
    return i < 0 || i >= count ? edge : line[static_cast<std::size_t>(i)];
  };
  const int before = size / 2 - shift;
  int sum = 0;
  for (int i = -before; i < size - before; ++i) sum += at(i);
  const int factor = (1 << 16) / size;
  for (int i = 0; i < count; ++i) {
    values[i * step] = static_cast<std::uint8_t>((sum * factor + 0x8000) >> 16);
    sum += at(i + size - before) - at(i - before);
  }
}

void blur(Alphas& alphas, double blurX, double blurY, int quality, int edge) {
  const int sizeX = std::clamp(static_cast<int>(std::lround(blurX)), 1, 255);
  const int sizeY = std::clamp(static_cast<int>(std::lround(blurY)), 1, 255);
  std::vector<std::uint8_t> line;
  for (int pass = 0; pass < quality; ++pass) {
    // An even box has no middle: every second pass leans the other way.
    const int shift = pass % 2;
    if (sizeX > 1) {
      for (int y = 0; y < alphas.height; ++y) {
        blurLine(&alphas.values[static_cast<std::size_t>(y) * alphas.width], alphas.width, 1, sizeX,
                 sizeX % 2 ? 0 : shift, edge, line);
      }
    }
    if (sizeY > 1) {
      for (int x = 0; x < alphas.width; ++x) {
        blurLine(&alphas.values[static_cast<std::size_t>(x)], alphas.height, alphas.width, sizeY,
                 sizeY % 2 ? 0 : shift, edge, line);
      }
    }
  }
}

QRgb tinted(std::uint32_t colour, int alpha) {
  return qPremultiply(qRgba(static_cast<int>(colour >> 16 & 255),
                            static_cast<int>(colour >> 8 & 255), static_cast<int>(colour & 255),
                            alpha));
}

QRgb scaled(QRgb colour, int alpha) {
  const auto channel = [&](int value) { return (value * alpha + 127) / 255; };
  return qRgba(channel(qRed(colour)), channel(qGreen(colour)), channel(qBlue(colour)),
               channel(qAlpha(colour)));
}

QRgb sum(QRgb a, QRgb b) {
  return qRgba(std::min(qRed(a) + qRed(b), 255), std::min(qGreen(a) + qGreen(b), 255),
               std::min(qBlue(a) + qBlue(b), 255), std::min(qAlpha(a) + qAlpha(b), 255));
}

// Glow and shadow alike: a shadow is a glow that was moved.
void applyGlow(QImage& picture, const Glow& glow, const QPoint& offset) {
  Alphas alphas = alphasOf(picture, glow.inner);
  blur(alphas, glow.blurX, glow.blurY, std::clamp(glow.quality, 1, 15), glow.inner ? 255 : 0);
  // The colour at every strength, once a filter in place of once a pixel.
  std::array<QRgb, 256> tints;
  for (int i = 0; i < 256; ++i) {
    const double strength = std::min(i * glow.strength, 255.0) * std::clamp(glow.alpha, 0.0, 1.0);
    tints[static_cast<std::size_t>(i)] = tinted(glow.colour, static_cast<int>(strength));
  }
  const int outside = glow.inner ? 255 : 0;
  for (int y = 0; y < alphas.height; ++y) {
    QRgb* line = reinterpret_cast<QRgb*>(picture.scanLine(y));
    const int fromY = y - offset.y();
    for (int x = 0; x < alphas.width; ++x) {
      const int fromX = x - offset.x();
      const bool within = fromX >= 0 && fromX < alphas.width && fromY >= 0 && fromY < alphas.height;
      const int value =
          within ? alphas.values[static_cast<std::size_t>(fromY) * alphas.width + fromX] : outside;
      const QRgb tint = tints[static_cast<std::size_t>(value)];
      const int own = qAlpha(line[x]);
      if (glow.inner) {
        if (own == 0) continue;
        const QRgb inside = scaled(tint, own);
        line[x] = glow.knockout ? inside : sum(inside, scaled(line[x], 255 - qAlpha(tint)));
      } else {
        const QRgb behind = scaled(tint, 255 - own);
        line[x] = glow.knockout ? behind : sum(line[x], behind);
      }
    }
  }
}

void applyMatrix(QImage& picture, const ColourMatrix& matrix) {
  const std::array<double, 20>& n = matrix.numbers;
  for (int y = 0; y < picture.height(); ++y) {
    QRgb* line = reinterpret_cast<QRgb*>(picture.scanLine(y));
    for (int x = 0; x < picture.width(); ++x) {
      if (line[x] == 0 && n[19] <= 0) continue;
      const QRgb c = qUnpremultiply(line[x]);
      const auto channel = [&](std::size_t row) {
        const double value = n[row] * qRed(c) + n[row + 1] * qGreen(c) + n[row + 2] * qBlue(c) +
                             n[row + 3] * qAlpha(c) + n[row + 4];
        return static_cast<int>(std::clamp(value, 0.0, 255.0));
      };
      line[x] = qPremultiply(qRgba(channel(0), channel(5), channel(10), channel(15)));
    }
  }
}

QPoint shift(const Shadow& shadow) {
  const double radians = shadow.angle * 0.017453292519943295;
  return QPoint(static_cast<int>(std::lround(std::cos(radians) * shadow.distance)),
                static_cast<int>(std::lround(std::sin(radians) * shadow.distance)));
}

Glow asGlow(const Shadow& shadow) {
  return {shadow.colour,   shadow.alpha,   shadow.blurX, shadow.blurY,
          shadow.strength, shadow.quality, shadow.inner, false};
}

QMargins margins(const Glow& glow) {
  if (glow.inner) return {};
  const int x = static_cast<int>(std::ceil(glow.blurX * glow.quality / 2)) + 1;
  const int y = static_cast<int>(std::ceil(glow.blurY * glow.quality / 2)) + 1;
  return {x, y, x, y};
}

}  // namespace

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
