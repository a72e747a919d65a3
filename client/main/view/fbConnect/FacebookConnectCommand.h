#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/Names.h"
#include "client/common/StageCover.h"
#include "client/common/actions/DialogsLock.h"
#include "client/gameElements/TitledGuiButton.h"
#include "platform/Clock.h"

namespace der2::main::view::fbConnect {

// "FbConnect": logs a guest in to the social network. Then the server ties his account to the one
// there, or gives him the account that is tied to it already. After a failure he is still a guest,
// and may try again. Until the end, a cover keeps taps from the game and no dialog opens by itself.
// The body may be a callback, which is called at the end.
class FacebookConnectCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
  // Returns whether the player can't connect now. If so, an alert tells him why, and `read` is
  // called when he closes it.
  static bool refuse(const platform::Callback& read = {});
  // The id of the alert's text, or empty if the player can connect.
  static QString refusal();

 private:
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

  // Weak, since the cover's listeners hold the command.
  Weak<common::StageCover> cover_;
  Weak<gameElements::TitledGuiButton> cancelBtn_;
  // Polls until the guest's requests are done.
  platform::TimerHandle wait_ = 0;
  common::actions::DialogsLock dialogsLock_;
  platform::Callback ended_;
};

}  // namespace der2::main::view::fbConnect
