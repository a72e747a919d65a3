/*
 * Declares the invitation to connect a guest's account: its view, its mediator and the command
 * that opens it. The mediator does not connect anything itself but hands a tap on connectBtn to
 * another command.
 */
#pragma once

#include "client/assets/DialogAssets.h"
#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/Names.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"

namespace der2::main::view::fbConnect {

void registerFBConnect(common::StartupRows& rows);

class FBConnectAssets : public assets::DialogBasicAssets {
 public:
  FBConnectAssets();

  using Text = Ref<gameElements::GuiTextField>;
  // An empty element at first; the view's constructor stacks the button's layers in it.
  const Ref<kit::guiModule::gui::GuiElement> connectBtn = make<kit::guiModule::gui::GuiElement>();
  const Text fbLoginText;
  // The length of this list decides how many bonus texts the mediator looks up.
  const QList<Text> bonusTexts;
};

// Offers to connect a guest's account to the social network.
class FBConnectMediator
    : public common::ViewMediator<FBConnectAssets, common::AbstractPopupMediator> {
 public:
  inline static const QString NAME = QStringLiteral("FBConnectMediator");

  explicit FBConnectMediator(const Ref<FBConnectAssets>& view);
  QString name() const override { return NAME; }
  void onRegister() override;

 private:
  void onConnect();
};

class ShowFBConnectCommand : public common::AbstractCommand {
 public:
  // May open nothing and show an alert instead, if connecting is refused at the moment.
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::fbConnect
