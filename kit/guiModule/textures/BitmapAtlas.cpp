/*
 * Cuts named pictures out of a sheet and caches their pixels. Single bitmaps and sequences both go
 * through `extract`, which returns cached pixels or cuts new ones. Without a sheet it returns
 * transparent pixels at once, and `fetchFor` paints into those same pixels when the download
 * arrives. While `locked_` is set, requests share one loader; otherwise each newly cut picture
 * gets its own.
 */
#include "kit/guiModule/textures/BitmapAtlas.h"

#include <QScopedValueRollback>
#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "platform/Numbers.h"

namespace kit::guiModule::textures {

using platform::make;

namespace {

const QString kClass = QStringLiteral("BitmapAtlas");

double scaleOf(const platform::Xml& descriptor) {
  const QString text = descriptor.attribute(u"scale");
  const double scale = platform::parseNumber(text);
  // A missing, unreadable or infinite scale counts as 1, so it can't spoil the size of the
  // pictures.
  return text.isEmpty() || !std::isfinite(scale) ? 1 : scale;
}

// Separates the sides, so that 1 and 123 differ from 11 and 23.
QString keyOf(const BitmapAtlas::Bounds& bounds) {
  // Real bounds give a text with three slashes, so they never match this empty one.
  if (!bounds) return {};
  QStringList sides;
  for (const double side :
       {bounds->getLeft(), bounds->getRight(), bounds->getTop(), bounds->getBottom()}) {
    sides += platform::toText(side);
  }
  return sides.join(u'/');
}

}  // namespace

BitmapAtlas::BitmapAtlas(const SpriteSheet& sheet, const platform::Xml& descriptor,
                         const QString& url)
    : sheet_(sheet), descriptor_(descriptor), url_(url), scale_(scaleOf(descriptor)) {
  if (!sheet && url.isEmpty())
    BrisloGuiModule::logger().exception("Spritesheet or url must be not null!", kClass);
  if (descriptor.name().isEmpty())
    BrisloGuiModule::logger().exception("XML can't be null!", kClass);
  for (const platform::Xml& element : descriptor.children()) {
    const SubTextureDescriptor picture(element);
    // If two elements have the same name, the later one replaces the earlier.
    pictures_.insert(picture.Name, picture);
  }
}

platform::Ref<platform::Bitmap> BitmapAtlas::getBitmap(const QString& name, bool autoDispose,
                                                       double scalingFactor, std::uint32_t xPadding,
                                                       std::uint32_t yPadding,
                                                       const Bounds& bounds) {
  // Needed because `extract` doesn't check the name and would go on with an empty descriptor.
  if (!hasBitmap(name)) {
    throw platform::Error("No such texture '" + name + "' in atlas named '" + AtlasName + "'");
  }
  return make<platform::Bitmap>(
      extract(name, scalingFactor, autoDispose, xPadding, yPadding, bounds),
      GuiModuleSettings::get().USE_SMOOTHING);
}

BitmapAtlas::Pixels BitmapAtlas::extract(const QString& name, double factor, bool autoDispose,
                                         std::uint32_t xPadding, std::uint32_t yPadding,
                                         const Bounds& bounds) {
  // A factor of 2 and a sheet scale of 0.5 give 1. The key holds this product.
  const double scale = factor * scale_;
  const Key key{name, xPadding, yPadding, scale, keyOf(bounds)};
  // Pixels that were disposed elsewhere may still be cached; they are cut again and replaced.
  if (const Pixels known = cache_.value(key); known && !known->isDisposed()) return known;
  const SubTextureDescriptor picture = pictures_.value(name).padded(xPadding, yPadding);
  const platform::Cut cut = picture.cutAt(scale, bounds);
  const Pixels pixels =
      sheet_ ? sheet_.cut(cut)
             : make<platform::Pixels>(cut.ground.width(), cut.ground.height(), true, 0);
  // A cache hit returns earlier, so a later request with `autoDispose` doesn't mark pixels that
  // are already cached.
  if (autoDispose) disposable_.insert(key);
  cache_.insert(key, pixels);
  if (!sheet_) fetchFor(cut, pixels);
  return pixels;
}

void BitmapAtlas::fetchFor(const platform::Cut& cut, const Pixels& target) {
  const auto loader = locked_ && loader_ ? loader_ : make<LoaderDescriptor>(url_);
  if (locked_) loader_ = loader;
  // The cut and target are captured by value, because the updater can run after this method has
  // returned.
  loader->pushUpdater([cut, target](const Pixels& sheet) {
    const Pixels painted = sheet->cut(cut);
    // Copies into the existing pixels instead of replacing them, so bitmaps that already share
    // them get the picture.
    target->copyFrom(*painted, {0, 0, painted->width(), painted->height()}, {});
  });
  loader->load();
}

void BitmapAtlas::loadAndLockAsync(const platform::Callback& onComplete) {
  // Stays set after the download, so later requests use this loader too.
  locked_ = true;
  if (!loader_) loader_ = make<LoaderDescriptor>(url_);
  loader_->whenPainted(onComplete);
  loader_->load();
}

const QStringList& BitmapAtlas::namesFrom(const QString& prefix) {
  QStringList& names = sequences_[prefix];
  // The list is kept until `destroyContent`; one without matches is searched for again at each
  // call.
  if (names.isEmpty()) {
    for (const QString& name : getSubtextures()) {
      if (name.startsWith(prefix)) names += name;
    }
    // Sorts as text, so `run10` comes before `run2` unless the numbers are padded with zeros.
    names.sort();
  }
  return names;
}

QList<BitmapDataDesc> BitmapAtlas::bitmapSequenceDesc(const QString& prefix, bool autoDispose,
                                                      double scaling) {
  // An empty prefix would match every picture in the atlas.
  if (prefix.isEmpty()) throw platform::Error("prefix's length must be longer than 0");
  const double factor = scaling == kDefault ? GuiModuleSettings::SCALING_FACTOR() : scaling;
  QList<BitmapDataDesc> sequence;
  {
    // All pictures of a sequence share one download of the sheet.
    const QScopedValueRollback together(locked_, true);
    for (const QString& name : namesFrom(prefix)) {
      sequence += BitmapDataDesc{name, extract(name, factor, autoDispose)};
    }
  }
  // `locked_` has its earlier value again here. If the atlas wasn't locked before, the loader
  // served only this sequence and is dropped.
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
  for (const Key& key : disposable_) {
    // The keys stay in `disposable_`, so pixels cut again for them are freed by the next call as
    // well.
    if (const Pixels pixels = cache_.take(key)) pixels->dispose();
  }
}

void BitmapAtlas::destroyContent() {
  if (loader_) loader_->destroy();
  loader_.reset();
  // Empties the cache before disposing, whether or not the pixels were marked with `autoDispose`.
  // Bitmaps that still share them lose their picture.
  for (const Pixels& pixels : std::exchange(cache_, {})) pixels->dispose();
  pictures_.clear();
  sequences_.clear();
  disposable_.clear();
}

// Also drops the sheet and descriptor, which `destroyContent` keeps. After either call,
// `hasBitmap` is false for each name, as the pictures are listed only in the constructor.
void BitmapAtlas::destroy() {
  destroyContent();
  sheet_ = nullptr;
  descriptor_ = platform::Xml();
}

}  // namespace kit::guiModule::textures
