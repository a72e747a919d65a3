/*
 * Loads a picture, scales it once to fit a box and shows the result, optionally from a cache
 * shared by the loaders. `load` settles the options and box first, because the cache key, the
 * fitting and the placing all depend on them. A cached picture goes straight to `show`; another
 * one arrives through `handleLoadComplete`, which fits and stores it before showing it. For a
 * cached picture "complete" is sent before `load` returns, so listeners must be added beforehand.
 */
#include "devlibs/devlib/display/GraphicsLoader.h"

#include <QHash>

#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace devlib::display {

using platform::callback;
using platform::make;
using platform::Pixels;
using platform::Ref;

namespace {

constexpr int kStaticSize = 74;  // design pixels
constexpr double kFadeTime = 0.3;

// Holds fitted pictures, not originals. Loaders that show the same entry share its pixels, so
// these must not be changed after they are stored.
QHash<QString, Ref<Pixels>>& cache() {
  static platform::PerRun<QHash<QString, Ref<Pixels>>> pictures;
  return *pictures;
}

}  // namespace

GraphicsLoader::GraphicsLoader(int defaultOptions, int defaultWidth, int defaultHeight)
    : defaultOptions_(defaultOptions),
      defaultWidth_(defaultWidth),
      defaultHeight_(defaultHeight),
      loader_(make<platform::PictureLoader>()) {
  loader_->addEventListener("complete", callback(this, [this] { handleLoadComplete(); }));
  loader_->addEventListener("ioError", callback(this, [this](const platform::ErrorEvent& event) {
                              handleLoadError(event);
                            }));
}

void GraphicsLoader::load(const QString& url, int options, int width, int height, bool force,
                          bool specialWidth) {
  if (url.isEmpty()) return unload();
  // This holds even if the options or the box differ from those of the last call.
  if (url == url_ && !force) return;
  options_ = options >= 0 ? options : defaultOptions_;
  boxWidth_ = width >= 0 ? width : defaultWidth_;
  boxHeight_ = height >= 0 ? height : defaultHeight_;
  if (url.contains("static")) {
    boxWidth_ = boxHeight_ = kit::guiModule::ScalingFactors::getScaleNum(kStaticSize);
  }
  // Must come before `url_` is set, since `unload` clears it. Without this option the old picture
  // stays until the new one is ready.
  if (testOption(UNLOAD_ON_START)) unload();
  url_ = url;
  // Cancels the previous URL if it is still loading.
  loader_->unload();
  if (const Ref<Pixels> known = testOption(CACHE) ? cache().value(shownAs()) : nullptr)
    return show(known);
  QString address = url;
  if (specialWidth) {
    // The size goes only into the address, while `url_` keeps the plain URL for the cache key and
    // the repeat check. A URL that already has a query gets "&" instead of "?".
    address += QString("%1width=%2&height=%3")
                   .arg(QChar(url.contains(u'?') ? u'&' : u'?'))
                   .arg(platform::toInt(boxWidth_))
                   .arg(platform::toInt(boxHeight_));
  }
  loader_->load(address);
}

void GraphicsLoader::unload() {
  removeChildren();
  loader_->unload();
  // Lets the same URL be loaded again without `force`.
  url_.clear();
}

void GraphicsLoader::handleLoadComplete() {
  const Ref<Pixels> picture = loader_->content() ? loader_->content()->pixels() : nullptr;
  if (!picture) {
    if (!testOption(IGNORE_ERRORS)) dispatchEvent(ERROR);
    return;
  }
  // Frees the original, which may be large.
  loader_->unload();
  // `picture` still holds a reference to the pixels after the unload.
  const Ref<Pixels> fitted = fit(*picture);
  if (testOption(CACHE)) cache()[shownAs()] = fitted;
  show(fitted);
}

void GraphicsLoader::handleLoadError(const platform::ErrorEvent& event) {
  removeChildren();
  if (!testOption(IGNORE_ERRORS)) dispatchEvent(event.clone());
}

QString GraphicsLoader::shownAs() const {
  return QString("%1 %2 %3 %4").arg(url_).arg(boxWidth_).arg(boxHeight_).arg(options_);
}

// Scales the picture once, so that it is never scaled while painting.
Ref<Pixels> GraphicsLoader::fit(const Pixels& picture) const {
  double scaleX = 1;
  double scaleY = 1;
  double width = picture.width();
  double height = picture.height();
  // A box with a side of 0 keeps the picture's own size. For 200 by 100 in a box of 50 by 50 the
  // scales are 0.25 and 0.5. Keeping the ratio takes 0.25 and gives 50 by 25. With FILL_AREA it
  // takes 0.5, and the resulting 100 by 50 is cut to 50 by 50, losing the right half.
  if (boxWidth_ > 0 && boxHeight_ > 0) {
    scaleX = boxWidth_ / width;
    scaleY = boxHeight_ / height;
    if (testOption(MAINTAIN_ASPECT_RATIO)) {
      scaleX = scaleY = testOption(FILL_AREA) ? std::max(scaleX, scaleY) : std::min(scaleX, scaleY);
    }
    width = std::min(width * scaleX, boxWidth_);
    height = std::min(height * scaleY, boxHeight_);
  }
  width = std::max(width, 1.0);
  height = std::max(height, 1.0);
  const Ref<Pixels> fitted = make<Pixels>(width, height, true, 0);
  if (testOption(SMOOTHING)) {
    fitted->draw(*picture.resized(std::max(platform::toInt(picture.width() * scaleX), 1),
                                  std::max(platform::toInt(picture.height() * scaleY), 1)));
  } else {
    fitted->draw(picture, {scaleX, scaleY});
  }
  return fitted;
}

void GraphicsLoader::show(const Ref<Pixels>& fitted) {
  const auto bitmap = make<platform::Bitmap>(fitted, testOption(SMOOTHING));
  const auto holder = make<platform::Container>();
  // When centred, the loader's origin is the middle of the picture, in whole pixels: a size of 75
  // gives -37. Otherwise a smaller picture is centred in the box: 25 in 50 gives 12.5.
  const auto place = [](bool centred, double size, double room) {
    if (centred) return double(-(platform::toInt(size) / 2));
    return size < room ? (room - size) / 2 : 0.0;
  };
  holder->setX(place(testOption(CENTER_H), fitted->width(), boxWidth_));
  holder->setY(place(testOption(CENTER_V), fitted->height(), boxHeight_));
  if (testOption(FADE_IN)) {
    bitmap->setAlpha(0);
    kit::animationUtils::TweenFactory::tweenTo(bitmap, kFadeTime,
                                               platform::Value::object({{"alpha", 1}}));
  }
  holder->addChild(bitmap);
  removeChildren();
  addChild(holder);
  dispatchEvent(COMPLETE);
}

void GraphicsLoader::setDefaultOption(int option, bool value) {
  // Affects only later loads that use the default options, not the picture being loaded or shown.
  defaultOptions_ = value ? defaultOptions_ | option : defaultOptions_ & ~option;
}

Ref<Pixels> GraphicsLoader::bitmapData() const {
  const QRectF bounds = getBounds();
  if (bounds.width() < 1 || bounds.height() < 1) return nullptr;
  const Ref<Pixels> picture = make<Pixels>(bounds.width(), bounds.height(), true, 0x00ffffff);
  // A centred picture starts at negative coordinates, so it is shifted to begin at 0.
  picture->draw(*this, {1, 1, -bounds.x(), -bounds.y()});
  return picture;
}

}  // namespace devlib::display
