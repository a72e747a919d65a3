#pragma once

#include "client/assets/ScrollAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::gameElements {

// Chooses a place in a list: two arrows and a dragger on a track. Sends "change". The arrows stop
// one short of the end that the dragger reaches.
class Scroll : public devlib::display::ViewController<assets::ScrollAssets> {
 public:
  using ViewController::ViewController;

  int max() const { return max_; }
  // Without anything to scroll the view is hidden.
  void setMax(int max);
  void setStep(int step) { step_ = step; }
  int value() const { return value_; }
  void setValue(int value);
  double percentValue() const { return max_ > 0 ? double(value_) / max_ : 0; }

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  void onUp();
  void onDown();
  void onPress();
  void onMove();
  void onRelease();
  void placeDragger();
  // Where the dragger may go.
  QRectF track() const;

  int max_ = 0;
  int step_ = 1;
  int value_ = 0;
  Weak<platform::Stage> draggedOn_;
};

}  // namespace der2::gameElements
