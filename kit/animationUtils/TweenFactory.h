#pragma once

#include <limits>

#include "platform/Callback.h"

namespace kit::animationUtils {

// Animates numeric properties of an object. Times are in seconds. In `vars`, an entry with the name
// of a property gives its end value, or its start value for `tweenFrom`. "delay", "ease",
// "onStart", "onUpdate", "onComplete", "onCompleteParams", "loop" ("osc" or "loop") and "numLoops"
// control the tween, which counts "numLoops" down in the caller's object. Other entries are logged
// and ignored.
//
//   TweenFactory::tweenTo(splash, 0.7, Value::object({{"alpha", 0}, {"ease", Cubic::easeOut}}));
//
// Until it ends, a tween keeps the owner of "onComplete" alive, unless it loops or is paused. It
// does not keep its target alive, and ends without a callback when that is gone.
class TweenFactory : public platform::Object {
 public:
  inline static const QString OSCILLATE = QStringLiteral("osc");
  inline static const QString LOOP = QStringLiteral("loop");

  static platform::Ref<TweenFactory> tweenTo(const platform::Ref<platform::Object>& target,
                                             double seconds, const platform::Value& vars);
  static platform::Ref<TweenFactory> tweenFrom(const platform::Ref<platform::Object>& target,
                                               double seconds, const platform::Value& vars);
  // Calls no callbacks. With `completeAnimation`, the properties jump to their end values.
  static void removeTweensOf(const platform::Object* target, bool completeAnimation = true);
  static void removeAllTweens(bool completeAnimation = true);
  static bool noTweensLeftOfObj(const platform::Object* target);
  static bool noTweensLeft();

  // The speed factor of all tweens, from 0 to 100.
  static double staticTimeWarp();
  static void setStaticTimeWarp(double warp);
  static void timewarpAll(double destTimeFactor = 0.3, double warpTweenTimeSec = 0);

  TweenFactory(const platform::Ref<platform::Object>& target, double seconds,
               const platform::Value& vars, bool from = false);

  void pause();
  void resume();
  void completeAllMovements();
  // The speed factor of this tween, from 0 to 100.
  double timeFactor() const { return timeFactor_; }
  void setTimeFactor(double factor);
  void timewarp(double destTimeFactor = 0.3, double warpTweenTimeSec = 0);

  bool hasNumber(QStringView name) const override;
  double number(QStringView name) const override;
  void setNumber(QStringView name, double value) override;

 private:
  struct TweenDesc {
    QString prop;
    double start;
    double delta;
  };
  class Registry;
  static Registry& registry();
  static void remove(const QList<platform::Ref<TweenFactory>>& tweens, bool completeAnimation);

  void startCycle(bool from);
  // Registers the tween as the latest one.
  void run();
  void advance(double time);
  void endCycle();
  void startAgain(const QString& loop);
  void callBack();
  void dispose();

  platform::Weak<platform::Object> target_;
  platform::Value vars_;
  // The owner of "onComplete", kept alive unless the tween loops or is paused.
  platform::Ref<platform::Object> waiting_;
  double duration_;
  double delay_ = 0;
  double startTime_ = 0;
  QList<TweenDesc> movements_;
  bool from_;
  bool started_ = false;
  bool running_ = false;
  bool paused_ = false;
  double done_ = 0;
  double timeFactor_ = 1;
  platform::Ref<TweenFactory> warp_;
  platform::Callback ease_;
};

}  // namespace kit::animationUtils
