#pragma once

#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/LocalizedAnimation.h"
#include "client/main/view/header/RadiquelSpinAssets.h"
#include "client/main/view/wheel/WheelOfFortune.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "platform/Clock.h"

namespace der2::main::view::wheel {

void registerWheel(common::StartupRows& rows);

// The wheel of fortune, and the header's button that opens it. One spin is free every few hours;
// the others cost Fenniks.
class WheelOfFortuneMediator
    : public common::ViewMediator<WheelOfFortuneAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("WheelOfFortuneMediator");

  WheelOfFortuneMediator(const Ref<WheelOfFortuneAssets>& view,
                         const Ref<platform::DisplayObject>& opener);
  ~WheelOfFortuneMediator() override;

  QString name() const override { return "WheelOfFortune"; }
  // With {"quest": true}, the prizes are multiplied and the spin is free.
  void show(const Value& data) override;

 private:
  static WheelOfFortuneProxy& model() { return *WheelOfFortuneProxy::current(); }

  void writeCaptions();
  void open(const Value& data);
  void openWithConfig(const Value& data);
  void onOpener();
  void onConfig();
  void fillSlices();

  void onRun();
  void offerCoins();
  void showTutorialPrize();
  void onResult(const Value& result);
  void onFailure(const Value& result);
  void onStopped(const Value& result);
  void onPrizeShown();

  void countDown();
  void tick();
  void updateLabels();
  void onDeactivate();
  void onActivate();

  const Ref<header::RadiquelSpinAssets> opener_;
  const Ref<WheelOfFortune> wheel_;
  const Ref<gameElements::LocalizedAnimation> prize_;
  bool isQuest_ = false;
  bool hasLostSpin_ = false;
  // The value of `isQuest_` when the current spin began. The dialog may have been opened again
  // since, for the other kind of spin.
  bool spinsForQuest_ = false;
  double runAt_ = 0;
  platform::TimerHandle countdown_ = 0;
  std::int64_t leftAt_ = 0;
  std::int64_t tickedAt_ = 0;
};

}  // namespace der2::main::view::wheel
