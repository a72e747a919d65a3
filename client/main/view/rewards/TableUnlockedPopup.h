#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/common/actions/GameActions.h"
#include "client/lobby/TableDefinitionVO.h"
#include "client/main/view/rewards/RewardParts.h"

namespace der2::main::view::rewards {

void registerTableUnlocked(common::StartupRows& rows);

class UnlockTableDialogAssets : public assets::DialogBasicAssets {
 public:
  UnlockTableDialogAssets();
  // Shows the table's picture behind the texts.
  void setTable(const QString& unlockAssetPath);
  // Shows both amounts centred, each with a chip. An empty text hides its line.
  void showFigures(const QString& cardValue, const QString& bonus);

  const Ref<gameElements::GuiTextField> unlockTxt = goldText(33, {190, 140, 520, 120});
  const Ref<gameElements::TitledGuiButton> playNowBtn;
  const Ref<ShareRow> shareRow;

 private:
  struct Figure {
    Ref<gameElements::GuiTextField> text;
    Ref<kit::guiModule::gui::GuiBitmap> chip;
  };
  Figure figure(double y);
  void show(const Figure& figure, const QString& text);

  const Ref<platform::Container> tableContainer_ = make<platform::Container>();
  const Figure cardValue_;
  const Figure bonus_;
};

// Announces that a new table is open to the player. He gets its chips however he leaves the dialog.
class TableUnlockedPopup
    : public common::ViewMediator<UnlockTableDialogAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("TableUnlockedPopup");

  explicit TableUnlockedPopup(const Ref<UnlockTableDialogAssets>& view)
      : ViewMediator(NAME, view) {}
  QString name() const override { return NAME; }
  void onRegister() override;
  // {"table": a `TableDefinitionVO`, "ticket"}
  void show(const Value& data) override;
  void close() override;

 private:
  void playNow();
  void tellFriends();

  Ref<lobby::TableDefinitionVO> table_;
  QString ticket_;
  bool movedOn_ = false;
};

// Asks whether the player wants to move on to a table with higher stakes once his game has ended.
// The question closes when he leaves his table.
class AskToMoveToHigherStakesAction : public common::actions::ShowAlertAction {
 public:
  // `table` is the server's record.
  AskToMoveToHigherStakesAction(const QString& text, const Value& table, int priority);
  void execute() override;

 private:
  void ask();
};

}  // namespace der2::main::view::rewards
