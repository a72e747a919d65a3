#include "platform/net/PictureLoader.h"

#include "platform/Error.h"

namespace platform {

PictureLoader::PictureLoader() : loader_(make<HttpLoader>()) {
  loader_->addEventListener("complete", callback(this, &PictureLoader::decode));
  const auto passOn = [this](Event& event) { dispatchEvent(event.clone()); };
  loader_->addEventListener("ioError", callback(this, passOn));
  loader_->addEventListener("progress", callback(this, passOn));
}

PictureLoader::~PictureLoader() = default;

void PictureLoader::load(const QString& address) {
  content_.reset();
  loader_->load(address);
}

void PictureLoader::decode() {
  try {
    content_ = make<Bitmap>(Pixels::decode(loader_->bytes()));
  } catch (const Error& error) {
    dispatchEvent(make<ErrorEvent>("ioError", error.message()));
    return;
  }
  dispatchEvent("complete");
}

void PictureLoader::close() { loader_->close(); }

void PictureLoader::unload() {
  close();
  content_.reset();
}

}  // namespace platform
