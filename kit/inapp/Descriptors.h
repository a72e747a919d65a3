#pragma once

#include "platform/Value.h"

namespace kit::inapp {

// Which store sells.
struct BrisloInappProfiler {
  inline static const QString IOS = QStringLiteral("ios");
  inline static const QString ANDROID = QStringLiteral("and");
  inline static const QString FACEBOOK = QStringLiteral("fb");
};

struct InAppEnum {
  // Stages of a store.
  inline static const QString INITIATED = QStringLiteral("INITIATED");
  inline static const QString VALIDATION_IN_PROCESS = QStringLiteral("VALIDATION_IN_PROCESS");
  inline static const QString PURCHASE_IN_PROGRESS = QStringLiteral("PURCHASE_IN_PROGRESS");
  inline static const QString READY = QStringLiteral("READY");
  // Stages of a transaction.
  inline static const QString STAGE_INAPP_SHOP_CHARGED = QStringLiteral("charged_shop");
  inline static const QString STAGE_GAME_SERVER_UPDATED = QStringLiteral("complete_server");
  // What is reported of transactions.
  inline static const QString TRANSACTION_TYPE_COMPLETE = QStringLiteral("complete");
  inline static const QString TRANSACTION_TYPE_RESTORE = QStringLiteral("restore");
  inline static const QString TRANSACTION_TYPE_CANCEL = QStringLiteral("cancel");
  inline static const QString TRANSACTION_TYPE_START = QStringLiteral("start");
  inline static const QString TRANSACTION_TYPE_ERROR = QStringLiteral("error");
  // Stores.
  inline static const QString GOOGLE_PLAY = QStringLiteral("GooglePlay");
  inline static const QString FACEBOOK_COINS = QStringLiteral("FacebookCoins");
  inline static const QString ITUNES = QStringLiteral("iTunes");
};

// Something to buy.
struct ShopItemDescriptor {
  // The store's own name for it.
  QString shopID;
  QString type = {};
  bool isSubscription = false;
  bool valid = true;
};

// How a purchase has ended.
struct PurchaseDesc {
  QString itemID;
  QString storeID;
  // Why it failed.
  QString message = {};
  // The store's proof of it.
  QString receipt = {};
  // Of the phones' stores.
  QString transactionId = {};
  QString originalTransactionId = {};
  QString nativeVersion = {};
  QString productData = {};
};

// A purchase that was charged, and how far it has come.
struct TransactionDescriptor {
  QString token;
  QString stage;
  platform::Value metadata = {};
};

}  // namespace kit::inapp
