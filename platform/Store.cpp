#include "platform/Store.h"

#include <QDir>
#include <QFile>
#include <QSaveFile>

#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/Leftovers.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace platform {

namespace {

// Those that are open.
struct Stores : std::map<QString, Ref<Store>> {
  Stores() { removeLeftovers(Runtime::current().options().storage, "*.json"); }
};

Stores& stores() {
  static PerRun<Stores> open;
  return *open;
}

QString pathOf(const QString& name) {
  // Names may hold ids that came from a server: encoded, they cannot leave the folder.
  return Runtime::current().options().storage + u'/' +
         encodeUriComponent(name).replace(u'*', "%2A").replace(u'.', "%2E") + ".json";
}

Value read(const QString& path) {
  QFile file(path);
  if (!file.exists()) return Value::object();
  try {
    const Value data = file.open(QIODevice::ReadOnly) ? json::parse(file.readAll()) : Value();
    if (data.isObject()) return data;
  } catch (const Error&) {
  }
  // Kept aside: somebody may want to see what went wrong.
  file.close();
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
  // Another game on the same storage may have written meanwhile: only what has changed here goes
  // into the file.
  const Value all = read(pathOf(name_));
  const QString before = json::write(all);
  // A file that is gone or damaged is written whole.
  if (all.keys().isEmpty()) stored_ = Value::object();
  for (const QString& key : stored_.keys()) {
    if (!data_.has(key)) all.remove(key);
  }
  for (const QString& key : data_.keys()) {
    if (json::write(data_[key]) != json::write(stored_[key])) all.set(key, data_[key]);
  }
  // The screen stands still until the disk has taken it, so only what is new goes there.
  const QString text = json::write(all);
  if (text != before || !QFile::exists(pathOf(name_))) write(text.toUtf8());
  stored_ = data_.copy();
}

void Store::write(const QByteArray& text) const {
  QDir().mkpath(Runtime::current().options().storage);
  // Until `commit` the old file stays. That itself does not tell whether the disk took everything.
  QSaveFile file(pathOf(name_));
  if (!file.open(QIODevice::WriteOnly) ||
      !file.setPermissions(QFileDevice::ReadOwner | QFileDevice::WriteOwner) ||
      file.write(text) != text.size() || !file.flush() || !file.commit()) {
    throw Error("The store \"" + name_ + "\" cannot be written: " + file.errorString());
  }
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
