#include "platform/Store.h"

#include <QDir>
#include <QFile>
#include <QSaveFile>

#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace platform {

namespace {

// Those that are open.
struct Stores : std::map<QString, Ref<Store>> {
  // An application that is killed while it writes leaves half a file with letters after its name.
  Stores() {
    QDir folder(Runtime::current().options().storage);
    for (const QString& left : folder.entryList({"*.json.??????"}, QDir::Files))
      folder.remove(left);
  }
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

Store::Store(const QString& name) : name_(name), data_(read(pathOf(name))) {}
Store::~Store() = default;

void Store::flush() {
  const QString path = pathOf(name_);
  QDir().mkpath(Runtime::current().options().storage);
  // Until `commit` the old file stays. That itself does not tell whether the disk took everything.
  QSaveFile file(path);
  const QByteArray text = json::write(data_).toUtf8();
  if (!file.open(QIODevice::WriteOnly) ||
      !file.setPermissions(QFileDevice::ReadOwner | QFileDevice::WriteOwner) ||
      file.write(text) != text.size() || !file.flush() || !file.commit()) {
    throw Error("The store \"" + name_ + "\" cannot be written: " + file.errorString());
  }
}

void Store::clear() {
  for (const QString& key : data_.keys()) data_.remove(key);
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
