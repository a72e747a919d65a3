#pragma once

#include <QByteArray>
#include <QPoint>
#include <QRect>
#include <QSize>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "platform/Object.h"

class QImage;

namespace platform {

class Bitmap;
class DisplayObject;

// Where a picture is drawn: scaled, then rotated, then moved.
struct Placing {
  double scaleX = 1;
  double scaleY = 1;
  double x = 0;
  double y = 0;
  double rotation = 0;  // degrees, clockwise
};

// An area of a picture, scaled to `size` and put on transparent ground.
struct Cut {
  QRect area;
  QSize size;
  QPoint at;
  QSize ground;
};

// A picture in memory, 32-bit ARGB, shared by all bitmaps that show it. Fractions of sizes are cut
// off; below 1 by 1 the constructor throws. After `dispose` it shows nothing.
class Pixels : public Object {
 public:
  Pixels(double width, double height, bool transparent = true, std::uint32_t fill = 0xffffffff);
  explicit Pixels(const QImage& image);
  // Painted at its first use: a screen that is not shown needs only the sizes of its pictures.
  Pixels(const QSize& size, const std::function<Ref<Pixels>()>& painted);
  // Also made at its first use, by a function that can run on any thread: it must not touch any
  // `Object`. With `Makes::Again`, the pixels may be dropped to free memory while nobody sees them.
  using Maker = std::function<QImage()>;
  enum class Makes { Once, Again };
  Pixels(const QSize& size, const Maker& make, Makes makes = Makes::Once);
  ~Pixels() override;

  static constexpr int kLongestSide = 8192;

  // PNG and JPEG, within limits on bytes and pixels; throws on anything else.
  static Ref<Pixels> decode(const QByteArray& data, int longestSide = kLongestSide);
  // Like `decode`, but for any thread.
  static QImage unpack(const QByteArray& data, int longestSide = kLongestSide);
  // Like `decode`, for the application's own pictures. They are unpacked at their first use.
  static Ref<Pixels> decodeLater(const QByteArray& data);
  QByteArray encodePng() const;

  // Returns whether the picture can be used without a delay. If not, another thread begins to make
  // it. Small ones, and those that need this thread, are made at once if `hasTime`.
  bool prepare(bool hasTime) const;
  // Called once per frame: drops pictures that nobody sees when there are too many.
  static void makeRoom();

  int width() const;
  int height() const;
  bool isDisposed() const;
  void dispose();

  std::uint32_t pixel(int x, int y) const;
  void fillRect(const QRect& area, std::uint32_t argb);

  // Blends a snapshot of the object with what is there. The object's own position, scale, rotation,
  // alpha and visibility do not count; its children, mask and filters do.
  void draw(const DisplayObject& source, const Placing& placing = {}, bool smoothing = false);
  void draw(const Pixels& source, const Placing& placing = {}, bool smoothing = false);
  // Replaces what is there.
  void copyFrom(const Pixels& source, const QRect& area, const QPoint& to);
  // If this picture is still to be made, so is the copy.
  Ref<Pixels> clone() const;
  // Made at its first use.
  Ref<Pixels> cut(const Cut& cut) const;
  static Ref<Pixels> cut(const Maker& part, const Cut& cut, Makes makes);
  // The picture in another size. All its pixels count, so fine detail stays clean however small it
  // gets. Slower than drawing it scaled, so only for pictures that are kept.
  Ref<Pixels> resized(int width, int height) const;
  // The smallest box of pixels that are not fully transparent; empty when there is none.
  QRect visibleBox() const;

  const QImage& image() const { return content(); }

 private:
  friend class Bitmap;
  struct Making;

  bool isToMake() const;
  bool isToCome() const { return painted_ || isToMake(); }
  bool isSeen() const;
  QImage& content() const;
  // The content to paint on. After that the picture cannot be made again.
  QImage& canvas();
  void changed();

  const std::unique_ptr<QImage> image_;
  // Both are used only while there is no image.
  QSize size_;
  mutable std::function<Ref<Pixels>()> painted_;
  // Kept until the image is made, and longer if it can be made again.
  mutable std::shared_ptr<Making> making_;
  // The bitmaps to repaint when the picture changes.
  std::vector<Bitmap*> viewers_;
};

}  // namespace platform
