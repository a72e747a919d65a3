#pragma once

#include "platform/Value.h"

namespace kit::inapp {

// The stores.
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
  // Types of transactions in reports.
  inline static const QString TRANSACTION_TYPE_COMPLETE = QStringLiteral("complete");
  inline static const QString TRANSACTION_TYPE_RESTORE = QStringLiteral("restore");
  inline static const QString TRANSACTION_TYPE_CANCEL = QStringLiteral("cancel");
  inline static const QString TRANSACTION_TYPE_START = QStringLiteral("start");
  inline static const QString TRANSACTION_TYPE_ERROR = QStringLiteral("error");
  // Names of stores.
  inline static const QString GOOGLE_PLAY = QStringLiteral("GooglePlay");
  inline static const QString FACEBOOK_COINS = QStringLiteral("FacebookCoins");
  inline static const QString ITUNES = QStringLiteral("iTunes");
};

// Something to buy.
struct ShopItemDescriptor {
  // The item's id in the store.
  QString shopID;
  QString type = {};
  bool isSubscription = false;
  bool valid = true;
};

// The result of a purchase.
struct PurchaseDesc {
  QString itemID;
  QString storeID;
  // The reason if it has failed.
  QString message = {};
  // The store's proof of the purchase.
  QString receipt = {};
  // Only from the stores of phones.
  QString transactionId = {};
  QString originalTransactionId = {};
  QString nativeVersion = {};
  QString productData = {};
};

// A purchase that was charged, and its current stage.
struct TransactionDescriptor {
  QString token;
  QString stage;
  platform::Value metadata = {};
};

}  // namespace kit::inapp
