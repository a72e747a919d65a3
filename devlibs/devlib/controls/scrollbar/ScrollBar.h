#pragma once

#include "devlibs/devlib/controls/scrollbar/Scrollers.h"
#include "platform/Clock.h"
#include "platform/Container.h"
#include "platform/InputEvents.h"

namespace devlib::controls::scrollbar {

// A thumb that is dragged up and down. Sends "change" as it moves and "drop" at its release.
class ThumbLogic : public platform::EventDispatcher {
 public:
  inline static const QString CHANGE = QStringLiteral("change");
  inline static const QString DROP = QStringLiteral("drop");

  explicit ThumbLogic(const platform::Ref<platform::Container>& view);

  void setDragBounds(QRectF bounds);
  // From 0 to 1, to the nearest hundredth.
  double scroll() const;
  void setScroll(double scroll);
  bool enabled() const { return view_->takesPointer(); }
  void setEnabled(bool enabled);

 private:
  void onDown();
  void onMove();
  void onUp();

  platform::Ref<platform::Container> view_;
  platform::Weak<platform::Stage> stage_;
  QRectF bounds_;
};

// Moves a scroller by two arrows and an optional thumb on a track, whose views the caller supplies.
// A pressed arrow goes on scrolling until the pointer is released anywhere.
class ScrollBar : public platform::EventDispatcher {
 public:
  using Part = platform::Ref<platform::Container>;

  ScrollBar(const Part& up, const Part& down, const Part& thumb = nullptr,
            const Part& track = nullptr, bool hideIdleSlider = true, bool hideIdleButtons = false);
  ~ScrollBar() override;

  // An `AbstractScroller` or a text field. Must be set before anything else.
  void setTarget(const platform::Ref<platform::Object>& target);
  double scroll() const { return scroll_; }
  void setScroll(double scroll);
  void setScrollStep(int step);
  void setSnapping(bool snapping);
  void setMouseWheelMultiplier(int multiplier) { wheelSteps_ = multiplier; }
  void setMouseWheelTarget(const platform::Ref<platform::DisplayObject>& target);
  int height() const;
  void setHeight(int height);
  bool isNeeded() const { return !thumbLogic_ || thumbLogic_->enabled(); }
  void update();
  void setHideIdleButtons(bool hide) { hidesButtons_ = hide; }
  void setHideIdleSlider(bool hide) { hidesSlider_ = hide; }

 private:
  void setEnabled(bool enabled);
  void updateThumb();
  void renewDragBounds();
  void listenToArrow(const Part& arrow, int direction);
  void press(const Part& arrow, int direction);
  void repeat(int direction);
  void release();
  void step(int steps);
  void onThumbMove();
  void onThumbDrop();
  void onTrackClick();
  void onWheel(const platform::PointerEvent& event);

  Part up_;
  Part down_;
  Part thumb_;
  Part track_;
  bool hidesSlider_;
  bool hidesButtons_;
  double downMargin_ = 0;
  double trackMargin_ = 0;
  double scroll_ = 0;
  platform::Ref<ThumbLogic> thumbLogic_;
  platform::Ref<AbstractScroller> scroller_;
  int scrollStep_ = 0;
  int wheelSteps_ = 1;
  platform::Ref<platform::DisplayObject> wheelTarget_;
  platform::Weak<platform::Stage> pressedOn_;
  platform::TimerHandle timer_ = 0;
};

}  // namespace devlib::controls::scrollbar
