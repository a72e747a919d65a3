/*
 * Keeps values in a platform::Store that is opened on first use. Each access goes through store(),
 * which opens it once and then reuses it. setProperty changes the data in memory first and writes
 * it out only with autoFlush_.
 */
#include "devlibs/devlib/storage/SharedObjectStorage.h"

#include "platform/Error.h"

namespace devlib::storage {

using platform::Value;

SharedObjectStorage::SharedObjectStorage(const QString& sharedObjectName, const QString& localPath,
                                         bool secure, bool autoFlush)
    : sharedObjectName_(sharedObjectName),
      localPath_(localPath),
      secure_(secure),
      autoFlush_(autoFlush) {}

platform::Store& SharedObjectStorage::store() {
  if (!store_) {
    // The path "/" adds nothing to the name. Path "a", name "b" and secure give "a/b.secure".
    const QString place = localPath_ == "/" ? QString() : localPath_ + u'/';
    store_ = platform::Store::open(place + sharedObjectName_ + (secure_ ? ".secure" : ""));
  }
  return *store_;
}

Value SharedObjectStorage::setProperty(const QString& key, const Value& value) {
  store().data().set(key, value);
  if (autoFlush_) flush();
  return value;
}

Value SharedObjectStorage::getProperty(const QString& key) { return store().data()[key]; }

void SharedObjectStorage::clear() {
  store().clear();
  // Writes even without autoFlush_, so the stored values are cleared at once too.
  flush();
}

void SharedObjectStorage::flush() {
  try {
    store().flush();
  } catch (const platform::Error&) {
    // No space or no permission: the game goes on with the values in memory.
  }
}

}  // namespace devlib::storage
