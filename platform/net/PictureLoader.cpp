#include "platform/net/PictureLoader.h"

#include "platform/Error.h"
#include "platform/PerRun.h"

namespace platform {

namespace {

// Nobody else may hold a loader while it waits for its picture.
QList<Ref<Object>>& loading() {
  static PerRun<QList<Ref<Object>>> loaders;
  return *loaders;
}

}  // namespace

PictureLoader::PictureLoader() : loader_(make<HttpLoader>()) {
  loader_->addEventListener("complete", callback(this, &PictureLoader::decode));
  loader_->addEventListener("ioError", callback(this, [this](Event& event) {
                              const Ref<PictureLoader> self(this);
                              loading().removeOne(self);
                              dispatchEvent(event.clone());
                            }));
  loader_->addEventListener(
      "progress", callback(this, [this](Event& event) { dispatchEvent(event.clone()); }));
}

PictureLoader::~PictureLoader() = default;

void PictureLoader::load(const QString& address) {
  content_.reset();
  if (!loading().contains(Ref<Object>(this))) loading() += Ref<Object>(this);
  loader_->load(address);
}

void PictureLoader::decode() {
  const Ref<PictureLoader> self(this);
  loading().removeOne(self);
  try {
    content_ = make<Bitmap>(Pixels::decode(loader_->bytes()));
  } catch (const Error& error) {
    dispatchEvent(make<ErrorEvent>("ioError", error.message()));
    return;
  }
  dispatchEvent("complete");
}

void PictureLoader::close() {
  loader_->close();
  loading().removeOne(Ref<Object>(this));
}

void PictureLoader::unload() {
  close();
  content_.reset();
}

}  // namespace platform
