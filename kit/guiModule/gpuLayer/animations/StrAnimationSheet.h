/*
 * Declares the animation sheet of the GPU layer, with static factories for its sources and a hook
 * that changes the type of its event. The factories return a finished sheet, except `fromFLV`,
 * which hands it to a callback.
 */
#pragma once

#include "kit/guiModule/gpuLayer/OnGpuLayer.h"
#include "kit/guiModule/gpuLayer/events/FrameEvent.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace kit::guiModule::gpuLayer {

// Sends `FrameEvent::FRAME_PLAYED` instead of `GuiFrameEvent::FRAME_PLAYED`.
class StrAnimationSheet : public OnGpuLayer<gui::GuiAnimationSheet> {
 public:
  using Sheet = platform::Ref<StrAnimationSheet>;

  StrAnimationSheet(const QList<Pixels>& frames, const Options& options);

  static Sheet byFps(const QString& prefix, const QStringList& atlasNames = {},
                     const Options& options = {});
  // `options.scalingFactor` plays no part in making these frames.
  static Sheet fromBitmapArray(const QList<platform::Ref<platform::Bitmap>>& bitmaps,
                               const Options& options = {});
  // `options.scalingFactor` is used when the clip is turned into frames.
  static Sheet fromAnimatedClip(const platform::Ref<platform::Clip>& clip,
                                const Options& options = {});
  // Each caller gets a sheet of its own, which shares the pictures of the video.
  static void fromFLV(const QString& address, const std::function<void(const Sheet&)>& onComplete,
                      const std::function<void(double percent)>& onProgress = {},
                      double scalingFactor = kDefault);

  platform::Ref<platform::Object> clone() override;

 protected:
  // The label becomes the `frameName` of the event.
  platform::Ref<platform::Event> framePlayed(const QString& label) const override;
};

}  // namespace kit::guiModule::gpuLayer
