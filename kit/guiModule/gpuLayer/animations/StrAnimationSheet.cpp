/*
 * Builds animation sheets for the GPU layer from atlas names, bitmaps, a clip or a video. The
 * factories let the base class turn their source into frames and hand these to the one
 * constructor, which passes the id through `idFor`. A clone takes the same route with the current
 * frames.
 */
#include "kit/guiModule/gpuLayer/animations/StrAnimationSheet.h"

namespace kit::guiModule::gpuLayer {

using platform::make;
using platform::Ref;
using Sheet = StrAnimationSheet::Sheet;

namespace {

// Works on a copy, so the caller's options keep their id.
gui::GuiAnimationOptions withId(gui::GuiAnimationOptions options) {
  options.id = idFor(options.id);
  return options;
}

}  // namespace

StrAnimationSheet::StrAnimationSheet(const QList<Pixels>& frames, const Options& options)
    : OnGpuLayer(frames, withId(options)) {}

Sheet StrAnimationSheet::byFps(const QString& prefix, const QStringList& atlasNames,
                               const Options& options) {
  // The scaling factor is needed here already, to make the frames.
  return make<StrAnimationSheet>(framesByName(prefix, atlasNames, options.scalingFactor), options);
}

Sheet StrAnimationSheet::fromBitmapArray(const QList<Ref<platform::Bitmap>>& bitmaps,
                                         const Options& options) {
  return make<StrAnimationSheet>(framesOf(bitmaps), options);
}

Sheet StrAnimationSheet::fromAnimatedClip(const Ref<platform::Clip>& clip, const Options& options) {
  return make<StrAnimationSheet>(framesOf(clip, options.scalingFactor), options);
}

void StrAnimationSheet::fromFLV(const QString& address,
                                const std::function<void(const Sheet&)>& onComplete,
                                const std::function<void(double percent)>& onProgress,
                                double scalingFactor) {
  const auto finish = [onComplete](const Ref<GuiAnimationSheet>& video) {
    // A null video reaches the caller as a null sheet. Otherwise the sheet gets default options,
    // because `scalingFactor` has gone to the base's loader.
    onComplete(video ? make<StrAnimationSheet>(video->frames(), Options()) : nullptr);
  };
  GuiAnimationSheet::fromFLV(address, finish, onProgress, scalingFactor);
}

Ref<platform::Object> StrAnimationSheet::clone() {
  return make<StrAnimationSheet>(frames(), optionsForClone());
}

Ref<platform::Event> StrAnimationSheet::framePlayed(const QString& label) const {
  return make<FrameEvent>(FrameEvent::FRAME_PLAYED, label);
}

}  // namespace kit::guiModule::gpuLayer
