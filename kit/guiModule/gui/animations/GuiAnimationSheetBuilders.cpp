// Where the frames of an animation sheet come from.

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/animations/FLVConverter.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/BitmapTools.h"
#include "platform/PerRun.h"

namespace kit::guiModule::gui {

using platform::make;
using platform::Ref;
using textures::AssetsManager;
using textures::BitmapDataDesc;
using Sheet = GuiAnimationSheet::Sheet;

namespace {

const QString kClass = QStringLiteral("GuiAnimationSheet");

// Resolved before it becomes part of a cache key, so that with a module factor of 2 the default
// and an explicit 2 share one entry.
double factorOf(double given) {
  return given == GuiAnimationSheet::kDefault ? GuiModuleSettings::SCALING_FACTOR() : given;
}

// An atlas without a match costs just a warning, so the others still count; framesByName fails if
// the total is empty.
QList<BitmapDataDesc> picturesOf(const QString& prefix, const QStringList& atlasNames,
                                 double factor) {
  QList<BitmapDataDesc> found;
  for (const QString& atlas : atlasNames) {
    const auto sequence = AssetsManager::getAnimationSequenceDesc(prefix, atlas, true, factor);
    if (sequence) {
      found += *sequence;
    } else {
      BrisloGuiModule::logger().warn("Sprite atlas with name \"" + atlas +
                                         "\" does not contain assets with prefix \"" + prefix + '"',
                                     kClass);
    }
  }
  const auto byName = [](const BitmapDataDesc& a, const BitmapDataDesc& b) {
    return a.data < b.data;
  };
  // Merges a sequence that is split over atlases: walk1 and walk3 from one and walk2 from another
  // become walk1, walk2, walk3. Equal names keep the order of the atlases.
  if (atlasNames.size() > 1) std::stable_sort(found.begin(), found.end(), byName);
  return found;
}

}  // namespace

QList<GuiAnimationSheet::Pixels> GuiAnimationSheet::framesByName(const QString& prefix,
                                                                 const QStringList& atlasNames,
                                                                 double scalingFactor) {
  log::Logger& logger = BrisloGuiModule::logger();
  if (prefix.isEmpty()) {
    logger.exception("prefix's length must be provided and length must be longer than 0", kClass);
  }
  QList<Pixels> frames;
  // An empty list would search no atlas at all, so it is replaced by one entry that stands for the
  // default atlas.
  const QStringList defaultAtlas{QString()};
  for (const BitmapDataDesc& picture :
       picturesOf(prefix, atlasNames.isEmpty() ? defaultAtlas : atlasNames, scalingFactor)) {
    frames += picture.bitmapdata;
  }
  if (frames.isEmpty())
    logger.exception("no bitmaps were found with prefix '" + prefix + "'", kClass);
  logger.info("found " + QString::number(frames.size()) + " bitmaps with prefix '" + prefix + "'");
  return frames;
}

Sheet GuiAnimationSheet::byFps(const QString& prefix, const QStringList& atlasNames,
                               const Options& options) {
  return make<GuiAnimationSheet>(framesByName(prefix, atlasNames, options.scalingFactor), options);
}

Sheet GuiAnimationSheet::fromSingleAtlas(const QString& prefix, const QString& atlas,
                                         const Options& options) {
  return byFps(prefix, {atlas}, options);
}

Sheet GuiAnimationSheet::fromBitmapSequence(const QList<Pixels>& frames, const Options& options) {
  return make<GuiAnimationSheet>(frames, options);
}

QList<GuiAnimationSheet::Pixels> GuiAnimationSheet::framesOf(
    const QList<Ref<platform::Bitmap>>& bitmaps) {
  QList<Pixels> frames;
  for (const Ref<platform::Bitmap>& bitmap : bitmaps) {
    // Dropping a null moves later pictures forward: in A, null, B the picture B gets index 1,
    // which labels have to take into account.
    if (bitmap) frames += bitmap->pixels();
  }
  return frames;
}

Sheet GuiAnimationSheet::fromBitmapArray(const QList<Ref<platform::Bitmap>>& bitmaps,
                                         const Options& options) {
  return make<GuiAnimationSheet>(framesOf(bitmaps), options);
}

// Clips.

QRectF GuiAnimationSheet::getMaxRect(platform::Clip& clip) {
  // Starts at 0, so the corner can only move left and up. Bounds of 50 x 40 at (-10, -5) and 60 x
  // 30 at (-4, -2) give the corner (-10, -5) and the size 60 x 40.
  QPointF corner;
  QSizeF size(0, 0);
  for (int frame = 1; frame <= clip.totalFrames(); ++frame) {
    clip.showFrame(frame);
    const QRectF bounds = clip.getBounds();
    corner = {std::min(corner.x(), std::trunc(bounds.x())),
              std::min(corner.y(), std::trunc(bounds.y()))};
    size = size.expandedTo({std::trunc(bounds.width()), std::trunc(bounds.height())});
  }
  return {corner, size};
}

// Draws the frames on canvases of one size and with one shift, so that the pictures stay aligned
// with each other. Leaves the clip on its last frame.
static QList<GuiAnimationSheet::Pixels> render(platform::Clip& clip, double factor) {
  const QRectF area = GuiAnimationSheet::getMaxRect(clip);
  QList<GuiAnimationSheet::Pixels> frames;
  for (int frame = 1; frame <= clip.totalFrames(); ++frame) {
    clip.showFrame(frame);
    // A size of 60 x 40 with the corner (-10, -5) makes a canvas of 70 x 45. The minimum of 1
    // gives an empty clip a valid canvas.
    const auto canvas = make<platform::Pixels>(std::max(area.width() - area.x(), 1.0),
                                               std::max(area.height() - area.y(), 1.0), true, 0);
    canvas->draw(clip, {1, 1, -area.x(), -area.y()}, true);
    frames += utils::BitmapTools::ScaleToBitmapData(canvas, factor);
  }
  return frames;
}

QList<GuiAnimationSheet::Pixels> GuiAnimationSheet::framesOf(const Ref<platform::Clip>& clip,
                                                             double scalingFactor) {
  struct SpriteSheetAnimationDesc {
    platform::Weak<platform::Clip> clip;
    double factor;
    QList<Pixels> frames;
  };
  static platform::PerRun<QList<SpriteSheetAnimationDesc>> cache;
  const double factor = factorOf(scalingFactor);
  // The cache holds clips weakly, so this also drops the pictures of clips that are gone.
  cache->removeIf([](const SpriteSheetAnimationDesc& entry) { return !entry.clip; });
  for (const SpriteSheetAnimationDesc& entry : *cache) {
    // Sheets from the same entry share the picture objects, so disposing of them in one sheet
    // affects the others.
    if (entry.clip.get() == clip.get() && entry.factor == factor) return entry.frames;
  }
  cache->append({platform::Weak<platform::Clip>(clip), factor, render(*clip, factor)});
  return cache->last().frames;
}

Sheet GuiAnimationSheet::fromAnimatedClip(const Ref<platform::Clip>& clip, const Options& options) {
  return make<GuiAnimationSheet>(framesOf(clip, options.scalingFactor), options);
}

// Videos.

void GuiAnimationSheet::fromFLV(const QString& address,
                                const std::function<void(const Sheet&)>& onComplete,
                                const std::function<void(double percent)>& onProgress,
                                double scalingFactor) {
  struct Conversions {
    Ref<FLVConverter> converter = make<FLVConverter>();
    QHash<std::pair<QString, double>, Sheet> sheets;
  };
  static platform::PerRun<Conversions> conversions;
  const std::pair key(address, factorOf(scalingFactor));
  const Sheet known = conversions->sheets.value(key);
  // A destroyed sheet has lost its pictures, so the video is converted again. Otherwise the
  // callback runs at once, and callers share one sheet and its playing state.
  if (known && !known->destroyed_) return onComplete(known);
  const auto finish = [key, onComplete](const QList<Pixels>& frames) {
    // Not stored, so the next request tries the conversion again.
    if (frames.isEmpty()) return onComplete(nullptr);
    // Without options the sheet runs at the stage's frame rate, at which the converter took the
    // pictures.
    onComplete(conversions->sheets[key] = fromBitmapSequence(frames));
  };
  // The calls share one converter, so starting this conversion cancels one that is still running.
  conversions->converter->convert(address, finish, onProgress, key.second);
}

}  // namespace kit::guiModule::gui
