#include "platform/Store.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <QDir>
#include <QFile>

#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/SafeFile.h"
#include "platform/Text.h"

namespace platform {

namespace {

using Stores = std::map<QString, Ref<Store>>;

Stores& stores() {
  static PerRun<Stores> open;
  return *open;
}

// Locks the storage. Games that share it merge their changes into what the others have written.
class Lock {
 public:
  explicit Lock(const QString& folder) : folder_(::open(qUtf8Printable(folder), O_RDONLY)) {
    flock(folder_, LOCK_EX);
  }
  ~Lock() { ::close(folder_); }
  Lock(const Lock&) = delete;
  Lock& operator=(const Lock&) = delete;

 private:
  const int folder_;
};

QString pathOf(const QString& name) {
  // Names may hold ids that came from a server: encoded, they cannot leave the folder.
  return Runtime::current().options().storage + u'/' +
         encodeUriComponent(name).replace(u'*', "%2A").replace(u'.', "%2E") + ".json";
}

Value read(const QString& path) {
  if (!QFile::exists(path)) return Value::object();
  try {
    const Value data = json::read(path);
    if (data.isObject()) return data;
  } catch (const Error&) {
  }
  // Kept aside: somebody may want to see what went wrong.
  QFile::remove(path + ".unreadable");
  QFile::rename(path, path + ".unreadable");
  return Value::object();
}

}  // namespace

Ref<Store> Store::open(const QString& name) {
  Ref<Store>& store = stores()[name];
  if (!store) store = make<Store>(name);
  return store;
}

Store::Store(const QString& name) : name_(name), data_(read(pathOf(name))), stored_(data_.copy()) {}
Store::~Store() = default;

void Store::flush() {
  const QString& folder = Runtime::current().options().storage;
  QDir().mkpath(folder);
  const Lock lock(folder);
  const QString path = pathOf(name_);
  const Value all = read(path);
  const QString before = json::write(all);
  // If the file is missing or damaged, everything is written.
  if (all.keys().isEmpty()) stored_ = Value::object();
  for (const QString& key : stored_.keys()) {
    if (!data_.has(key)) all.remove(key);
  }
  for (const QString& key : data_.keys()) {
    if (json::write(data_[key]) != json::write(stored_[key])) all.set(key, data_[key]);
  }
  // The screen freezes while the disk writes, so only real changes go there.
  const QString text = json::write(all);
  const bool isNew = text != before || !QFile::exists(path);
  const QString problem = isNew ? writeSafely(path, text.toUtf8()) : QString();
  if (!problem.isEmpty()) throw Error(path + " cannot be written: " + problem);
  stored_ = data_.copy();
}

void Store::clear() {
  for (const QString& key : data_.keys()) data_.remove(key);
  stored_ = Value::object();
  QFile::remove(pathOf(name_));
}

void Store::flushAll() {
  for (const auto& [name, store] : stores()) {
    try {
      store->flush();
    } catch (const Error& error) {
      trace(error.message());
    }
  }
}

}  // namespace platform
