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

// The state of the logged-in player's run, shared by all cores.
class Session : public AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("session");
  using Queue = Ref<devlib::actions::ActionsSequenceBlock>;
  using Storage = Ref<devlib::storage::IStorage>;

  explicit Session(const Ref<SocialParameters>& social, bool isGuestUser = false);
  ~Session() override;
  void onRegister() override;

  // The parameters of "loginPlayer" and "registerPlayerNew".
  Value getLoginParameters() const;
  // Takes over the answer to a login, or to a change of the account.
  void takeLogin(const Value& answer);
  // Whether the answer has all that a session needs.
  static bool isLogin(const Value& answer);
  // Takes over the server's latest record of the player. A guest's picture is chosen on the device.
  void takePlayer(const Value& record);

  // For actions that need not wait for dialogs.
  const Queue& actionsQueue() const { return actionsQueue_; }
  // For dialogs that open by themselves, and actions that must wait for them.
  const Queue& popupsQueue() const { return popupsQueue_; }
  // Adds to the popups queue, unless an action of the same description is running or waiting there.
  void queueOnce(const Ref<devlib::actions::IAction>& popup);
  // Replaces the popups queue, keeping or dropping its waiting actions. The new queue begins to run
  // when the next action is added. A locked one waits for `unlockStartupWindowsActionsQueue`.
  enum class Waiting { KEEP, DROP };
  void resetPopupsQueue(bool lock = true, Waiting waiting = Waiting::KEEP);
  void unlockStartupWindowsActionsQueue();
  const Ref<PopupManager>& popupManager() const { return popupManager_; }
  const Ref<devlib::actions::ScriptParser>& scriptParser() const { return scriptParser_; }

  // Values for all players of the device, for this player (null before the login) and for this run.
  const Storage& globalStorage() const { return globalStorage_; }
  const Storage& playerStorage() const { return playerStorage_; }
  const Storage& sessionStorage() const { return sessionStorage_; }

  // Switches in `sessionStorage`. The tutorial's script sets them while it plays the table or the
  // wheel in place of the server, or holds back the start of a game.
  inline static const QString SCRIPT_PLAYS_TABLE = QStringLiteral("grs_manual");
  inline static const QString SCRIPT_PLAYS_WHEEL = QStringLiteral("wof_tutorial");
  inline static const QString HOLD_GAME_START = QStringLiteral("hold_game_start");
  bool isOn(const QString& scriptSwitch) const;

  const QString& userId() const { return userId_; }
  void setUserId(const QString& userId);
  const Ref<SocialParameters>& socialParameters() const { return social_; }
  void setSocialParameters(const Ref<SocialParameters>& social) { social_ = social; }
  const QString& language() const { return language_; }
  // The language names a directory: all but letters, digits and underscores are removed.
  void setLanguage(const QString& language);
  QString appXmlVersion() const;

  QString sessionId;
  // Whether the player has never bought anything.
  bool isFTD = false;
  QString locale;
  Ref<PlayerVO> player;
  // Whether the game table is shown.
  bool playing = false;
  // Whether the player sits at a table. False between two tables, and once the connection is lost.
  bool isSeated = false;
  // Whether the player waits for a room that he has asked for. A change of place ends this.
  bool isEntering = false;
  bool staysInLobby() const { return !playing && !isEntering; }
  // The alert that is open, if any.
  Weak<platform::Object> alert;
  // Marks a new place: the player has sat down at a table, left it or lost the connection to it,
  // come back to the lobby or changed his account. What was asked for at one place must not open
  // anything at the next, however late the answer. Sends "placeChanged".
  void changePlace();
  // A function that returns whether the player is still at the current place.
  std::function<bool()> here() const;
  // Wraps a callback, which does nothing once the player has left the current place.
  platform::Callback onlyHere(const platform::Callback& wanted) const;
  // Makes the alert close when the player leaves the current place.
  Ref<AlertFeedVO> onlyHere(const Ref<AlertFeedVO>& alert) const;
  // Whether the player was told of a lost connection, and the lobby has not answered since.
  bool knowsOfLoss = false;
  // The end of the link in the player's posts about the game, such as "?ref=17".
  QString shareParams;
  // Whether the player has registered in this run.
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
