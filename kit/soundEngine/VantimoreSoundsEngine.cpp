#include "kit/soundEngine/VantimoreSoundsEngine.h"

#include <QHash>

#include "kit/guiModule/Errors.h"
#include "kit/locale/LocaleManager.h"
#include "kit/log/LoggerFactory.h"
#include "platform/PerRun.h"

namespace kit::soundEngine {

using platform::Ref;
using platform::Sound;

namespace {

struct Entry {
  QString url;
  Ref<Sound> sound;
};

struct State {
  bool initiated = false;
  QHash<QString, Entry> sounds;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

log::Logger& logger() { return log::LoggerFactory::fromClass<VantimoreSoundsEngine>(); }

void validate(const QString& name) {
  if (state().initiated) return;
  throw guiModule::BrisloError(
      name +
      " was not initialized properly. please invoke BrisloSoundEngine.init() "
      "before starting to use it.");
}

}  // namespace

void VantimoreSoundsEngine::init() { state().initiated = true; }

void VantimoreSoundsEngine::loadSound(const QString& url, const QString& id) {
  validate("SoundEngine");
  Entry& entry = state().sounds[id.isEmpty() ? url : id];
  if (entry.sound && entry.url == url) return;
  if (entry.sound) logger().warn("Sound with id '" + id + "' was replaced.", "SoundEngine");
  entry = {url, platform::make<Sound>()};
  const locale::LocaleManager& locales = locale::LocaleManager::Instance();
  const QString localised = locales.enable() ? locales.getAlternativeSound(url) : QString();
  entry.sound->load(localised.isEmpty() ? url : localised);
}

Ref<Sound> VantimoreSoundsEngine::getSound(const QString& id) {
  validate("BrisloSoundEngine");
  const auto entry = state().sounds.constFind(id);
  if (entry != state().sounds.constEnd()) return entry->sound;
  for (const Entry& other : std::as_const(state().sounds)) {
    if (other.url == id) return other.sound;
  }
  logger().fatal("Sound with id '" + id + "' does not exist.", "SoundEngine");
  return nullptr;
}

}  // namespace kit::soundEngine
