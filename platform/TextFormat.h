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
  // "left", "center" or "right".
  std::optional<QString> align;
  // Extra room between lines in pixels; may be negative.
  std::optional<double> leading;
  bool operator==(const TextFormat&) const = default;
};

// A line's text, with "\r" at the end of its paragraph, and the box around its letters.
struct TextLine {
  QString text;
  QRectF letters;
};

// From the top of the first line's capitals to the baseline of the last line.
struct TextBody {
  double top = 0;
  double base = 0;
};

}  // namespace platform
