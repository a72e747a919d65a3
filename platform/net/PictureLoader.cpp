#include "platform/net/PictureLoader.h"

#include "platform/Error.h"
#include "platform/Hold.h"
#include "platform/net/Address.h"

namespace platform {

namespace {
// A file of a few bytes may unpack to any size.
constexpr int kLongestFromOutside = 2048;
}  // namespace

PictureLoader::PictureLoader() : loader_(make<HttpLoader>()) {
  loader_->addEventListener("complete", callback(this, &PictureLoader::decode));
  loader_->addEventListener("ioError", callback(this, [this](Event& event) {
                              const Ref<PictureLoader> self(this);
                              letGo(this);
                              dispatchEvent(event.clone());
                            }));
  loader_->addEventListener("progress",
                            callback(this, [this](Event& event) { dispatchEvent(event.clone()); }));
}

PictureLoader::~PictureLoader() = default;

void PictureLoader::load(const QString& address) {
  const bool fromOutside = Address::resolve(address).kind == Address::Kind::Network;
  longestSide_ = fromOutside ? kLongestFromOutside : Pixels::kLongestSide;
  content_.reset();
  hold(this);
  loader_->load(address);
}

void PictureLoader::decode() {
  const Ref<PictureLoader> self(this);
  letGo(this);
  try {
    content_ = make<Bitmap>(Pixels::decode(loader_->bytes(), longestSide_));
  } catch (const Error& error) {
    dispatchEvent(make<ErrorEvent>("ioError", error.message()));
    return;
  }
  dispatchEvent("complete");
}

void PictureLoader::close() {
  loader_->close();
  letGo(this);
}

void PictureLoader::unload() {
  content_.reset();
  close();
}

}  // namespace platform
