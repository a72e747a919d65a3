/*
 * Fetches the list of sounds, registers them with the sound manager and follows their loading
 * until the start can go on. InitSoundsCommand registers the proxy, attaches its own listeners and
 * only then asks for the list. From there the manager's events drive both classes: the proxy
 * stores the progress, and the command has it reported. The first event that satisfies the start
 * detaches the command and marks the proxy as loaded.
 */
#include "client/core/SoundsProxy.h"

#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Env.h"
#include "client/core/OptionsProxy.h"
#include "client/core/PostLoginCommands.h"
#include "client/rest/LobbyServerRequest.h"

namespace der2::core {

using common::StartupMonitor;
using dorvanuke::sound::ExternalSoundResource;
using dorvanuke::sound::PlaybackProperties;
using dorvanuke::sound::SoundIdentifier;
using dorvanuke::sound::SoundsLoadingProgressEvent;

namespace {
constexpr int kFirstScreens = 2;  // the priority group that the start waits for
}

void SoundsProxy::onRegister() {
  soundManager()->addEventListener(SoundsLoadingProgressEvent::PROGRESS,
                                   callback(this, &SoundsProxy::handleProgress));
}

void SoundsProxy::handleProgress(const SoundsLoadingProgressEvent& event) {
  progress_ = event.progressPercent;
}

void SoundsProxy::getSoundsInfo(const platform::Callback& whenAnswered) {
  const auto answered = [this, whenAnswered](const Value& result) {
    // Called before the sounds are registered, so the start's remaining requests do not wait for
    // that. It also lets loadTheRest register OptionsProxy, which followOption reads when the
    // loading ends.
    whenAnswered();
    handleSounds(result);
  };
  sendRequest(make<rest::LobbyServerRequest>("getSounds", callback(this, answered), Value(),
                                             callback(this, &SoundsProxy::handleFault)));
}

void SoundsProxy::handleSounds(const Value& result) {
  for (const Value& entry : result["sounds"].items()) {
    const QString path =
        Env::STATIC_PATH(entry["resource"].toText(QString()), version().fullVersion());
    soundManager()->registerSound(make<SoundIdentifier>(
        entry["id"].toText(), make<ExternalSoundResource>(path, entry["priority"].toInt()),
        PlaybackProperties(Value::object({{"volume", entry["volume"]}, {"loops", entry["loops"]}}),
                           entry["playback"].toText(QString()))));
  }
  // Called once after the loop, so that the manager knows the whole list with its priorities when
  // it begins.
  soundManager()->startLoading();
}

void SoundsProxy::handleFault(const Value& fault) {
  failStart(StartupErrors::SOUNDS_DATA_ERROR, fault, "Sound");
}

void SoundsProxy::followOption() {
  // Without an OptionsProxy the sounds are muted, just as with the option off.
  if (options() && options()->sound())
    soundManager()->unmute();
  else
    soundManager()->mute();
}

void InitSoundsCommand::execute(const platform::Notification& notification) {
  StartupMonitor::getInstance().info("InitSoundsCommand");
  const auto proxy = make<SoundsProxy>();
  facade()->registerProxy(proxy);
  // Attached before the list is requested, so that no event of the loading is missed.
  listen(true);
  proxy->getSoundsInfo(notification.body().toCallback());
}

void InitSoundsCommand::listen(bool on) {
  // One table serves both adding and removing. Removal relies on a newly built callback being
  // equal to the one added for the same object and method.
  const std::pair<QString, platform::Callback> listeners[]{
      {Event::PROGRESS, callback(this, &InitSoundsCommand::handleProgress)},
      {Event::COMPLETE, callback(this, &InitSoundsCommand::complete)},
      {Event::PRIORITY_GROUP_LOADED, callback(this, &InitSoundsCommand::handleGroup)}};
  for (const auto& [type, listener] : listeners) {
    if (on)
      SoundsProxy::soundManager()->addEventListener(type, listener);
    else
      SoundsProxy::soundManager()->removeEventListener(type, listener);
  }
}

void InitSoundsCommand::handleProgress() {
  facade()->executeCommand<CoreResourcesLoadingUpdateCommand>();
}

void InitSoundsCommand::handleGroup(const Event& event) {
  // Other groups are ignored. If this one is never reported, COMPLETE still ends the wait.
  if (event.priorityGroup == kFirstScreens) complete();
}

void InitSoundsCommand::complete() {
  // The listeners removed next may hold the last references to this command.
  const Ref<InitSoundsCommand> self(this);
  // Detached first, so that a COMPLETE that follows the awaited group does not run this method
  // again.
  listen(false);
  soundsProxy()->setLoaded(true);
  soundsProxy()->followOption();
  // Comes after setLoaded, so that this report already counts the sounds as loaded, with a
  // progress of 1.
  handleProgress();
}

}  // namespace der2::core
