/*
 * Keeps the launch parameters in one table that is filled with defaults when first used. Reads and
 * writes alike go through `master`, so a value that is set early replaces a default and isn't
 * overwritten by it later.
 */
#include "client/common/LaunchVars.h"

#include "client/setting/Hosts.h"
#include "platform/PerRun.h"

namespace der2::common {

namespace {

Value defaults() {
  const setting::Hosts hosts = setting::Hosts::load();
  return Value::object({{"staticDir", "static/"},
                        {"staticCdnDir", hosts.cdn},
                        {"serverPath", hosts.web},
                        {"lobbyServer", hosts.lobby},
                        {"lobbyWSServer", hosts.lobbySocket},
                        {"appId", hosts.socialAppId},
                        {"appUrl", hosts.socialPage},
                        {"localistationStaticURL", hosts.localisation},
                        {"production", "1"},
                        {"userCurrency", "USD"},
                        {"currencyExchange", "3.04484202"},
                        {"currencyExchangeInverse", "0.3284242642"},
                        {"currencyOffset", "100"},
                        {"usdExchange", "0.304484202"},
                        {"usdExchangeInverse", "3.2842426419"},
                        {"embedType", "onFB"},
                        {"ssl", hosts.secure ? "1" : "0"},
                        {"like", "1"},
                        {"gaId", hosts.trackerId},
                        {"helpCenterURL", hosts.helpCentre},
                        {"isEligiblePromo", "0"},
                        {"campaign", ""}});
}

Value& master() {
  static platform::PerRun<Value> table;
  if (table->isAbsent()) *table = defaults();
  return *table;
}

}  // namespace

// The copy keeps changes by callers out of the shared table.
Value LaunchVars::launchVars() { return master().copy(); }

Value LaunchVars::get(const QString& name) { return master()[name]; }

void LaunchVars::setNewValue(const QString& name, const Value& value) {
  // The number 5 is stored as "5". Absence is not turned into a text, so that checks with
  // `isNone`, like the one for "bonusKey" at login, still see it.
  master().set(name, value.isNone() ? Value() : Value(value.toText()));
}

// Login sends "locale" for everyone and "fbLocale" as the language of players who are not guests,
// so the two must change together.
void LaunchVars::setLocale(const QString& code) {
  setNewValue("fbLocale", code);
  setNewValue("locale", code);
}

}  // namespace der2::common
