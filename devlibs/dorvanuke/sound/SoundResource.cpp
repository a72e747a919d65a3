#include "devlibs/dorvanuke/sound/SoundResource.h"

#include "platform/ClassRegistry.h"

namespace dorvanuke::sound {

using platform::callback;
using platform::make;
using platform::QueueMember;
using platform::Ref;
using platform::Sound;

namespace {

// Loads one thing that sends "complete" or "ioError" itself.
template <class Content>
class Loader : public QueueMember {
 public:
  Loader(const QString& name, const QString& path)
      : QueueMember(name), content(make<Content>()), path_(path) {
    content->addEventListener("complete", callback(this, [this] { end("complete"); }));
    content->addEventListener("ioError", callback(this, [this] { end("ioError"); }));
  }
  void begin() override { content->load(path_); }
  double progress() const override { return ended_ ? 1 : 0; }

  const Ref<Content> content;

 private:
  void end(const char* type) {
    ended_ = true;
    dispatchEvent(type);
  }

  QString path_;
  bool ended_ = false;
};

QString libraryName(const QString& path) { return "library_" + path; }

}  // namespace

void AbstractSoundResource::ready(const Ref<Sound>& sound) {
  sound_ = sound;
  dispatchEvent("complete");
}

Ref<QueueMember> ExternalSoundResource::createLoader(const QString& soundId) {
  const auto loader = make<Loader<Sound>>("external_" + soundId, path);
  loader->addEventListener("complete", callback(this, [this](platform::Event& event) {
                             ready(event.targetAs<Loader<Sound>>()->content);
                           }));
  return loader;
}

Ref<QueueMember> LibrarySoundResources::createLoader(const QString&) {
  if (platform::LoaderQueue::find(libraryName(libraryPath))) return nullptr;
  return make<Loader<platform::Bundle>>(libraryName(libraryPath), libraryPath);
}

void LibrarySoundResources::handleLoadingStart() {
  const Ref<QueueMember> loader = platform::LoaderQueue::find(libraryName(libraryPath));
  if (!loader) return;
  if (loader->progress() == 1) return takeSound();
  loader->addEventListener("complete", callback(this, &LibrarySoundResources::takeSound));
}

void LibrarySoundResources::takeSound() {
  const auto loader =
      platform::as<Loader<platform::Bundle>>(platform::LoaderQueue::find(libraryName(libraryPath)));
  if (const auto sound = platform::as<Sound>(loader->content->symbol(assetName))) ready(sound);
}

Ref<QueueMember> LinkageResource::createLoader(const QString&) { return nullptr; }

void LinkageResource::handleLoadingStart() {
  if (const auto sound = platform::as<Sound>(platform::create(linkage))) ready(sound);
}

}  // namespace dorvanuke::sound
