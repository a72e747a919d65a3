#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/Names.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"

namespace der2::main::view::questions {

void registerLikeDialog(common::StartupRows& rows);

class LikeDialogAssets : public assets::DialogBasicAssets {
 public:
  LikeDialogAssets();

  const Ref<gameElements::GuiTextField> someLoveTxt;
  const Ref<gameElements::GuiTextField> getChipsTxt;
};

// Asks the player to like the game's page. Phones have no button for that: they start with "like"
// set to "1", which keeps the dialog closed.
class LikePopupMediator
    : public common::ViewMediator<LikeDialogAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("LikePopupMediator");

  explicit LikePopupMediator(const Ref<LikeDialogAssets>& view);
  QString name() const override { return "LikePopup"; }
  void show(const Value& data) override;
  void close() override;

 private:
  void onLiked();
};

class ShowLikeDialogCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::questions
