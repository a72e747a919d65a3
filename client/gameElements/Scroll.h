#pragma once

#include "client/assets/ScrollAssets.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/InputEvents.h"

namespace der2::gameElements {

// Chooses a place in a list: two arrows and a dragger on a track, and the list itself, which can be
// pulled. Sends "change". Arrows and list stop one short of the end that the dragger reaches.
class Scroll : public devlib::display::ViewController<assets::ScrollAssets> {
 public:
  using ViewController::ViewController;

  int max() const { return max_; }
  // Without anything to scroll the view is hidden.
  void setMax(int max);
  void setStep(int step) { step_ = step; }
  int value() const { return value_; }
  void setValue(int value);
  // So many pixels lie between its places. Who pulls it taps nothing in it.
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
  // Where the dragger may go.
  QRectF track() const;

  int max_ = 0;
  int step_ = 1;
  int value_ = 0;
  Weak<platform::Stage> draggedOn_;
  platform::Callback moved_;
  // Of the list: where value 0 would be under the finger.
  double distance_ = 1;
  double origin_ = 0;
  bool pulled_ = false;
};

}  // namespace der2::gameElements
