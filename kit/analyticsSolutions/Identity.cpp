#include "kit/analyticsSolutions/Identity.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/network/NetworkUtils.h"
#include "platform/Clock.h"
#include "platform/Error.h"
#include "platform/PerRun.h"
#include "platform/Store.h"

namespace kit::analyticsSolutions {

namespace {

QString idOfExtension() {
  platform::Ref<Zorva> engine = Analytics::brisloAnalytics();
  const auto isServed = [&] {
    return engine && engine->zorvaNative() && engine->zorvaNative()->isSupported;
  };
  if (!isServed()) engine = Analytics::brisloAnalyticsNative();
  if (!isServed()) return {};
  if (!engine->zorvaNative()->initiated) engine->initNative();
  const auto device = engine->zorvaNative()->getDeviceParams();
  return device ? device->deviceUniqueID : QString();
}

// Asks the sources in order until one has an id.
QString findId() {
  struct Source {
    const char* name;
    QString (*read)();
  };
  for (const Source& source : {Source{"the device's extension", &idOfExtension},
                               Source{"the network", &network::NetworkUtils::getHardwareID},
                               Source{"a new one", &utils::GUID::create}}) {
    try {
      const QString id = source.read();
      if (id.isEmpty()) continue;
      platform::trace(QString("Hardware id: ") + source.name);
      return id;
    } catch (const platform::Error&) {
      // Try the next source.
    }
  }
  return {};
}

}  // namespace

HardwareIDGenerator& HardwareIDGenerator::instance() {
  static platform::PerRun<HardwareIDGenerator> generator;
  return *generator;
}

QString HardwareIDGenerator::getHardwareID() {
  if (!id_.isEmpty()) return id_;
  const auto store = platform::Store::open("BRISLO_HARDWARE_ID_SHARED_OBJECT_LOC");
  id_ = store->data()["guid"].toText(QString());
  if (!id_.isEmpty()) return id_;
  id_ = findId();
  store->data().set("guid", id_);
  try {
    store->flush();
  } catch (const platform::Error& error) {
    platform::trace(error.message());  // the id is still good for this run
  }
  return id_;
}

UserIDGenerator& UserIDGenerator::instance() {
  static platform::PerRun<UserIDGenerator> generator;
  return *generator;
}

QString UserIDGenerator::getUserID() {
  if (id_.isEmpty() && provider_) id_ = provider_->create();
  return id_.isEmpty() ? HardwareIDGenerator::instance().getHardwareID() : id_;
}

SessionIDGenerator& SessionIDGenerator::instance() {
  static platform::PerRun<SessionIDGenerator> generator;
  return *generator;
}

const QString& SessionIDGenerator::getSessionID() {
  if (id_.isEmpty()) id_ = utils::GUID::create();
  return id_;
}

}  // namespace kit::analyticsSolutions
