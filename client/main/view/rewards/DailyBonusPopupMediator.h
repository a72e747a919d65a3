/*
 * Declares the mediator between the daily bonus view and the wallet, which shows a bonus and
 * commits its ticket.
 */
#pragma once

#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/main/view/rewards/DailyBonusAssets.h"

namespace der2::main::view::rewards {

void registerDailyBonus(common::StartupRows& rows);

// The daily bonus. Only the collect button credits its chips.
class DailyBonusPopupMediator
    : public common::ViewMediator<DailyBonusAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("DailyBonusPopupMediator");

  explicit DailyBonusPopupMediator(const Ref<DailyBonusAssets>& view) : ViewMediator(NAME, view) {}
  void onRegister() override;
  // {"reward": a `DailyBonusVO`}
  void show(const Value& data) override;
  // Stops the view's animations before the base closes the popup.
  void close() override;

 private:
  void collect();

  // Null until the first show(). collect() reads it unchecked, so it must not run earlier.
  Ref<common::DailyBonusVO> bonus_;
};

}  // namespace der2::main::view::rewards
