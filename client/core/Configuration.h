#pragma once

#include <QHash>

#include "client/rest/RestableProxy.h"

namespace der2::core {

// A locale that the server offers.
struct Locale {
  QString code;
  QString name;
  bool showInOption = false;
};

// The player's currency, from the launch parameters.
struct CurrencyInfo {
  QString currency;
  double offset = 0;
  double usdExchange = 0;
  double inverseUsdExchange = 0;
};

// The server's settings for this client: named variables and the locales on offer. Asks for them
// when registered, and sends "configLoaded".
class Configuration : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("Configuration");

  explicit Configuration(const Value& launchVars);

  void onRegister() override;

  // The text of a variable, or null.
  Value getConfigVar(const QString& name) const;
  // The path of a file in the directory of the player's language, with a version suffix.
  QString getLocalizedAssetsFilePath(const QString& assetName) const;

  const QString& lobbyServerURL() const { return lobbyServerURL_; }
  bool production() const { return production_; }
  const CurrencyInfo& currency() const { return currency_; }
  const QList<Locale>& availableLocales() const { return availableLocales_; }
  QList<Locale> avaiableOptionsLocales() const;
  const QString& localistaionVersion() const { return localistaionVersion_; }

  QString findBestLocaleCode(const QString& code) const;
  bool isLocaleAvailable(const QString& code) const;
  // The language of a locale, which also names the directory of its files.
  QString getLang(const QString& code) const;
  // The web host with its scheme.
  static QString getServerPath();

  void saveLocale(const QString& code, const platform::Callback& saved = {},
                  const platform::Callback& refused = {});
  void savePushApproval(const QString& deviceId, const QString& platformWord, const Value& data,
                        const platform::Callback& callback = {});

  std::int64_t getStartingChipsAmount();

 private:
  void handleConfig(const Value& result);
  void handleFault(const Value& fault);

  QString lobbyServerURL_;
  bool production_;
  CurrencyInfo currency_;
  QList<Locale> availableLocales_;
  QString defaultLocaleCode_;
  QString localistaionVersion_;
  std::int64_t startingChips_ = -1;
  QHash<QString, Value> variables_;
  QHash<QString, QString> languages_;
};

}  // namespace der2::core
