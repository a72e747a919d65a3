#pragma once

#include <QMap>
#include <limits>

#include "kit/animator/Animator.h"
#include "kit/guiModule/gui/animations/GuiFrameEvent.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace kit::guiModule::gui {

struct GuiAnimationOptions {
  // Not a number: the stage's own.
  double fps = std::numeric_limits<double>::quiet_NaN();
  QMap<QString, int> labels = {};
  QList<int> playOrder = {};
  double scalingFactor = Settings::kDefault;
  QString id = {};
};

// Plays a list of pictures, as a rule those of an atlas whose names begin alike. Sends "complete"
// 50 ms after a pass. Playing never shows the last frame: a loop ends on a repeat of its first.
class GuiAnimationSheet : public GuiBitmap, public animator::ITimeManageable {
 public:
  using Pixels = platform::Ref<platform::Pixels>;
  using Sheet = platform::Ref<GuiAnimationSheet>;
  static constexpr double kStageRate = std::numeric_limits<double>::quiet_NaN();

  using Options = GuiAnimationOptions;

  GuiAnimationSheet(const QList<Pixels>& frames, const Options& options);

  // Of the default atlas when none is named. The pictures of several are mixed by their names.
  static Sheet byFps(const QString& prefix, const QStringList& atlasNames = {},
                     const Options& options = {});
  static Sheet fromSingleAtlas(const QString& prefix, const QString& atlas = {},
                               const Options& options = {});
  static Sheet fromBitmapSequence(const QList<Pixels>& frames, const Options& options = {});
  static Sheet fromBitmapArray(const QList<platform::Ref<platform::Bitmap>>& bitmaps,
                               const Options& options = {});
  // Rendered once a clip and factor.
  static Sheet fromAnimatedClip(const platform::Ref<platform::Clip>& clip,
                                const Options& options = {});
  static QRectF getMaxRect(platform::Clip& clip);
  // Played once an address and factor. None comes of a video without a picture.
  static void fromFLV(const QString& address, const std::function<void(const Sheet&)>& onComplete,
                      const std::function<void(double percent)>& onProgress = {},
                      double scalingFactor = kDefault);

  // Other pictures in place of these. They play from the first on, at a rate of their own.
  void initTextures(const QList<Pixels>& frames, double fps = kStageRate);
  void play(bool loop = true, bool reverse = false);
  // A label, or a number from 1 on.
  void playFromFrame(const platform::Value& frame, bool loop = true, bool stopAtNextFrame = true,
                     bool reverse = false);
  void selectFrame(const platform::Value& frame);
  void stop() { selectFrame(1); }
  // The picture stays; the next `play` holds it until the time has caught up.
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
  // Where the static functions take the pictures from.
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
