#pragma once

#include <QRectF>
#include <QString>
#include <cstdint>
#include <optional>

namespace platform {

// How characters and paragraphs look; what is unset leaves the present value alone.
struct TextFormat {
  std::optional<QString> font;
  std::optional<double> size;
  std::optional<std::uint32_t> colour;
  std::optional<bool> bold;
  // "left", "center", "right" or "justify".
  std::optional<QString> align;
  // Extra room between lines in pixels; may be negative.
  std::optional<double> leading;
  bool operator==(const TextFormat&) const = default;
};

// What a line says, with character 13 at its paragraph's end, and where its letters stand.
struct TextLine {
  QString text;
  QRectF letters;
};

// From the top of the first line's capitals to where the last line's stand.
struct TextBody {
  double top = 0;
  double base = 0;
};

}  // namespace platform
