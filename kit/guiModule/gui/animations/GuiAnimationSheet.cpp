/*
 * Plays pictures by adding up time. Starting submits the sheet to the animator, and pausing
 * removes it. advanceTime adds the elapsed seconds to time_ and moves counter_ on until it has
 * caught up, then advance shows the picture for that position or ends the pass. counter_ is a
 * position from 0, which reverse and the play order turn into a picture index only for showing. A
 * section limits playback to the stretch from one label to the next.
 */
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/utils/TimerUtils.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using platform::make;
using platform::Ref;
using platform::Value;

namespace {

const QString kClass = QStringLiteral("GuiAnimationSheet");
constexpr double kCompleteDelay = 50;
// Without it, rounding errors in sums of 1/30 s would skip pictures.
constexpr double kTolerance = 1e-6;

Ref<platform::Bitmap> firstOf(const QList<GuiAnimationSheet::Pixels>& frames) {
  if (frames.isEmpty())
    BrisloGuiModule::logger().exception("no bitmaps were found with prefix ''", kClass);
  return make<platform::Bitmap>(frames.first());
}

}  // namespace

GuiAnimationSheet::GuiAnimationSheet(const QList<Pixels>& frames, const Options& options)
    : GuiBitmap(QString(), QString(), kDefault, kDefault, kDefault, options.id, firstOf(frames)),
      labels_(options.labels),
      playOrder_(options.playOrder) {
  setSmoothing(true);
  initTextures(frames, options.fps);
}

void GuiAnimationSheet::initTextures(const QList<Pixels>& frames, double fps) {
  frames_ = frames;
  last_ = totalFrames() - 1;
  // At 25 fps, 4 pictures last 0.04 s each and 0.16 s in total; fps must not be 0.
  frameTime_ = 1 / (std::isnan(fps) ? GuiModuleSettings::STAGE_REF()->frameRate() : fps);
  total_ = frameTime_ * totalFrames();
  time_ = 0;
  counter_ = 0;
  setBitmapData(frames.value(0));
}

void GuiAnimationSheet::start(bool loop) {
  loop_ = loop;
  playing_ = true;
  animator::Animator::submitAnimation(this);
}

void GuiAnimationSheet::halt() {
  playing_ = false;
  time_ = 0;
}

void GuiAnimationSheet::play(bool loop, bool reverse) {
  reverse_ = reverse;
  section_.reset();
  start(loop);
}

int GuiAnimationSheet::indexOf(const Value& frame, bool& isLabel) const {
  const QString text = frame.toText();
  isLabel = labels_.contains(text);
  // A label wins over a number and already holds an index from 0. Numbers start at 1, so 3 gives
  // index 2, and 0 is taken as 1.
  if (isLabel) return labels_[text];
  const double number = platform::parseNumber(text);
  if (std::isnan(number)) throw platform::Error("Frame label '" + text + "' not found.");
  const int wanted = platform::toInt(number);
  const int limit = playOrder_.isEmpty() ? totalFrames() : static_cast<int>(playOrder_.size()) - 1;
  if (wanted > limit) {
    throw platform::Error("Cant go to frame number '" + QString::number(wanted) +
                          "'. animation length is '" + QString::number(last_) + "' frames.");
  }
  if (wanted < 0) {
    throw platform::Error("Cant go to frame number '" + QString::number(wanted) +
                          "'. animation frames start at '1'!");
  }
  return std::max(wanted, 1) - 1;
}

// From a label's frame to the next label's, or to the last frame.
GuiAnimationSheet::PlaySection GuiAnimationSheet::sectionFrom(int index) const {
  // With labels at 0, 10 and 20 in 30 pictures, index 10 gives the section 10 to 20, and index 20
  // gives 20 to 29.
  int end = last_;
  for (const int other : labels_) {
    if (other > index) end = std::min(end, other);
  }
  return {index, end};
}

void GuiAnimationSheet::playFromFrame(const Value& frame, bool loop, bool stopAtNextFrame,
                                      bool reverse) {
  reverse_ = reverse;
  bool isLabel = false;
  counter_ = indexOf(frame, isLabel);
  // Time has to match the position: at 25 fps, frame number 11 gives counter_ 10 and time_ 0.4.
  // From 0, the picture would first wait out the time of the earlier ones.
  time_ = counter_ * frameTime_;
  section_.reset();
  if (isLabel && stopAtNextFrame) section_ = sectionFrom(counter_);
  start(loop);
}

void GuiAnimationSheet::selectFrame(const Value& frame) {
  bool isLabel = false;
  counter_ = indexOf(frame, isLabel);
  pause();
  showFrame(ordered(counter_));
}

void GuiAnimationSheet::pause() {
  halt();
  animator::Animator::removeAnimation(this);
}

bool GuiAnimationSheet::advanceTime(double seconds) {
  if (frames_.isEmpty()) {
    halt();
    return false;
  }
  const bool atEnd = time_ >= total_ - kTolerance;
  if (loop_ && atEnd) {
    time_ = 0;
    counter_ = 0;
  }
  if (!playing_ || seconds == 0 || (atEnd && !loop_)) {
    halt();
    return false;
  }
  time_ += seconds;
  // Catches up after a slow frame: in ten pictures at 30 fps, a step of 0.1 s takes counter_ from
  // 0 to 3, and just the picture at 3 is shown.
  while (counter_ < totalFrames() && time_ >= (counter_ + 1) * frameTime_ - kTolerance) {
    if (counter_ != endIndex()) {
      ++counter_;
    } else if (loop_) {
      counter_ = startIndex();
      time_ = counter_ * frameTime_;
      scheduleComplete();
    } else {
      time_ = total_;
      break;
    }
  }
  return advance();
}

int GuiAnimationSheet::ordered(int index) const {
  // The order 2, 0, 1 turns position 0 into picture 2; a position past its end is used unchanged.
  return playOrder_.isEmpty() ? index : playOrder_.value(index, index);
}

bool GuiAnimationSheet::advance() {
  int limit = playOrder_.isEmpty() ? last_ : static_cast<int>(playOrder_.size()) - 1;
  if (section_) limit = ordered(reverse_ ? section_->start : section_->end);
  // Without a section or play order, 4 pictures have the limit 3. On reaching it a loop goes on at
  // 0, while a single pass ends without showing another picture.
  if (counter_ >= limit) {
    counter_ = startIndex();
    if (!loop_) {
      scheduleComplete();
      halt();
      return false;
    }
  }
  // counter_ counts up in both directions, so in reverse position 1 of 4 pictures shows picture 2.
  const int shown = reverse_ ? last_ - counter_ : counter_;
  showFrame(ordered(shown));
  const QString label = labels_.key(counter_);
  if (!label.isEmpty()) dispatchEvent(framePlayed(label));
  return true;
}

Ref<platform::Event> GuiAnimationSheet::framePlayed(const QString& label) const {
  return make<GuiFrameEvent>(GuiFrameEvent::FRAME_PLAYED, label);
}

void GuiAnimationSheet::showFrame(int index) {
  const Pixels before = bitmapData();
  setBitmapData(frames_.value(index));
  if (!disposeBitmapDataAfterPlay || before == bitmapData()) return;
  const qsizetype at = frames_.indexOf(before);
  // Emptied, not removed, so that counter_ and the labels keep their meaning. A later pass finds
  // null here.
  if (at >= 0) frames_[at] = nullptr;
  if (before) before->dispose();
}

void GuiAnimationSheet::scheduleComplete() {
  if (!hasEventListener("complete")) return;
  utils::TimerUtils::setTimeOut(platform::callback(this,
                                                   [this] {
                                                     if (!destroyed_) dispatchEvent("complete");
                                                   }),
                                kCompleteDelay);
}

// Takes an index from 0, unlike playFromFrame, whose numbers start at 1.
void GuiAnimationSheet::submitLabel(const QString& name, int frameIndex) {
  if (labels_.contains(name)) {
    throw platform::Error("Label re-use! Label \"" + name + "\" is already in use.");
  }
  if (frameIndex < 0 || frameIndex > last_) {
    throw platform::Error("Frame number entered is less than 0 or greater than totalFrames - 1");
  }
  labels_.insert(name, frameIndex);
}

void GuiAnimationSheet::destroy() {
  // Keeps the sheet alive to the end of this method, in case a step drops the last other
  // reference.
  const Ref<GuiAnimationSheet> self(this);
  GuiBitmap::destroy();
  destroyed_ = true;
  pause();
  frames_.clear();
  labels_.clear();
  playOrder_.clear();
  section_.reset();
}

Ref<platform::Object> GuiAnimationSheet::clone() {
  // The clone shares the picture objects, and needs at least one, so a destroyed sheet can't be
  // cloned.
  return make<GuiAnimationSheet>(frames_, optionsForClone());
}

}  // namespace kit::guiModule::gui
