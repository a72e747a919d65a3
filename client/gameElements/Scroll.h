#pragma once

#include "client/assets/ScrollAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/InputEvents.h"

namespace der2::gameElements {

// Chooses a position in a list by two arrows, by a dragger on a track, or by pulling the list
// itself. Sends "change". Arrows and list stop at `max` - 1, the dragger at `max`.
class Scroll : public devlib::display::ViewController<assets::ScrollAssets> {
 public:
  using ViewController::ViewController;

  int max() const { return max_; }
  // Hides the view if there is nothing to scroll.
  void setMax(int max);
  void setStep(int step) { step_ = step; }
  int value() const { return value_; }
  void setValue(int value);
  // `distance` is in pixels, from one position to the next. A pull does not count as a tap on the
  // item under the finger.
  void setList(const Ref<platform::Container>& list, double distance);
  double percentValue() const { return max_ > 0 ? double(value_) / max_ : 0; }

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  void onUp();
  void onDown();
  void onPress();
  void onMove();
  void onListPress(const platform::PointerEvent& event);
  void onPull();
  void onListClick(platform::Event& event);
  void follow(const platform::Callback& moved);
  void onRelease();
  void placeDragger();
  // The range of the dragger.
  QRectF track() const;

  int max_ = 0;
  int step_ = 1;
  int value_ = 0;
  Weak<platform::Stage> draggedOn_;
  platform::Callback moved_;
  // Pixels between two positions of the list, and where the pointer would be for value 0.
  double distance_ = 1;
  double origin_ = 0;
  bool pulled_ = false;
};

}  // namespace der2::gameElements
