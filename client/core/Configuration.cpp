/*
 * Holds the settings that come with the launch and those that the lobby server sends. Registering
 * asks for the server's part; the answer fills the variables and locales and is announced by
 * CONFIG_LOADED, while a fault ends in a failed start. Until that answer, variables read as null
 * and there are no locales.
 */
#include "client/core/Configuration.h"

#include "client/common/Session.h"
#include "client/core/AbstractStartupCommand.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Env.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "platform/Clock.h"
#include "platform/net/Address.h"

namespace der2::core {

using rest::LobbyServerRequest;

// The exchange rate and its inverse are both taken as given; neither is computed from the other.
Configuration::Configuration(const Value& launchVars)
    : RestableProxy(NAME),
      lobbyServerURL_(launchVars["lobbyServer"].toText(QString())),
      production_(launchVars["production"].toText() == "1"),
      currency_{launchVars["userCurrency"].toText(QString()),
                launchVars["currencyOffset"].toNumber(), launchVars["usdExchange"].toNumber(),
                launchVars["usdExchangeInverse"].toNumber()} {}

void Configuration::onRegister() {
  // The time among the parameters makes requests differ, so that an old answer from a cache is not
  // taken for the current config.
  sendRequest(make<LobbyServerRequest>("getFlashConfig_V2",
                                       callback(this, &Configuration::handleConfig),
                                       Value::object({{"antiCache", platform::wallClock()}}),
                                       callback(this, &Configuration::handleFault)));
  sendNotification(rest::RestNotifications::RELEASE_BULK_REQUEST, lobbyServerURL_);
}

void Configuration::handleConfig(const Value& result) {
  localistaionVersion_ = result["v"].toText(QString());
  for (const Value& variable : result["flashConfig"].items()) {
    // Of variables with the same id, the last one counts. Those of an earlier answer stay unless
    // they are replaced.
    variables_[variable["id"].toText()] = variable["value"];
  }
  availableLocales_.clear();
  for (const Value& locale : result["availableLocales"].items()) {
    const QString code = locale["code"].toText(QString());
    availableLocales_ +=
        Locale{code, locale["name"].toText(QString()), locale["showInOption"].toFlag()};
    // Lower case, because getLang uses it as a directory name.
    languages_[code] = locale["lang"].toText(QString()).toLower();
  }
  defaultLocaleCode_ = result["defaultLocaleCode"].toText(QString());
  sendAndRoute(CoreNotifications::CONFIG_LOADED);
}

void Configuration::handleFault(const Value& fault) {
  failStart(StartupErrors::CONFIG_LOAD_ERROR, fault, "Config");
}

Value Configuration::getConfigVar(const QString& name) const {
  // A missing variable is null rather than 0 or empty, so that callers can tell and put in their
  // own default.
  return variables_.value(name, Value(nullptr));
}

QString Configuration::getLocalizedAssetsFilePath(const QString& assetName) const {
  const common::Session* player = session();
  return Env::STATIC_DIR() + "loc/" + (player ? player->language() : QString()) + u'/' + assetName +
         Env::versionSuffix(assetName, version().fullVersion());
}

QList<Locale> Configuration::avaiableOptionsLocales() const {
  QList<Locale> shown;
  for (const Locale& locale : availableLocales_) {
    if (locale.showInOption) shown += locale;
  }
  return shown;
}

bool Configuration::isLocaleAvailable(const QString& code) const {
  return std::any_of(availableLocales_.begin(), availableLocales_.end(),
                     [&](const Locale& locale) { return locale.code == code; });
}

QString Configuration::findBestLocaleCode(const QString& code) const {
  // The default code is returned unchecked, and is empty until the config has arrived.
  return isLocaleAvailable(code) ? code : defaultLocaleCode_;
}

// An unknown code gets the default locale's language. If a language's fonts and pictures are
// missing, English is used instead, since the start would fail without them.
QString Configuration::getLang(const QString& code) const {
  const QString language = languages_.value(code, languages_.value(defaultLocaleCode_));
  const bool isComplete =
      platform::readResource("static/loc/" + language + "/text.css").has_value();
  return isComplete ? language : "english";
}

QString Configuration::getServerPath() {
  // Only the text "1" gives https; another value gives http.
  const QString scheme = getLaunchVar("ssl").toText() == "1" ? "https://" : "http://";
  return scheme + getLaunchVar("serverPath").toText(QString());
}

void Configuration::saveLocale(const QString& code, const platform::Callback& saved,
                               const platform::Callback& refused) {
  sendRequest(
      make<rest::LastingRequest>("setLocale", saved, Value::object({{"locale", code}}), refused));
}

void Configuration::savePushApproval(const QString& deviceId, const QString& platformWord,
                                     const Value& data, const platform::Callback& callback) {
  sendRequest(make<LobbyServerRequest>(
      "addPushApproval", callback,
      Value::object({{"deviceId", deviceId}, {"platform", platformWord}, {"data", data}})));
}

std::int64_t Configuration::getStartingChipsAmount() {
  // Worked out once: after that, a change of session or config has no effect, so the first call
  // should come after CONFIG_LOADED.
  if (startingChips_ > 0) return startingChips_;
  const Value chips = getConfigVar("chipsOnStart");
  startingChips_ = chips.isNone() ? 2000 : chips.toInt64();
  const common::Session* player = session();
  if (player && !player->isGuest) {
    const Value bonus = getConfigVar("facebookConnectBonusChips");
    // Without a bonus variable, a player who is no guest gets 4000 in total, whatever chipsOnStart
    // says. With 3000 from chipsOnStart and a bonus of 500 he gets 3500.
    startingChips_ = bonus.isNone() ? 4000 : startingChips_ + bonus.toInt();
  }
  return startingChips_;
}

}  // namespace der2::core
