#include "devlibs/dorvanuke/sound/SoundManager.h"

#include "devlibs/logger/Logger.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"

namespace dorvanuke::sound {

using platform::callback;
using platform::make;
using platform::Ref;
using platform::trace;

namespace {

template <class T>
void registerOnce(QHash<QString, Ref<T>>& known, const Ref<T>& added, const QString& kind) {
  if (known.contains(added->identifier)) {
    return trace(kind + " with identifier " + added->identifier + " is already registered!");
  }
  known[added->identifier] = added;
}

QString textOf(bool flag) { return flag ? "true" : "false"; }

}  // namespace

Ref<SoundManager> SoundManager::getInstance() {
  static platform::PerRun<Ref<SoundManager>> instance;
  if (!*instance) *instance = make<SoundManager>();
  return *instance;
}

Ref<platform::LoaderQueue> SoundManager::groupQueue(int priority) {
  Ref<platform::LoaderQueue>& queue = queues_[priority];
  if (queue) return queue;
  queue = make<platform::LoaderQueue>("soundsLoader_priority" + QString::number(priority));
  queue->addEventListener("complete", callback(this, [this, priority] {
                            dispatchEvent(make<SoundsLoadingProgressEvent>(
                                SoundsLoadingProgressEvent::PRIORITY_GROUP_LOADED,
                                std::numeric_limits<double>::quiet_NaN(), priority));
                          }));
  if (loadingStarted_) root_->append(queue);
  return queue;
}

void SoundManager::registerSound(const Ref<SoundIdentifier>& sound) {
  if (sounds_.contains(sound->identifier)) {
    return trace("sound with identifier " + sound->identifier + " is already registered!");
  }
  sounds_[sound->identifier] = sound;
  AbstractSoundResource& resource = *sound->resourceProperties;
  if (const Ref<platform::QueueMember> loader = resource.createLoader(sound->identifier)) {
    groupQueue(resource.priority)->append(loader);
  }
  resource.handleLoadingStart();
  if (muted_) sound->mute();
}

void SoundManager::startLoading() {
  if (std::exchange(loadingStarted_, true)) return;
  root_->addEventListener("progress", callback(this, &SoundManager::handleProgress));
  root_->addEventListener("complete", callback(this, &SoundManager::handleComplete));
  for (const auto& [priority, queue] : queues_) root_->append(queue);
  root_->begin();
}

void SoundManager::handleProgress() {
  dispatchEvent(
      make<SoundsLoadingProgressEvent>(SoundsLoadingProgressEvent::PROGRESS, root_->progress()));
}

void SoundManager::handleComplete() {
  dispatchEvent(make<SoundsLoadingProgressEvent>(SoundsLoadingProgressEvent::COMPLETE));
  if (platform::Stage* stage = kit::guiModule::GuiModuleSettings::STAGE_REF()) {
    stage->addEventListener("deactivate", callback(this, &SoundManager::onDeactivate));
    stage->addEventListener("activate", callback(this, &SoundManager::onActivate));
  }
}

void SoundManager::playSound(const QString& identifier,
                             const AbstractSound::Properties& playbackProperties,
                             bool killPrevious) {
  const auto sound = sounds_.value(identifier);
  if (!sound) return;
  logger::Logger::getChannel("sound")->debug("play " + identifier);
  sound->play(playbackProperties, killPrevious);
}

bool SoundManager::isPlaying(const QString& identifier) const {
  const auto sound = sounds_.value(identifier);
  return sound && sound->playing();
}

void SoundManager::killSound(const QString& identifier) {
  if (const auto sound = sounds_.value(identifier)) sound->killAll();
}

void SoundManager::registerGroup(const Ref<SoundGroupIdentifier>& group) {
  registerOnce(groups_, group, "group");
}
Ref<SoundGroupIdentifier> SoundManager::getGroup(const QString& identifier) const {
  return groups_.value(identifier);
}
void SoundManager::registerSequence(const Ref<SoundSequenceIdentifier>& sequence) {
  registerOnce(sequences_, sequence, "sequence");
}
Ref<SoundSequenceIdentifier> SoundManager::getSequence(const QString& identifier) const {
  return sequences_.value(identifier);
}

// Silence.

void SoundManager::silence(bool silent) {
  for (const Ref<SoundIdentifier>& sound : std::as_const(sounds_)) {
    if (silent)
      sound->mute();
    else
      sound->unmute();
  }
}

void SoundManager::setMuted(bool muted) {
  if (std::exchange(muted_, muted) != muted) silence(muted);
}

void SoundManager::onDeactivate() {
  trace("SoundManager, onDeactivate, _muted=" + textOf(muted_));
  if (muted_) return;
  trace("SoundManager, onDeactivate, mute sounds.");
  silence(true);
}

void SoundManager::onActivate() {
  trace("SoundManager, onActivate, _muted=" + textOf(muted_));
  if (muted_) return;
  trace("SoundManager, onActivate, unmute sounds.");
  silence(false);
}

}  // namespace dorvanuke::sound
