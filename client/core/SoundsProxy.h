#pragma once

#include "client/core/AbstractStartupCommand.h"
#include "client/rest/RestableProxy.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"

namespace der2::core {

// Gets the list of sounds from the server, registers them and starts to load them.
class SoundsProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("SoundsProxy");

  SoundsProxy() : RestableProxy(NAME) {}

  void onRegister() override;
  void getSoundsInfo(const platform::Callback& whenAnswered);
  // Whether the sounds that the first screens need are loaded.
  bool loaded() const { return loaded_; }
  void setLoaded(bool loaded) { loaded_ = loaded; }
  double loadingProgress() const { return loaded_ ? 1 : progress_; }
  static Ref<dorvanuke::sound::SoundManager> soundManager() {
    return dorvanuke::sound::SoundManager::getInstance();
  }
  // Mutes or unmutes all sounds, as the player has chosen.
  void followOption();

 private:
  void handleSounds(const Value& result);
  void handleFault(const Value& fault);
  void handleProgress(const dorvanuke::sound::SoundsLoadingProgressEvent& event);

  bool loaded_ = false;
  double progress_ = 0;
};

// Watches the loading, until the sounds that the start waits for are there. The notification's body
// is called once the server has listed them.
class InitSoundsCommand : public AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  using Event = dorvanuke::sound::SoundsLoadingProgressEvent;
  void listen(bool on);
  void handleProgress();
  void handleGroup(const Event& event);
  void complete();
};

}  // namespace der2::core
