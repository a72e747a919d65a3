#include "client/core/OptionsProxy.h"

#include "client/common/AlertFeedVO.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/SoundsProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"

namespace der2::core {

using common::AlertFeedVO;
using rest::LobbyServerRequest;
using setting::GameSettings;

namespace {
const QStringList kNames{"autoPass", "sound", "music", "quickPlay", "sendingGifts"};
constexpr unsigned kOkCancel = AlertFeedVO::OK | AlertFeedVO::CANCEL;
}  // namespace

void OptionsProxy::getOptions() {
  if (std::exchange(reading_, true)) return;
  sendRequest(make<LobbyServerRequest>("getOptions", callback(this, &OptionsProxy::handleOptions),
                                       Value(), callback(this, [this] { reading_ = false; })));
}

void OptionsProxy::handleOptions(const Value& result) {
  reading_ = false;
  const Value& options = result["options"];
  if (!options.isObject()) return;
  for (const QString& name : kNames) values_.set(name, options[name].toFlag());
  read_ = true;
  const Value waiting = std::exchange(pending_, Value::object());
  for (const QString& name : waiting.keys()) values_.set(name, waiting[name]);
  if (!waiting.keys().isEmpty()) setOptions();
  sendAndRoute(CoreNotifications::OPTION_UPDATED);
}

void OptionsProxy::change(const QString& name, bool on) {
  values_.set(name, on);
  if (read_) {
    setOptions();
  } else {
    // Writing now would overwrite the stored ones with what was never read.
    pending_.set(name, on);
    getOptions();
  }
  sendAndRoute(CoreNotifications::OPTION_UPDATED);
}

void OptionsProxy::setOptions() {
  const Value all = Value::object();
  for (const QString& name : kNames) all.set(name, values_[name].toFlag());
  sendRequest(
      make<LobbyServerRequest>("setOptions", callback(this, &OptionsProxy::handleOptions), all));
}

void OptionsProxy::saveLocale(const QString& code) {
  GameSettings::saveLocaleData(code);
  GameSettings::saveLanguageData(configuration()->getLang(code));
  configuration()->saveLocale(code, callback(this, &OptionsProxy::offerRestart));
}

void OptionsProxy::offerRestart() {
  routeNotification(CoreNotifications::SHOW_ALERT,
                    make<AlertFeedVO>(localization()->getText("Mobile_AfterLocaleChange"),
                                      callback([](unsigned option) {
                                        if (option == AlertFeedVO::OK) GameSettings::exit();
                                      }),
                                      QList<Value>(), kOkCancel));
}

void OptionsProxy::logout() {
  const auto confirmed = [this](unsigned option) {
    if (option != AlertFeedVO::OK) return;
    GameSettings::saveFBUserData(Value(nullptr));
    social::BrisloSocialConnection::getInstance().logout(
        callback(this, &OptionsProxy::offerRestart));
  };
  routeNotification(CoreNotifications::SHOW_ALERT,
                    make<AlertFeedVO>(localization()->getText("Mobile_FBLogout"),
                                      callback(this, confirmed), QList<Value>(), kOkCancel));
}

void OptionsProxy::fBConnectClick() { sendAndRoute("FbConnect"); }

void OptionsUpdatedCommand::execute(const platform::Notification&) {
  if (SoundsProxy* sounds = soundsProxy()) sounds->followOption();
}

}  // namespace der2::core
