#pragma once

#include "client/common/Names.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"

namespace der2::main::view::wheel {

// The wheel's prizes, the price of a spin, and the time until the next free one.
struct WOFConfig : platform::Object {
  // Null if the answer has no prizes.
  static Ref<WOFConfig> parse(const Value& answer);
  // The prizes in chips, `factor` times as high.
  QList<int> getValues(double factor = 1) const;

  void setNextFreeSpin(const Value& seconds);

  QList<int> values;
  int spinCost = 0;  // Fenniks
  double questMultiplier = 1;
  double nextFreeSpin = 0;  // milliseconds from now; 0: a spin is free
};

// Asks the server for the wheel and for each spin.
class WheelOfFortuneProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("WheelOfFortuneProxy");
  inline static const QString CONFIG_READY = QStringLiteral("wheeOfFortuneConfigReady");
  // The answer to a spin. It has no prize when the spin was refused or got lost.
  inline static const QString RUN_RESULT = QStringLiteral("wheeOfFortuneRunResult");

  WheelOfFortuneProxy() : RestableProxy(NAME) {}
  // Null until the Main core has started.
  static WheelOfFortuneProxy* current();

  // An answer without prizes keeps the old configuration. A refusal does not call `whenAnswered`.
  void loadConfig(const platform::Callback& whenAnswered = {});
  // Whether the last answer was a refusal or had no prizes, and no other is on its way. The regular
  // refresh then asks again.
  bool isMissing() const { return isMissing_; }
  void run(bool quest);

  // Null before the first answer.
  const Ref<WOFConfig>& config() const { return config_; }
  unsigned freeSpins() const { return freeSpins_; }

 private:
  void takeConfig(const Value& answer);

  Ref<WOFConfig> config_;
  bool isMissing_ = false;
  // Drops configurations that were requested before the latest spin. They may still offer the free
  // spin that has been used.
  rest::LastAnswer sinceSpin_;
  unsigned freeSpins_ = 0;
};

}  // namespace der2::main::view::wheel
