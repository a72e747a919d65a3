#include "devlibs/dorvanuke/sound/SoundResource.h"

#include "platform/ClassRegistry.h"
#include "platform/FileLoaders.h"

namespace dorvanuke::sound {

using platform::callback;
using platform::make;
using platform::QueueMember;
using platform::Ref;
using platform::Sound;

namespace {

QString libraryName(const QString& path) { return "library_" + path; }

}  // namespace

void AbstractSoundResource::ready(const Ref<Sound>& sound) {
  sound_ = sound;
  dispatchEvent("complete");
}

Ref<QueueMember> ExternalSoundResource::createLoader(const QString& soundId) {
  const auto loader = make<platform::SoundLoader>("external_" + soundId, path);
  loader->addEventListener("complete", callback(this, [this](platform::Event& event) {
                             ready(event.targetAs<platform::SoundLoader>()->content());
                           }));
  return loader;
}

Ref<QueueMember> LibrarySoundResources::createLoader(const QString&) {
  if (platform::LoaderQueue::find(libraryName(libraryPath))) return nullptr;
  return make<platform::BundleLoader>(libraryName(libraryPath), libraryPath);
}

void LibrarySoundResources::handleLoadingStart() {
  const Ref<QueueMember> loader = platform::LoaderQueue::find(libraryName(libraryPath));
  if (!loader) return;
  if (loader->progress() == 1) return takeSound();
  loader->addEventListener("complete", callback(this, &LibrarySoundResources::takeSound));
}

void LibrarySoundResources::takeSound() {
  const auto loader =
      platform::as<platform::BundleLoader>(platform::LoaderQueue::find(libraryName(libraryPath)));
  if (const auto sound = platform::as<Sound>(loader->content()->symbol(assetName))) ready(sound);
}

Ref<QueueMember> LinkageResource::createLoader(const QString&) { return nullptr; }

void LinkageResource::handleLoadingStart() {
  if (const auto sound = platform::as<Sound>(platform::create(linkage))) ready(sound);
}

}  // namespace dorvanuke::sound
