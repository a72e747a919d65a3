#include "client/main/view/wheel/WheelOfFortuneProxy.h"

#include "client/main/WalletProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "platform/Numbers.h"

namespace der2::main::view::wheel {

Ref<WOFConfig> WOFConfig::parse(const Value& answer) {
  if (answer["prizes"].size() == 0) return nullptr;
  const auto config = make<WOFConfig>();
  for (const Value& prize : answer["prizes"].items()) config->values += prize["chips"].toInt();
  config->spinCost = std::max(answer["coins"].toInt(), 0);
  if (const Value& multiplier = answer["multiplier"]; !multiplier.isNone())
    config->questMultiplier = multiplier.toNumber();
  config->setNextFreeSpin(answer["nextFree"]);
  return config;
}

void WOFConfig::setNextFreeSpin(const Value& seconds) {
  nextFreeSpin = std::max(0.0, 1000 * seconds.toNumber());
}

QList<int> WOFConfig::getValues(double factor) const {
  QList<int> result;
  for (const int value : values) result += platform::toInt(value * factor);
  return result;
}

WheelOfFortuneProxy* WheelOfFortuneProxy::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveProxy<WheelOfFortuneProxy>(NAME).get() : nullptr;
}

void WheelOfFortuneProxy::loadConfig(const platform::Callback& whenAnswered) {
  isMissing_ = false;
  const platform::Callback take = sinceSpin_.only(callback(this, &WheelOfFortuneProxy::takeConfig));
  const auto answered = [take, whenAnswered](const Value& answer) {
    take(answer);
    whenAnswered();
  };
  const auto refused = [this] { isMissing_ = true; };
  sendRequest(make<rest::LastingRequest>("wheelConfig", callback(this, answered), Value(),
                                         callback(this, refused)));
}

void WheelOfFortuneProxy::takeConfig(const Value& answer) {
  const auto config = WOFConfig::parse(answer);
  isMissing_ = !config;
  if (!config) return;
  config_ = config;
  freeSpins_ = answer["freeSpinsLeft"].toUint();
  sendNotification(CONFIG_READY, config_);
}

void WheelOfFortuneProxy::run(bool quest) {
  sinceSpin_.dropEarlier();
  const auto tell = [this, before = config_](const Value& answer) {
    if (!answer["test"].toFlag())
      WalletProxy::current()->keepTicket(answer["ticket"].toText(QString()));
    // At once, since a newer configuration may arrive before the wheel stops. After a bonus link,
    // one may even have arrived before this answer.
    if (config_ == before) {
      freeSpins_ = answer["freeSpinsLeft"].toUint();
      if (const Value& nextFree = answer["nextFree"]; config_ && !nextFree.isNone())
        config_->setNextFreeSpin(nextFree);
    }
    sendNotification(RUN_RESULT, answer);
  };
  const auto fail = [this] { sendNotification(RUN_RESULT, Value::object()); };
  sendRequest(make<rest::LobbyServerRequest>(
      "runWheel", callback(this, tell), Value::object({{"quest", quest}, {"sponsorId", nullptr}}),
      callback(this, fail)));
}

}  // namespace der2::main::view::wheel
