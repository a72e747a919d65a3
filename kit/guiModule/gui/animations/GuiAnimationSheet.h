#pragma once

#include <QMap>
#include <limits>

#include "kit/animator/Animator.h"
#include "kit/guiModule/gui/animations/GuiFrameEvent.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace kit::guiModule::gui {

struct GuiAnimationOptions {
  // NaN for the stage's frame rate.
  double fps = std::numeric_limits<double>::quiet_NaN();
  QMap<QString, int> labels = {};
  QList<int> playOrder = {};
  double scalingFactor = Settings::kDefault;
  QString id = {};
};

// Plays a list of pictures, usually those of an atlas whose names have the same prefix. Sends
// "complete" 50 ms after each pass. Playing forwards never shows the last picture: a loop shows the
// first one instead.
class GuiAnimationSheet : public GuiBitmap, public animator::ITimeManageable {
 public:
  using Pixels = platform::Ref<platform::Pixels>;
  using Sheet = platform::Ref<GuiAnimationSheet>;
  static constexpr double kStageRate = std::numeric_limits<double>::quiet_NaN();

  using Options = GuiAnimationOptions;

  GuiAnimationSheet(const QList<Pixels>& frames, const Options& options);

  // Uses the default atlas if none is named. Pictures of several atlases are sorted by name.
  static Sheet byFps(const QString& prefix, const QStringList& atlasNames = {},
                     const Options& options = {});
  static Sheet fromSingleAtlas(const QString& prefix, const QString& atlas = {},
                               const Options& options = {});
  static Sheet fromBitmapSequence(const QList<Pixels>& frames, const Options& options = {});
  static Sheet fromBitmapArray(const QList<platform::Ref<platform::Bitmap>>& bitmaps,
                               const Options& options = {});
  // Renders each clip only once per scaling factor.
  static Sheet fromAnimatedClip(const platform::Ref<platform::Clip>& clip,
                                const Options& options = {});
  static QRectF getMaxRect(platform::Clip& clip);
  // Converts each video only once per scaling factor. Null if the video has no pictures.
  static void fromFLV(const QString& address, const std::function<void(const Sheet&)>& onComplete,
                      const std::function<void(double percent)>& onProgress = {},
                      double scalingFactor = kDefault);

  // Replaces the pictures, and goes back to the first one.
  void initTextures(const QList<Pixels>& frames, double fps = kStageRate);
  void play(bool loop = true, bool reverse = false);
  // `frame` is a label or a number, starting at 1.
  void playFromFrame(const platform::Value& frame, bool loop = true, bool stopAtNextFrame = true,
                     bool reverse = false);
  void selectFrame(const platform::Value& frame);
  void stop() { selectFrame(1); }
  // Keeps the current picture. The next `play` counts the time from 0, so this picture stays until
  // the time of all earlier pictures has passed too.
  void pause();
  bool advanceTime(double seconds) override;
  bool advance() override;
  void submitLabel(const QString& name, int frameIndex);

  const QList<Pixels>& frames() const { return frames_; }
  int totalFrames() const { return static_cast<int>(frames_.size()); }
  int numFrames() const { return totalFrames(); }
  int lastFrame() const { return last_; }
  int currentFrame() const { return counter_; }
  void setCurrentFrame(int frame) { counter_ = frame; }
  bool autoHandleAnimator() const override { return autoHandleAnimator_; }
  bool rests() const override { return loop_ && isOnStage() && !isShown(); }
  void setAutoHandleAnimator(bool handle) { autoHandleAnimator_ = handle; }
  bool isPlaying() const { return playing_; }
  bool loop() const { return loop_; }
  void setLoop(bool loop) { loop_ = loop; }

  void destroy() override;
  platform::Ref<platform::Object> clone() override;

  bool disposeBitmapDataAfterPlay = false;

 protected:
  // The pictures for the static functions above.
  static QList<Pixels> framesByName(const QString& prefix, const QStringList& atlasNames,
                                    double scalingFactor);
  static QList<Pixels> framesOf(const QList<platform::Ref<platform::Bitmap>>& bitmaps);
  static QList<Pixels> framesOf(const platform::Ref<platform::Clip>& clip, double scalingFactor);
  Options optionsForClone() const { return {kStageRate, labels_, playOrder_, kDefault, {}}; }
  virtual platform::Ref<platform::Event> framePlayed(const QString& label) const;

 private:
  struct PlaySection {
    int start;
    int end;
  };

  void start(bool loop);
  void halt();
  int startIndex() const { return section_ ? section_->start : 0; }
  int endIndex() const { return section_ ? section_->end : last_; }
  int ordered(int index) const;
  int indexOf(const platform::Value& frame, bool& isLabel) const;
  PlaySection sectionFrom(int index) const;
  void showFrame(int index);
  void scheduleComplete();

  QList<Pixels> frames_;
  QMap<QString, int> labels_;
  QList<int> playOrder_;
  int last_ = 0;
  double frameTime_ = 0;
  double total_ = 0;
  double time_ = 0;
  int counter_ = 0;
  std::optional<PlaySection> section_;
  bool reverse_ = false;
  bool loop_ = false;
  bool playing_ = false;
  bool autoHandleAnimator_ = true;
  bool destroyed_ = false;
};

}  // namespace kit::guiModule::gui
