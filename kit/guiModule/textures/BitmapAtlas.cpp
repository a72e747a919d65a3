#include "kit/guiModule/textures/BitmapAtlas.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/utils/BitmapTools.h"
#include "platform/Numbers.h"
#include "platform/net/PictureLoader.h"

namespace kit::guiModule::textures {

using platform::callback;
using platform::make;
using platform::Ref;
using utils::BitmapTools;

namespace {

const QString kClass = QStringLiteral("BitmapAtlas");

double numberOf(const platform::Xml& element, QStringView name) {
  const double number = platform::parseNumber(element.attribute(name));
  return std::isfinite(number) ? number : 0;
}

// Sizes are cut toward zero, but nothing vanishes.
Ref<platform::Pixels> blank(double width, double height) {
  return make<platform::Pixels>(std::max(width, 1.0), std::max(height, 1.0), true, 0);
}

}  // namespace

SubTextureDescriptor::SubTextureDescriptor(const platform::Xml& element)
    : Name(element.attribute(u"name")),
      xx(platform::toInt(numberOf(element, u"x"))),
      yy(platform::toInt(numberOf(element, u"y"))),
      wdt(platform::toInt(numberOf(element, u"width"))),
      hgt(platform::toInt(numberOf(element, u"height"))),
      frameX(platform::toInt(numberOf(element, u"frameX"))),
      frameY(platform::toInt(numberOf(element, u"frameY"))),
      frameWidth(numberOf(element, u"frameWidth")),
      frameHeight(numberOf(element, u"frameHeight")) {}

QString SubTextureDescriptor::toString() const {
  QStringList numbers;
  for (const double number : {double(xx), double(yy), double(wdt), double(hgt), double(frameX),
                              double(frameY), frameWidth, frameHeight}) {
    numbers += platform::toText(number);
  }
  return numbers.join(u',');
}

// One fetch of a sheet from the network, and the pictures that wait for it.
class SheetLoader : public platform::Object {
 public:
  explicit SheetLoader(const QString& url) : url_(url) {
    if (url.isEmpty()) throw platform::Error("cant parse null url!");
  }

  void load() {
    if (loader_) return;
    loader_ = make<platform::PictureLoader>();
    loader_->addEventListener("complete", callback(this, &SheetLoader::arrived).held());
    loader_->addEventListener("ioError", callback(this, &SheetLoader::failed).held());
    loader_->load(url_);
  }

  // Runs with the sheet, now or when it is there.
  void whenLoaded(const std::function<void(const Ref<platform::Pixels>&)>& paint) {
    if (sheet_)
      paint(sheet_);
    else
      waiting_ += paint;
  }

 private:
  void arrived() {
    const Ref<SheetLoader> self(this);
    sheet_ = std::exchange(loader_, nullptr)->content()->pixels();
    for (const auto& paint : std::exchange(waiting_, {})) paint(sheet_);
  }
  void failed() {
    const Ref<SheetLoader> self(this);
    loader_.reset();
    waiting_.clear();
    BrisloGuiModule::logger().debug("error while loading url bitmapatlas", "LoaderDescriptor");
  }

  QString url_;
  Ref<platform::PictureLoader> loader_;
  Ref<platform::Pixels> sheet_;
  QList<std::function<void(const Ref<platform::Pixels>&)>> waiting_;
};

BitmapAtlas::BitmapAtlas(const Pixels& sheet, const platform::Xml& descriptor, const QString& url)
    : sheet_(sheet), descriptor_(descriptor), url_(url) {
  if (!sheet && url.isEmpty())
    BrisloGuiModule::logger().exception("Spritesheet or url must be not null!", kClass);
  if (descriptor.name().isEmpty())
    BrisloGuiModule::logger().exception("XML can't be null!", kClass);
  const double scale = platform::parseNumber(descriptor.attribute(u"scale"));
  if (descriptor.has(u"scale") && std::isfinite(scale)) scale_ = scale;
  for (const platform::Xml& element : descriptor.children()) {
    const SubTextureDescriptor picture(element);
    pictures_.insert(picture.Name, picture);
  }
}

Ref<platform::Bitmap> BitmapAtlas::getBitmap(const QString& name, bool autoDispose,
                                             double scalingFactor, unsigned xPadding,
                                             unsigned yPadding,
                                             const std::optional<gui::Bounds>& bounds) {
  const auto known = pictures_.constFind(name);
  if (known == pictures_.constEnd()) {
    throw platform::Error("No such texture '" + name + "' in atlas named '" + AtlasName + "'");
  }
  SubTextureDescriptor picture = *known;
  picture.xx -= static_cast<int>(xPadding);
  picture.yy -= static_cast<int>(yPadding);
  picture.wdt += static_cast<int>(xPadding);
  picture.hgt += static_cast<int>(yPadding);
  return make<platform::Bitmap>(extract(picture, scalingFactor, autoDispose, bounds), "auto",
                                GuiModuleSettings::get().USE_SMOOTHING);
}

// The sides one by one: written together, 1 and 123 would read like 11 and 23.
static QString keyOf(const gui::Bounds& bounds) {
  QStringList sides;
  for (const double side :
       {bounds.getLeft(), bounds.getRight(), bounds.getTop(), bounds.getBottom()}) {
    sides += platform::toText(side);
  }
  return sides.join(u'/');
}

BitmapAtlas::Pixels BitmapAtlas::extract(const SubTextureDescriptor& picture, double factor,
                                         bool autoDispose,
                                         const std::optional<gui::Bounds>& bounds) {
  const double scale = factor * scale_;
  const QString key = QStringList{picture.Name, picture.toString(), platform::toText(scale),
                                  bounds ? keyOf(*bounds) : "null"}
                          .join(u'|');
  const auto cached = cache_.constFind(key);
  if (cached != cache_.constEnd()) return *cached;
  const Pixels pixels = cut(picture, scale, bounds);
  if (autoDispose) disposable_.insert(key);
  cache_.insert(key, pixels);
  if (!sheet_) fetchFor(picture, scale, bounds, pixels);
  return pixels;
}

BitmapAtlas::Pixels BitmapAtlas::cut(const SubTextureDescriptor& picture, double scale,
                                     const std::optional<gui::Bounds>& bounds) const {
  Pixels source = blank(picture.wdt, picture.hgt);
  if (sheet_) {
    const QRect place(std::max(picture.xx, 0), std::max(picture.yy, 0), source->width(),
                      source->height());
    source->copyFrom(*sheet_, place, QPoint());
  }
  const bool trimmed = picture.frameWidth != 0 || picture.frameHeight != 0;
  const double frameWidth = picture.frameWidth == 0 ? source->width() : picture.frameWidth;
  const double frameHeight = picture.frameHeight == 0 ? source->height() : picture.frameHeight;
  const double factor = bounds ? gui::LiquidUtils::getScalingFactor(
                                     frameWidth, frameHeight, bounds->width(), bounds->height())
                               : scale;
  if (factor != 1) source = BitmapTools::ScaleToBitmapData(source, factor);
  if (!trimmed) return source;
  const Pixels framed =
      blank(picture.frameWidth == 0 ? source->width() : picture.frameWidth * factor,
            picture.frameHeight == 0 ? source->height() : picture.frameHeight * factor);
  framed->copyFrom(
      *source, QRect(0, 0, source->width(), source->height()),
      QPoint(platform::toInt(-picture.frameX * factor), platform::toInt(-picture.frameY * factor)));
  return framed;
}

void BitmapAtlas::fetchFor(const SubTextureDescriptor& picture, double scale,
                           const std::optional<gui::Bounds>& bounds, const Pixels& target) {
  Ref<SheetLoader> loader = locked_ ? loader_ : nullptr;
  if (!loader) loader = make<SheetLoader>(url_);
  if (locked_) loader_ = loader;
  loader->whenLoaded(
      [descriptor = descriptor_, picture, scale, bounds, target](const Pixels& sheet) {
        const Pixels painted = make<BitmapAtlas>(sheet, descriptor)->cut(picture, scale, bounds);
        target->copyFrom(*painted, QRect(0, 0, painted->width(), painted->height()), QPoint());
      });
  loader->load();
}

void BitmapAtlas::loadAndLockAsync(const platform::Callback& onComplete) {
  locked_ = true;
  if (!loader_) loader_ = make<SheetLoader>(url_);
  loader_->whenLoaded([onComplete = onComplete.held()](const Pixels&) { onComplete(); });
  loader_->load();
}

QList<BitmapDataDesc> BitmapAtlas::bitmapSequenceDesc(const QString& prefix, bool autoDispose,
                                                      double scaling) {
  if (prefix.isEmpty()) throw platform::Error("prefix's length must be longer than 0");
  QStringList& names = sequences_[prefix];
  if (names.isEmpty()) {
    for (const QString& name : pictures_.keys()) {
      if (name.startsWith(prefix)) names += name;
    }
    std::sort(names.begin(), names.end());
  }
  const double factor = scaling == kDefault ? GuiModuleSettings::SCALING_FACTOR() : scaling;
  // All pictures of a sequence share one fetch of the sheet.
  const bool locked = std::exchange(locked_, true);
  QList<BitmapDataDesc> sequence;
  for (const QString& name : names) {
    sequence += BitmapDataDesc{name, extract(pictures_[name], factor, autoDispose, std::nullopt)};
  }
  locked_ = locked;
  if (!locked_) loader_.reset();
  return sequence;
}

QList<BitmapAtlas::Pixels> BitmapAtlas::bitmapSequence(const QString& prefix, bool autoDispose,
                                                       double scaling) {
  QList<Pixels> sequence;
  for (const BitmapDataDesc& picture : bitmapSequenceDesc(prefix, autoDispose, scaling)) {
    sequence += picture.bitmapdata;
  }
  return sequence;
}

void BitmapAtlas::disposeAllBitmaps() {
  for (const QString& key : disposable_) {
    if (const Pixels pixels = cache_.take(key)) pixels->dispose();
  }
}

void BitmapAtlas::destroyContent() {
  disposeAllBitmaps();
  loader_.reset();
  for (const Pixels& pixels : std::exchange(cache_, {})) pixels->dispose();
  pictures_.clear();
  sequences_.clear();
  disposable_.clear();
}

void BitmapAtlas::destroy() {
  destroyContent();
  sheet_.reset();
  descriptor_ = platform::Xml();
}

}  // namespace kit::guiModule::textures
