#pragma once

#include "kit/inapp/InappPurchase.h"

namespace kit::inapp {

// Opens dialogs of the social network by their name. `onAnswer` receives the network's answer.
class INetworkDialogs : public platform::Object {
 public:
  virtual void ui(const QString& method, const platform::Value& parameters,
                  const platform::Callback& onAnswer) = 0;
};

struct Global {
  // Set by the application before it makes the store.
  static platform::Ref<INetworkDialogs>& FACEBOOK_CONNECTION();
};

// Sells through the social network's pay dialog.
class InappPurchaseFb : public InappPurchase {
 public:
  InappPurchaseFb();
  // Takes effect at once, and does not call `onComplete`.
  void init(const QString& publicKey, const platform::Callback& onComplete = {}) override;
  void purchase(const Item& item, const OnPurchase& success, const OnPurchase& error) override;
  // Neither is supported.
  void restoreTransactions(const OnPurchase& /*success*/, const OnPurchase& /*error*/,
                           const OnRestored& /*onComplete*/,
                           const QStringList& /*itemIds*/) override {}
  void validateItems(const QList<ShopItemDescriptor>& /*items*/,
                     const OnText& /*onComplete*/) override {}

 private:
  // The purchase for which a dialog was opened. The dialog may answer more than once.
  struct Order {
    ShopItemDescriptor item;
    OnPurchase success;
    bool isOver = false;
    bool isPaid = false;
  };
  static std::optional<QString> notePayment(Order& order, const platform::Value& answer);
  void onAnswer(Order& order, const platform::Value& answer, const std::optional<QString>& payment);
};

}  // namespace kit::inapp
