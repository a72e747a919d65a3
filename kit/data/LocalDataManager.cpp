/*
 * Reads and writes values by key in a store on the device. An object holds only the store's name,
 * and each method opens the store by that name when it is called.
 */
#include "kit/data/LocalDataManager.h"

#include "platform/Error.h"
#include "platform/Store.h"

namespace kit::data {

using platform::Store;
using platform::Value;

LocalDataManager::LocalDataManager(const QString& name) : name_(name) {
  // A null name is also empty, so both are refused here; the message tells them apart.
  if (name.isEmpty()) {
    throw platform::Error('"' + (name.isNull() ? QString("null") : name) +
                          "\" is either null or is not a legal shared object identifier.");
  }
}

void LocalDataManager::saveOrUpdate(const QString& key, const Value& value) const {
  const platform::Ref<Store> store = Store::open(name_);
  store->data().set(key, value);
  store->flush();
}

Value LocalDataManager::load(const QString& key) const { return Store::open(name_)->data()[key]; }

void LocalDataManager::clearEntry(const QString& key) const {
  Store::open(name_)->data().remove(key);
}

void LocalDataManager::purge() const {
  const Value& data = Store::open(name_)->data();
  for (const QString& key : data.keys()) data.remove(key);
}

}  // namespace kit::data
