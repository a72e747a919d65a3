/*
 * Keeps the player's options in step with the server, and handles changes of language and logouts.
 * A change applies locally at once and is also noted as unsaved until the server confirms a save.
 * An answer to a read is overlaid with these unsaved changes, which are then sent. After a
 * failure, `catchUp` repeats the request when certain notifications arrive. A new language and a
 * logout both end in the question whether to close the game, which is put off while the player is
 * in a game.
 */
#include "client/core/OptionsProxy.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/SoundsProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"

namespace der2::core {

using common::AlertFeedVO;
using rest::LobbyServerRequest;
using setting::GameSettings;

namespace {
// The only options that are sent or taken from an answer. A name missing here would be changed
// locally but never stored.
const QStringList kNames{"autoPass", "sound", "music", "quickPlay", "sendingGifts"};
constexpr unsigned kOkCancel = AlertFeedVO::OK | AlertFeedVO::CANCEL;
constexpr double kPause = 60'000;  // milliseconds

class CatchUpCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override { options()->catchUp(); }
};

}  // namespace

void OptionsProxy::onRegister() {
  for (const QString& chance : {rest::RestWebSocketProxy::REST_CONNECTED,
                                CoreNotifications::PLACE_CHANGED, QString("menuCubesLoaded")}) {
    facade()->registerCommand<CatchUpCommand>(chance);
  }
  getOptions();
}

void OptionsProxy::catchUp() {
  // However often the notifications come, a failed request is repeated at most once in 60 seconds.
  // `saveOptions` turns into a read if none has succeeded yet.
  if (isUnheard_ && platform::now() >= nextRepeat_) {
    nextRepeat_ = platform::now() + kPause;
    saveOptions();
  }
  // The flag is cleared only outside a game, so a postponed question isn't lost at the table.
  if (!session()->playing && std::exchange(asksLater_, false)) askToClose();
}

void OptionsProxy::getOptions() {
  // Set even if a read is already under way: until an answer arrives, `saveOptions` asks for the
  // options instead of sending them.
  read_ = false;
  if (std::exchange(reading_, true)) return;
  sendRequest(make<LobbyServerRequest>("getOptions", callback(this, &OptionsProxy::handleOptions),
                                       Value(), callback(this, &OptionsProxy::handleFault),
                                       errorsKnown()));
}

void OptionsProxy::handleOptions(const Value& result) {
  reading_ = false;
  isUnheard_ = false;
  if (!take(result)) return;
  read_ = true;
  // If the player turned the music off while the request was under way and the server still says
  // on, `take` has just set it to on. This turns it off again, and the save below tells the
  // server.
  for (const QString& name : unsaved_.keys()) values_.set(name, unsaved_[name]);
  if (!unsaved_.keys().isEmpty()) saveOptions();
  sendAndRoute(CoreNotifications::OPTION_UPDATED);
}

void OptionsProxy::handleFault() {
  reading_ = false;
  isUnheard_ = true;
}

// Repeated requests show no alert: the player has been told of the first error.
QStringList OptionsProxy::errorsKnown() const {
  return isUnheard_ ? LobbyServerRequest::ANY_ERROR : QStringList();
}

void OptionsProxy::change(const QString& name, bool on) {
  values_.set(name, on);
  unsaved_.set(name, on);
  saveOptions();
  sendAndRoute(CoreNotifications::OPTION_UPDATED);
}

void OptionsProxy::saveOptions() {
  // Before the first read, this would overwrite the stored options with defaults.
  if (!read_) return getOptions();
  // The request carries all options, not just the changed one, which is why they must have been
  // read first.
  const Value all = Value::object();
  for (const QString& name : kNames) all.set(name, values_[name].toFlag());
  const auto saved = [this](const Value& result) {
    unsaved_ = Value::object();
    isUnheard_ = false;
    if (take(result)) sendAndRoute(CoreNotifications::OPTION_UPDATED);
  };
  // Only the answer to the latest request may count. An earlier one would clear `unsaved_` and
  // bring back old values while a newer change is still on its way.
  lastSaved_.dropEarlier();
  sendRequest(make<LobbyServerRequest>("setOptions", lastSaved_.only(callback(this, saved)), all,
                                       lastSaved_.only(callback(this, &OptionsProxy::handleFault)),
                                       errorsKnown()));
}

bool OptionsProxy::take(const Value& result) {
  // An answer without this object leaves the values untouched, and `handleOptions` then doesn't
  // count it as a read.
  const Value& options = result["options"];
  if (!options.isObject()) return false;
  for (const QString& name : kNames) values_.set(name, options[name].toFlag());
  return true;
}

void OptionsProxy::saveLocale(const QString& code, const platform::Callback& refused) {
  // Nothing is stored on the device until the server has accepted the locale. If the player picks
  // two in quick succession, only the answer for the second has an effect.
  const auto saved = [this, code] {
    GameSettings::saveLocaleData(code);
    GameSettings::saveLanguageData(configuration()->getLang(code));
    askToClose();
  };
  lastLocale_.dropEarlier();
  configuration()->saveLocale(code, lastLocale_.only(callback(this, saved)),
                              lastLocale_.only(refused));
}

// The change takes effect at the next start. At a table, the question waits for the lobby.
void OptionsProxy::askToClose() {
  const auto answered = [this](unsigned option) {
    // A game may have begun while the question was open. In that case `catchUp` asks again
    // afterwards.
    asksLater_ = session()->playing;
    if (option == AlertFeedVO::OK) GameSettings::exit();
  };
  // The assignment is intended: it notes the question for later during a game, and clears the note
  // otherwise.
  if ((asksLater_ = session()->playing)) return;
  const auto question = make<AlertFeedVO>(localization()->getText("Mobile_AfterLocaleChange"),
                                          callback(this, answered), QList<Value>(), kOkCancel);
  // The question holds only outside a game, so one that is still open when a game begins is out of
  // date.
  question->holds = [] { return !session()->playing; };
  routeNotification(CoreNotifications::SHOW_ALERT, question);
}

void OptionsProxy::logout() {
  const auto confirmed = [this](unsigned option) {
    if (option != AlertFeedVO::OK) return;
    // The stored user data is cleared before the logout starts, and the question about closing
    // comes only from the logout's callback.
    GameSettings::saveFBUserData(Value(nullptr));
    social::BrisloSocialConnection::getInstance().logout(callback(this, &OptionsProxy::askToClose));
  };
  routeNotification(
      CoreNotifications::SHOW_ALERT,
      session()->onlyHere(make<AlertFeedVO>(localization()->getText("Mobile_FBLogout"),
                                            callback(this, confirmed), QList<Value>(), kOkCancel)));
}

void OptionsProxy::fBConnectClick(const platform::Callback& ended) {
  sendAndRoute("FbConnect", ended);
}

void OptionsUpdatedCommand::execute(const platform::Notification&) {
  if (SoundsProxy* sounds = soundsProxy()) sounds->followOption();
}

}  // namespace der2::core
