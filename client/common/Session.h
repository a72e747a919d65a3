#pragma once

#include "client/common/AbstractProxy.h"
#include "client/common/PlayerVO.h"
#include "client/common/PopupManager.h"
#include "client/common/SocialParameters.h"
#include "client/common/actions/DialogsLock.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"
#include "devlibs/devlib/actions/ScriptParser.h"
#include "devlibs/devlib/storage/IStorage.h"

namespace der2::common {

class AlertFeedVO;

// The logged-in player's run, which every core shares.
class Session : public AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("session");
  using Queue = Ref<devlib::actions::ActionsSequenceBlock>;
  using Storage = Ref<devlib::storage::IStorage>;

  explicit Session(const Ref<SocialParameters>& social, bool isGuestUser = false);
  ~Session() override;
  void onRegister() override;

  // What "loginPlayer" and "registerPlayerNew" carry.
  Value getLoginParameters() const;
  // Who the server says the player is: the answer to a login, or to a change of the account.
  void takeLogin(const Value& answer);
  // Whether the answer has all that a session needs.
  static bool isLogin(const Value& answer);
  // The server's latest word on him. A guest keeps the portrait that his device chose.
  void takePlayer(const Value& record);

  // Work that need not wait for dialogs / dialogs and what must wait for them, one at a time.
  const Queue& actionsQueue() const { return actionsQueue_; }
  const Queue& popupsQueue() const { return popupsQueue_; }
  // An action that nobody has asked for yet: one of the same description may be waiting.
  void queueOnce(const Ref<devlib::actions::IAction>& popup);
  // A fresh popups queue. It takes over what waits in the old one, unless the account changes, and
  // begins with its next action: a locked one waits for `unlockStartupWindowsActionsQueue`.
  enum class Waiting { KEEP, DROP };
  void resetPopupsQueue(bool lock = true, Waiting waiting = Waiting::KEEP);
  void unlockStartupWindowsActionsQueue();
  const Ref<PopupManager>& popupManager() const { return popupManager_; }
  const Ref<devlib::actions::ScriptParser>& scriptParser() const { return scriptParser_; }

  // Shared by the device's players / of this player, once he is known / for this run.
  const Storage& globalStorage() const { return globalStorage_; }
  const Storage& playerStorage() const { return playerStorage_; }
  const Storage& sessionStorage() const { return sessionStorage_; }

  // What the tutorial's script switches on in the last one, for as long as it needs it: it plays
  // the table / the wheel without a server, and lets no game begin yet.
  inline static const QString SCRIPT_PLAYS_TABLE = QStringLiteral("grs_manual");
  inline static const QString SCRIPT_PLAYS_WHEEL = QStringLiteral("wof_tutorial");
  inline static const QString HOLD_GAME_START = QStringLiteral("hold_game_start");
  bool isOn(const QString& scriptSwitch) const;

  const QString& userId() const { return userId_; }
  void setUserId(const QString& userId);
  const Ref<SocialParameters>& socialParameters() const { return social_; }
  void setSocialParameters(const Ref<SocialParameters>& social) { social_ = social; }
  const QString& language() const { return language_; }
  // A word that names a directory: anything else in it is dropped.
  void setLanguage(const QString& language);
  QString appXmlVersion() const;

  QString sessionId;
  // Has never bought anything.
  bool isFTD = false;
  QString locale;
  Ref<PlayerVO> player;
  // While the game table is shown.
  bool playing = false;
  // Each table, each return to the lobby and each change of the account is another place, of which
  // everybody is told. What was wanted at one must not happen at the next, however late its answer.
  void changePlace();
  // Whether he is still where he was at this call / what then does nothing anywhere else.
  std::function<bool()> here() const;
  platform::Callback onlyHere(const platform::Callback& wanted) const;
  // The same alert, which closes when he goes elsewhere.
  Ref<AlertFeedVO> onlyHere(const Ref<AlertFeedVO>& alert) const;
  // Has read that a line is lost, and the lobby has not answered since.
  bool knowsOfLoss = false;
  // What the link of a story about the game ends in.
  QString shareParams;
  // Registered in this run.
  bool isNoob = false;
  Value startupWindows;
  bool maintenanceMode = false;
  bool ftueCompleted = false;
  bool playerFriendsSaved = false;
  QString paymentMethod;
  int chipsRewardForInvitingUsers = 0;
  int chipsRewardForPublishPermission = 0;
  bool isPlayerLoggedIn = false;
  bool isGuest;
  bool showInterstitialsAds = true;
  bool showVideoAds = false;

 private:
  Queue actionsQueue_;
  Queue popupsQueue_;
  actions::DialogsLock lock_;
  Ref<PopupManager> popupManager_;
  Ref<devlib::actions::ScriptParser> scriptParser_;
  Storage globalStorage_;
  Storage playerStorage_;
  Storage sessionStorage_;
  QString userId_;
  Ref<SocialParameters> social_;
  QString language_;
  int place_ = 0;
};

}  // namespace der2::common
