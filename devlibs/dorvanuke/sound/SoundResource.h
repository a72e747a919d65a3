#pragma once

#include "platform/Bundle.h"
#include "platform/LoaderQueue.h"
#include "platform/Sound.h"

namespace dorvanuke::sound {

struct SoundResourceType {
  inline static const QString EXTERNAL_FILE = QStringLiteral("externalFile");
  inline static const QString LIBRARY = QStringLiteral("library");
  inline static const QString LINKAGE = QStringLiteral("linkage");
};

// Where a sound comes from. Sends "complete" once its sound can be played.
class AbstractSoundResource : public platform::EventDispatcher {
 public:
  explicit AbstractSoundResource(const QString& resourceType, int priority)
      : resourceType(resourceType), priority(priority) {}

  // The loader to queue for this resource; null if there is none or it is already queued.
  virtual platform::Ref<platform::QueueMember> createLoader(const QString& soundId) = 0;
  // Called once the loader, if any, is queued.
  virtual void handleLoadingStart() {}
  const platform::Ref<platform::Sound>& sound() const { return sound_; }

  const QString resourceType;
  // Higher loads first.
  const int priority;

 protected:
  void ready(const platform::Ref<platform::Sound>& sound);

 private:
  platform::Ref<platform::Sound> sound_;
};

// A sound in a file of its own.
class ExternalSoundResource : public AbstractSoundResource {
 public:
  explicit ExternalSoundResource(const QString& path, int priority = 1)
      : AbstractSoundResource(SoundResourceType::EXTERNAL_FILE, priority), path(path) {}
  platform::Ref<platform::QueueMember> createLoader(const QString& soundId) override;

  const QString path;
};

// A sound in a library, which is loaded once for all its sounds.
class LibrarySoundResources : public AbstractSoundResource {
 public:
  LibrarySoundResources(const QString& libraryPath, const QString& assetName, int priority = 1)
      : AbstractSoundResource(SoundResourceType::LIBRARY, priority),
        libraryPath(libraryPath),
        assetName(assetName) {}
  platform::Ref<platform::QueueMember> createLoader(const QString& soundId) override;
  void handleLoadingStart() override;

  const QString libraryPath;
  const QString assetName;

 private:
  void takeSound();
};

// A sound class of the application itself.
class LinkageResource : public AbstractSoundResource {
 public:
  explicit LinkageResource(const QString& linkage, int priority = 1)
      : AbstractSoundResource(SoundResourceType::LINKAGE, priority), linkage(linkage) {}
  platform::Ref<platform::QueueMember> createLoader(const QString& soundId) override;
  void handleLoadingStart() override;

  const QString linkage;
};

}  // namespace dorvanuke::sound
