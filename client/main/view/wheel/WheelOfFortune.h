#pragma once

#include "client/main/view/wheel/WheelOfFortuneAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::main::view::wheel {

// Turns the wheel, which ticks as it goes.
class SimpleWheel : public devlib::display::ViewController<WheelAssets> {
 public:
  static constexpr double SHORTEST_SPIN = 1500;  // milliseconds

  using ViewController::ViewController;

  // Ten turns in ten seconds.
  void spin();
  // Turns the wheel further, to this angle, then calls back. A spin that has been shorter than
  // `SHORTEST_SPIN` continues first.
  void rotateTo(double angle, const platform::Callback& whenThere);

 protected:
  void tearDown() override;

 private:
  void turn(double angle, double seconds, const platform::Callback& whenThere = {});
  void tick();

  double spinStart_ = 0;
  double lastTick_ = 0;
};

// The wheel with its prizes and its button. Sends "run" when the player wants a spin.
class WheelOfFortune : public devlib::display::ViewController<WheelOfFortuneAssets> {
 public:
  inline static const QString RUN = QStringLiteral("run");

  explicit WheelOfFortune(const Ref<WheelOfFortuneAssets>& view);

  // The slices show these values in order, repeated if there are more slices.
  void setValues(const QList<int>& values);
  void spin() { wheel_->spin(); }
  // Ends the spin with the pointer on this prize.
  void stopAtValue(int prize, const platform::Callback& whenThere);
  bool runEnabled() const { return runEnabled_; }
  // While disabled, the button hides its caption to make room for the prize.
  void setRunEnabled(bool enabled);

 private:
  void press();
  void click();
  void askForRun();

  const Ref<SimpleWheel> wheel_;
  QList<int> values_;
  bool runEnabled_ = true;
  bool pressed_ = false;
};

}  // namespace der2::main::view::wheel
