#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/common/StageCover.h"
#include "client/common/actions/DialogsLock.h"
#include "client/gameElements/TitledGuiButton.h"
#include "platform/Clock.h"

namespace der2::main::view::fbConnect {

// "FbConnect": logs a guest in to the social network, then has the server tie his account to the
// one there, or give him the one that is tied to it already. Until the server has said so he stays
// the guest, and may try again. All taps and dialogs wait for the end, which a callback in the body
// is told.
class FacebookConnectCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  // Tells a player at a table to connect later: the table knows him by his present account.
  static bool refuseAtTable();

 private:
  // The id of the text that says why he can't connect now.
  static QString refusal();
  void showCover();
  void leave();
  void onConnectionSuccess();
  void onConnectionFail();
  void upgrade();
  void playerUpgradedHandler(const Value& answer);
  void upgradedErrorHandler();
  void changeAccount(const Value& answer, bool isTied);
  void reload();
  void end();

  // On screen, where its listeners hold the command.
  Weak<common::StageCover> cover_;
  Weak<gameElements::TitledGuiButton> cancelBtn_;
  // For the line to be quiet.
  platform::TimerHandle wait_ = 0;
  common::actions::DialogsLock dialogsLock_;
  platform::Callback ended_;
};

}  // namespace der2::main::view::fbConnect
