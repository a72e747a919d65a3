#include "client/main/view/wheel/WheelOfFortuneProxy.h"

#include "client/rest/LobbyServerRequest.h"
#include "platform/Numbers.h"

namespace der2::main::view::wheel {

using platform::toInt;

Ref<WOFConfig> WOFConfig::parse(const Value& answer) {
  if (answer.isNone()) return nullptr;
  const auto config = make<WOFConfig>();
  for (const Value& prize : answer["prizes"].items()) config->values += prize["chips"].toInt();
  config->spinCost = answer["coins"].toInt();
  config->questMultiplier = answer["multiplier"].toNumber();
  config->nextFreeSpin = toInt(1000 * answer["nextFree"].toNumber());
  return config;
}

QList<int> WOFConfig::getValues(double factor) const {
  QList<int> result;
  for (const int value : values) result += toInt(value * factor);
  return result;
}

WheelOfFortuneProxy* WheelOfFortuneProxy::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveProxy<WheelOfFortuneProxy>(NAME).get() : nullptr;
}

void WheelOfFortuneProxy::loadConfig(const platform::Callback& whenReady) {
  const auto store = [this, whenReady](const Value& answer) {
    config_ = WOFConfig::parse(answer);
    freeSpins_ = answer["freeSpinsLeft"].toUint();
    sendNotification(CONFIG_READY, config_);
    whenReady();
  };
  sendRequest(make<rest::LobbyServerRequest>("wheelConfig", callback(this, store)));
}

void WheelOfFortuneProxy::run(bool quest) {
  const auto tell = [this](const Value& answer) {
    freeSpins_ = answer["freeSpinsLeft"].toUint();
    sendNotification(RUN_RESULT, answer);
  };
  const auto fail = [this] { sendNotification(RUN_RESULT, Value::object()); };
  sendRequest(make<rest::LobbyServerRequest>(
      "runWheel", callback(this, tell), Value::object({{"quest", quest}, {"sponsorId", nullptr}}),
      callback(this, fail)));
}

}  // namespace der2::main::view::wheel
