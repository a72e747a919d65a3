/*
 * Runs a sound or bundle load as a queue member: begin() starts it at most once, and success and
 * failure alike end it and reach the member's own listeners.
 */
#include "platform/FileLoaders.h"

namespace platform {

void FileLoader::begin() {
  if (loader_) return;
  loader_ = load(address_);
  for (const char* type : {"complete", "ioError"}) {
    loader_->addEventListener(type, callback(this, &FileLoader::finish));
  }
}

void FileLoader::finish(Event& event) {
  // Set before sending, so that a listener already reads a progress of 1.
  ended_ = true;
  dispatchEvent(event.clone());
}

Ref<EventDispatcher> SoundLoader::load(const QString& address) {
  sound_ = make<Sound>();
  sound_->load(address);
  return sound_;
}

Ref<EventDispatcher> BundleLoader::load(const QString& address) {
  bundle_ = make<Bundle>();
  bundle_->load(address);
  return bundle_;
}

}  // namespace platform
