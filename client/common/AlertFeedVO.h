#pragma once

#include <functional>

#include "client/common/Names.h"
#include "platform/Callback.h"

namespace der2::common {

// One alert request: the body of "showAlert".
class AlertFeedVO : public platform::Object {
 public:
  static constexpr unsigned OK = 1;
  static constexpr unsigned CANCEL = 2;
  static constexpr unsigned BUY = 4;
  static constexpr unsigned QUICK_BUY = 8;
  static constexpr unsigned CANCEL_BIG = 16;

  explicit AlertFeedVO(const QString& message, const platform::Callback& callback = {},
                       const QList<Value>& callbackArgs = {}, unsigned options = OK,
                       const QString& title = {}, const Value& optionParams = Value::object())
      : options(options),
        message_(message),
        callback_(callback.held()),
        callbackArgs_(callbackArgs),
        title_(title),
        optionParams_(optionParams.isObject() ? optionParams : Value::object()) {}

  const QString& message() const { return message_; }
  const platform::Callback& callback() const { return callback_; }
  const QList<Value>& callbackArgs() const { return callbackArgs_; }
  // If empty, the alert chooses a title by its options.
  const QString& title() const { return title_; }
  // "coins", "chips", "premiumPackage" and "callback", for the buttons that buy.
  const Value& optionParams() const { return optionParams_; }

  bool isTrue() const { return !holds || holds(); }
  // The option that closes the alert without agreeing to anything. The back key uses it.
  unsigned dismissal() const { return options & CANCEL ? CANCEL : OK; }

  // Calls back with the option, followed by the callback arguments.
  void answer(unsigned option) const {
    QList<Value> arguments{option};
    arguments += callbackArgs_;
    callback_.call({nullptr, arguments});
  }

  unsigned options;
  // Returns whether the message is still true; empty if it always is. Checked before the alert
  // shows, after each `Session::changePlace`, after maintenance and on "checkAlert". An untrue
  // alert is dismissed.
  std::function<bool()> holds;
  // Takes the place of an open alert, which comes back afterwards.
  bool comesFirst = false;

 private:
  QString message_;
  platform::Callback callback_;
  QList<Value> callbackArgs_;
  QString title_;
  Value optionParams_;
};

}  // namespace der2::common
