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

// Where a picture is drawn: scaled, then moved.
struct Placing {
  double scaleX = 1;
  double scaleY = 1;
  double x = 0;
  double y = 0;
  double rotation = 0;  // degrees, before scaling
};

// A part of a picture, scaled to a size, and where it then lies on transparent ground.
struct Cut {
  QRect area;
  QSize size;
  QPoint at;
  QSize ground;
};

// A picture in memory, 32-bit ARGB, shared by all bitmaps that show it. Sizes given as reals are
// cut; below 1 by 1 the constructor throws. After `dispose` it shows nothing.
class Pixels : public Object {
 public:
  Pixels(double width, double height, bool transparent = true, std::uint32_t fill = 0xffffffff);
  explicit Pixels(const QImage& image);
  // Painted when it is first looked at: of the many pictures of a screen that does not show, only
  // the sizes are needed.
  Pixels(const QSize& size, const std::function<Ref<Pixels>()>& painted);
  // The same for what any thread can make: the function touches no `Object`. One that can be made
  // again at any time is let go when room is needed and nobody sees it.
  using Maker = std::function<QImage()>;
  enum class Makes { Once, Again };
  Pixels(const QSize& size, const Maker& make, Makes makes = Makes::Once);
  ~Pixels() override;

  static constexpr int kLongestSide = 8192;

  // PNG and JPEG, within limits on bytes and pixels; throws on anything else.
  static Ref<Pixels> decode(const QByteArray& data, int longestSide = kLongestSide);
  // The same for any thread.
  static QImage unpack(const QByteArray& data, int longestSide = kLongestSide);
  // The same for a picture of our own, unpacked when it is first looked at.
  static Ref<Pixels> decodeLater(const QByteArray& data);
  QByteArray encodePng() const;

  // Gives whether the picture can be looked at without a wait. A large one that any thread can make
  // is being made from then on; others are made now, if there is time.
  bool prepare(bool hasTime) const;
  // Once a frame, after it is painted.
  static void makeRoom();

  int width() const;
  int height() const;
  bool isDisposed() const;
  void dispose();

  std::uint32_t pixel(int x, int y) const;
  void setPixel(int x, int y, std::uint32_t argb);
  void fillRect(const QRect& area, std::uint32_t argb);

  // Blends a snapshot of the object with what is there. The object's own position, scale, rotation,
  // alpha and visibility do not count; its children, mask and filters do.
  void draw(const DisplayObject& source, const Placing& placing = {}, bool smoothing = false);
  void draw(const Pixels& source, const Placing& placing = {}, bool smoothing = false);
  // Replaces what is there.
  void copyFrom(const Pixels& source, const QRect& area, const QPoint& to);
  // Painted when it is looked at if this one is not painted yet, and so is one in another size.
  Ref<Pixels> clone() const;
  // A copy of an area; transparent where it lies outside.
  Ref<Pixels> part(const QRect& area) const;
  // Made when it is first looked at.
  Ref<Pixels> cut(const Cut& cut) const;
  static Ref<Pixels> cut(const Maker& part, const Cut& cut, Makes makes);
  // The same picture in another size, every pixel of it counted: fine detail stays clean however
  // small it gets. Costs more than drawing scaled, so for what is kept.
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
  // The content for whoever paints on it: then it cannot be made again.
  QImage& canvas();
  void changed();

  const std::unique_ptr<QImage> image_;
  // While there is no image.
  QSize size_;
  mutable std::function<Ref<Pixels>()> painted_;
  // Until it is made, and beyond when it can be made again.
  mutable std::shared_ptr<Making> making_;
  // The bitmaps that show it, to draw them anew when it changes.
  std::vector<Bitmap*> viewers_;
};

}  // namespace platform
