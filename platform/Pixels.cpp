/*
 * Holds pictures as 32-bit images whose pixels may be made only when first needed, and frees large
 * ones again while no bitmap shows them. Reading goes through `content`, which fills `image_` from
 * `painted_` or from the shared `Making`; painting goes through `canvas`, which also gives up the
 * means to make the picture again. `prepare` hands slow work to another thread ahead of use, and
 * `makeRoom` drops listed pictures beyond a limit. The list behind `remade` has no lock, so
 * whatever touches it has to stay on one thread.
 */
#include "platform/Pixels.h"

#include <QBuffer>
#include <QImageReader>
#include <QPainter>
#include <algorithm>
#include <atomic>
#include <cmath>
#include <mutex>

#include "platform/Background.h"
#include "platform/Bitmap.h"
#include "platform/Error.h"
#include "platform/Renderer.h"
#include "platform/TextField.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace platform {

namespace {

// Limits the packed data, not the unpacked pixels.
constexpr qsizetype kMostBytes = 32 << 20;
// Smaller pictures, such as frames of animations, are made faster than another thread can be asked,
// and are always kept.
constexpr int kManyPixels = 200 * 200;
constexpr auto kFormat = QImage::Format_ARGB32_Premultiplied;

// The most bytes for pictures that can be made again. The lobby on the largest screens shows as
// much at once.
constexpr qsizetype kRoom = 32 << 20;

// The pictures in memory that can be made again. The first ones have been out of sight the longest.
struct Remade {
  // Plain pointers that own nothing: a picture has to leave the list before it is destroyed or
  // loses its `making_`, which `makeRoom` uses unchecked.
  std::vector<const Pixels*> pictures;
  bool mayBeFull = false;
};

Remade& remade() {
  static Remade all;
  return all;
}

// Each call on a `QTransform` applies before the earlier ones, so the code reads backwards. With
// scaleX 2, rotation 90 and x 10, the point (1, 0) becomes (2, 0), then (0, 2), then (10, 2).
QTransform toTransform(const Placing& placing) {
  QTransform transform = QTransform::fromTranslate(placing.x, placing.y);
  transform.rotate(placing.rotation);
  return transform.scale(placing.scaleX, placing.scaleY);
}

int sideOf(double size) {
  // Written as a negation so that NaN is refused, too. 1.9 becomes 1, while 0.9 and 8192.5 throw.
  if (!(size >= 1) || size > Pixels::kLongestSide) {
    throw Error("A picture cannot be " + QString::number(size) + " pixels long");
  }
  return static_cast<int>(size);
}

}  // namespace

// Shared with the thread that makes the picture.
struct Pixels::Making {
  Making(const Maker& make, Makes makes) : make(make), makes(makes) {}

  // A second thread waits for the first.
  QImage result() {
    // Held while the picture is made, so a second caller finds the image instead of making
    // another. If `make` throws, the image stays null and the next call tries again.
    const std::lock_guard lock(guard);
    if (image.isNull()) image = make().convertToFormat(kFormat);
    return image;
  }
  // Errors are ignored here: they come again when the picture is used.
  void ahead() {
    try {
      result();
    } catch (...) {
    }
    // Set after a failure, too. Otherwise `prepare` would answer false forever and the error would
    // never surface.
    isOver = true;
  }
  void forget() {
    // Both flags are reset with the image, so that `prepare` can ask for the picture again.
    const std::lock_guard lock(guard);
    image = QImage();
    isAsked = isOver = false;
  }

  const Maker make;
  const Makes makes;
  bool isAsked = false;
  std::atomic<bool> isOver = false;

 private:
  std::mutex guard;
  QImage image;
};

Pixels::Pixels(double width, double height, bool transparent, std::uint32_t fill)
    : image_(std::make_unique<QImage>(sideOf(width), sideOf(height), kFormat)) {
  // An opaque picture ignores the alpha of `fill`: 0x00336699 becomes 0xff336699.
  image_->fill(QColor::fromRgba(transparent ? fill : fill | 0xff000000));
}

Pixels::Pixels(const QImage& image)
    : image_(std::make_unique<QImage>(image.convertToFormat(kFormat))) {
  if (image_->isNull()) throw Error("The picture is empty");
}

Pixels::Pixels(const QSize& size, const std::function<Ref<Pixels>()>& painted)
    : image_(std::make_unique<QImage>()), size_(size), painted_(painted) {}

Pixels::Pixels(const QSize& size, const Maker& make, Makes makes)
    : image_(std::make_unique<QImage>()),
      size_(size),
      making_(std::make_shared<Making>(make, makes)) {}

Pixels::~Pixels() {
  // Only pictures with `making_` can be in the list.
  if (making_) std::erase(remade().pictures, this);
}

Ref<Pixels> Pixels::decode(const QByteArray& data, int longestSide) {
  return make<Pixels>(unpack(data, longestSide));
}

Ref<Pixels> Pixels::decodeLater(const QByteArray& data) {
  QBuffer buffer;
  buffer.setData(data);
  buffer.open(QIODevice::ReadOnly);
  // Only the size is read now; the limits are checked when `unpack` runs. The function holds the
  // packed data itself, since it may run again after the pixels were dropped.
  return make<Pixels>(
      QImageReader(&buffer).size(), [data] { return unpack(data); }, Makes::Again);
}

QImage Pixels::unpack(const QByteArray& data, int longestSide) {
  if (data.size() > kMostBytes) throw Error("The picture has too many bytes");
  QBuffer buffer;
  buffer.setData(data);
  buffer.open(QIODevice::ReadOnly);
  // Names and headers from outside may be wrong, so the content decides.
  QImageReader reader(&buffer);
  reader.setDecideFormatFromContent(true);
  const QByteArray format = reader.format();
  if (format != "png" && format != "jpeg" && format != "jpg") {
    throw Error("The picture is neither PNG nor JPEG");
  }
  const QSize size = reader.size();
  // Checked before `read`, so that an oversized picture costs no memory for its pixels.
  if (size.width() > longestSide || size.height() > longestSide) {
    throw Error("The picture has too many pixels");
  }
  QImage image = reader.read();
  if (image.isNull()) throw Error("The picture cannot be read: " + reader.errorString());
  image.convertTo(kFormat);
  return image;
}

QByteArray Pixels::encodePng() const {
  QByteArray data;
  QBuffer buffer(&data);
  buffer.open(QIODevice::WriteOnly);
  content().save(&buffer, "PNG");
  return data;
}

QImage& Pixels::content() const {
  // Emptied before the call, so the function runs once and whatever it holds is released
  // afterwards.
  if (const auto painted = std::exchange(painted_, nullptr)) *image_ = painted()->image();
  if (!isToMake()) return *image_;
  const auto making = std::exchange(making_, nullptr);
  *image_ = making->result();
  // Others lose their `making` here and stay in memory. 200 by 200 is just enough to be listed;
  // 199 by 200 is not.
  if (making->makes == Makes::Again && width() * height() >= kManyPixels) {
    making_ = making;
    remade().pictures.push_back(this);
    remade().mayBeFull = true;
  }
  return *image_;
}

QImage& Pixels::canvas() {
  // Has to come first: without `making_`, a picture still to be made could not be made. Leaving
  // the list then protects what is painted from `makeRoom`, as making it again would lose the
  // changes.
  content();
  if (std::exchange(making_, nullptr)) std::erase(remade().pictures, this);
  return *image_;
}

void Pixels::makeRoom() {
  // Most frames end here, since the flag is set only when a picture joins the list or too much was
  // left last time.
  if (!std::exchange(remade().mayBeFull, false)) return;
  std::vector<const Pixels*>& pictures = remade().pictures;
  qsizetype bytes = 0;
  for (const Pixels* each : pictures) bytes += each->image_->sizeInBytes();
  // Moves pictures in sight behind the hidden ones and keeps the order within both groups. `seen`
  // begins at the first picture that must stay.
  const auto seen =
      std::ranges::stable_partition(pictures, [](auto* each) { return !each->isSeen(); });
  auto kept = pictures.begin();
  for (; kept != seen.begin() && bytes > kRoom; ++kept) {
    // Counted before the image is emptied, when its size would be 0. The image and its `Making`
    // share the same pixels, so both must let go to free them. With three hidden pictures of 16
    // MiB each, dropping one leaves 32 MiB, which is within `kRoom`, and the loop ends.
    bytes -= (*kept)->image_->sizeInBytes();
    *(*kept)->image_ = QImage();
    (*kept)->making_->forget();
  }
  if (kept != pictures.begin()) {
    TextField::makeRoom();
#ifdef __GLIBC__
    // Returns the memory of smaller blocks to the system, too.
    aside([] { malloc_trim(0); });
#endif
  }
  // Dropped pictures keep their `making_`; `content` lists them again once they are remade.
  pictures.erase(pictures.begin(), kept);
  // Pictures in sight can go later, once they are hidden.
  remade().mayBeFull = bytes > kRoom;
}

bool Pixels::isSeen() const { return std::ranges::any_of(viewers_, &Bitmap::isShown); }

bool Pixels::isToMake() const { return making_ && image_->isNull(); }

bool Pixels::prepare(bool hasTime) const {
  // `size_` will do, as this matters only while there is no image.
  const bool isSoonMade = hasTime && size_.width() * size_.height() < kManyPixels;
  if (isToMake() && !making_->isOver && !isSoonMade) {
    // Asked once, however many frames call this before the picture is ready. The task holds only a
    // weak pointer, so waiting in line does not keep an unwanted picture alive.
    if (!std::exchange(making_->isAsked, true)) {
      // By then the picture may be gone.
      aside([making = std::weak_ptr(making_)] {
        if (const auto wanted = making.lock()) wanted->ahead();
      });
    }
    return false;
  }
  // `painted_` creates an `Object`, so it cannot go to another thread and waits for a frame with
  // time.
  if (painted_ && !hasTime) return false;
  content();
  return true;
}

int Pixels::width() const { return isToCome() ? size_.width() : image_->width(); }
int Pixels::height() const { return isToCome() ? size_.height() : image_->height(); }
// A null image alone is not enough: it may just not be made yet, or have been dropped.
bool Pixels::isDisposed() const { return !isToCome() && image_->isNull(); }

void Pixels::dispose() {
  painted_ = nullptr;
  // Without this, the next use would make the picture again.
  if (std::exchange(making_, nullptr)) std::erase(remade().pictures, this);
  *image_ = QImage();
  for (Bitmap* viewer : viewers_) viewer->invalidateBounds();
}

std::uint32_t Pixels::pixel(int x, int y) const {
  // Pixels are stored premultiplied, but callers get plain ARGB. Outside the picture, and after
  // `dispose`, the result is 0.
  return content().valid(x, y) ? qUnpremultiply(content().pixel(x, y)) : 0;
}

void Pixels::fillRect(const QRect& area, std::uint32_t argb) {
  if (isDisposed()) return;
  QPainter painter(&canvas());
  // Replaces pixels instead of blending, so that a transparent colour erases.
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  painter.fillRect(area, QColor::fromRgba(argb));
  changed();
}

void Pixels::draw(const DisplayObject& source, const Placing& placing, bool smoothing) {
  if (isDisposed()) return;
  Renderer::paintSnapshot(source, canvas(), toTransform(placing), smoothing);
  changed();
}

void Pixels::draw(const Pixels& source, const Placing& placing, bool smoothing) {
  if (isDisposed() || source.isDisposed()) return;
  // The temporary image shares the source's pixels. Painting detaches the target from them, so a
  // picture can be drawn onto itself.
  Renderer::paintSnapshot(QImage(source.image()), canvas(), toTransform(placing), smoothing);
  changed();
}

void Pixels::copyFrom(const Pixels& source, const QRect& area, const QPoint& to) {
  const QRect inside = area & source.image().rect();
  if (isDisposed() || inside.isEmpty()) return;
  // Copied first: source and target may be the same picture.
  const QImage part = source.image().copy(inside);
  QPainter painter(&canvas());
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  // Moves the target by what was clipped off at the left and top. For an area from (-5, 0) and
  // `to` at (100, 50), the part lands at (105, 50).
  painter.drawImage(to + (inside.topLeft() - area.topLeft()), part);
  changed();
}

Ref<Pixels> Pixels::clone() const {
  if (painted_) return make<Pixels>(size_, painted_);
  if (!isToMake()) return make<Pixels>(content());
  // Shares the `Making`, so the original and the copy unpack only once between them.
  return make<Pixels>(size_, Maker([making = making_] { return making->result(); }));
}

Ref<Pixels> Pixels::cut(const Cut& cut) const {
  if (isToMake()) {
    // Uses the maker itself rather than `result`, so the whole picture is not kept in memory for
    // the sake of a part.
    return Pixels::cut([all = making_->make, area = cut.area] { return all().copy(area); }, cut,
                       making_->makes);
  }
  // Captures the image as it is now: later painting on this picture detaches from it and does not
  // reach the cut.
  return Pixels::cut([all = content(), area = cut.area] { return all.copy(area); }, cut,
                     Makes::Once);
}

Ref<Pixels> Pixels::cut(const Maker& part, const Cut& cut, Makes makes) {
  // An area of 50 by 50 with `size` 25 by 25, `at` (5, 5) and `ground` 35 by 35 is halved and gets
  // 5 transparent pixels on each side.
  const auto whole = [part, cut] {
    QImage picture = part();
    if (picture.size() != cut.size) {
      picture = picture.scaled(cut.size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    }
    if (cut.size == cut.ground && cut.at.isNull()) return picture;
    QImage framed(cut.ground, kFormat);
    // A new `QImage` has undefined pixels.
    framed.fill(Qt::transparent);
    QPainter(&framed).drawImage(cut.at, picture);
    return framed;
  };
  return make<Pixels>(cut.ground, whole, makes);
}

Ref<Pixels> Pixels::resized(int width, int height) const {
  const QSize size(sideOf(width), sideOf(height));
  const auto scaled = [size](const QImage& image) {
    return image.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
  };
  if (!isToMake()) return make<Pixels>(scaled(content()));
  // The size is checked above, at the call, while the scaling waits for the first use.
  return make<Pixels>(size, Maker([scaled, making = making_] { return scaled(making->result()); }));
}

QRect Pixels::visibleBox() const {
  QRect box;
  for (int y = 0; y < height(); ++y) {
    // Works because `kFormat` has 32 bits per pixel with alpha where `QRgb` has it.
    const QRgb* line = reinterpret_cast<const QRgb*>(content().constScanLine(y));
    const QRgb* end = line + width();
    const auto isVisible = [](QRgb pixel) { return qAlpha(pixel) != 0; };
    const QRgb* first = std::find_if(line, end, isVisible);
    if (first == end) continue;
    // The search backwards needs no bound, since it stops at `first` at the latest.
    const QRgb* last = end - 1;
    while (!isVisible(*last)) --last;
    // Both corners belong to the box: visible pixels from 2 to 4 give a width of 3.
    box |=
        QRect(QPoint(static_cast<int>(first - line), y), QPoint(static_cast<int>(last - line), y));
  }
  return box;
}

void Pixels::changed() {
  for (Bitmap* viewer : viewers_) viewer->invalidatePicture();
}

}  // namespace platform
