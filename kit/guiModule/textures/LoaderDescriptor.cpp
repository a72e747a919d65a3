/*
 * Downloads one picture at most once and shares its pixels with everyone who asks. Requests that
 * come before the pixels are queued, and `onComplete` empties both queues, updaters first. Later
 * requests are answered at once from `sheet_`.
 */
#include "kit/guiModule/textures/LoaderDescriptor.h"

#include "kit/log/LoggerFactory.h"
#include "platform/net/PictureLoader.h"

namespace kit::guiModule::textures {

using platform::callback;
using platform::PictureLoader;

LoaderDescriptor::LoaderDescriptor(const QString& url) : url_(url) {
  if (url.isEmpty()) throw platform::Error("cant parse null url!");
}

void LoaderDescriptor::load() {
  if (std::exchange(asked_, true)) return;
  const auto loader = platform::make<PictureLoader>();
  loader->addEventListener("complete", callback(this, &LoaderDescriptor::onComplete).held());
  loader->addEventListener("ioError", callback(this, &LoaderDescriptor::onError).held());
  loader->load(url_);
}

void LoaderDescriptor::pushUpdater(const BMDUpdater& updater) {
  if (sheet_)
    updater(sheet_);
  else
    updaters_ += updater;
}

void LoaderDescriptor::whenPainted(const platform::Callback& function) {
  if (sheet_)
    function();
  else
    waiting_ += function.held();
}

void LoaderDescriptor::onComplete(platform::Event& event) {
  sheet_ = event.targetAs<PictureLoader>()->content()->pixels();
  // The queue is swapped out first, so an updater that calls back into this object cannot change
  // the list being walked. `sheet_` is already set, so such a call runs at once.
  for (const BMDUpdater& paint : std::exchange(updaters_, {})) paint(sheet_);
  for (const platform::Callback& painted : std::exchange(waiting_, {})) painted();
}

void LoaderDescriptor::onError() {
  log::LoggerFactory::fromClass<LoaderDescriptor>().debug("error while loading url bitmapatlas",
                                                          "LoaderDescriptor");
  // Drops the queued functions without calling them. `asked_` stays true, so `load` does not try
  // again.
  destroy();
}

void LoaderDescriptor::destroy() {
  updaters_.clear();
  waiting_.clear();
}

}  // namespace kit::guiModule::textures
