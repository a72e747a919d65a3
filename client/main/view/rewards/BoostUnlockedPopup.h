#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/gameTable/TableValues.h"
#include "client/main/view/rewards/RewardParts.h"

namespace der2::main::view::rewards {

void registerBoostUnlocked(common::StartupRows& rows);

// The picture of a boost, by its id.
class BoostClip : public kit::guiModule::gui::GuiElement {
 public:
  void selectFrame(const QString& boostId);
};

class BoostUnlockDialogAssets : public assets::DialogBasicAssets {
 public:
  BoostUnlockDialogAssets();
  void showBoost(const QString& id);

  const Ref<BoostClip> boostIcon_mc = make<BoostClip>();
  const Ref<gameElements::GuiTextField> headerF = goldText(26, {150, 97, 600, 36});
  const Ref<gameElements::GuiTextField> boostNameTxt = goldText(46, {60, 129, 780, 62});
  const Ref<gameElements::GuiTextField> descriptionF = goldText(26, {60, 409, 780, 98});
  const Ref<gameElements::TitledGuiButton> okBtn;
  const Ref<ShareRow> shareRow;
};

// Announces a new boost. After the dialog, an arrow on the table points at the boost.
class BoostUnlockedPopup
    : public common::ViewMediator<BoostUnlockDialogAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("BoostUnlockedPopup");
  using Boosts = QList<Ref<gameTable::Boost>>;

  explicit BoostUnlockedPopup(const Ref<BoostUnlockDialogAssets>& view);
  QString name() const override { return NAME; }
  void onRegister() override;
  // The ids of the new boosts.
  void show(const Value& data) override;
  void close() override;
  // The boosts that the table has listed last.
  Boosts boosts() const { return boosts_; }

 private:
  void respondToBoostsUpdate(const Value& boosts);

  Boosts boosts_;
  QStringList unlocked_;
  // The boost that friends are told about.
  Ref<gameTable::Boost> boost_;
};

}  // namespace der2::main::view::rewards
