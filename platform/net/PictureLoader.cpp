/*
 * Fetches the bytes of a picture with an `HttpLoader`, unpacks them on another thread and puts the
 * result into `content_`. `load` leads to `decode` and `finish`, or to `fail`. `loader_` stays set
 * during the unpacking and so marks which load is the current one.
 */
#include "platform/net/PictureLoader.h"

#include <QImage>

#include "platform/Background.h"
#include "platform/Error.h"
#include "platform/Hold.h"
#include "platform/net/Address.h"

namespace platform {

namespace {
// A file of a few bytes may unpack to any size.
constexpr int kLongestFromOutside = 2048;
}  // namespace

PictureLoader::PictureLoader() = default;
PictureLoader::~PictureLoader() = default;

void PictureLoader::load(const QString& address) {
  const Ref<PictureLoader> self(this);
  unload();
  const bool fromOutside = Address::resolve(address).kind == Address::Kind::Network;
  const int longestSide = fromOutside ? kLongestFromOutside : Pixels::kLongestSide;
  loader_ = make<HttpLoader>();
  loader_->addEventListener("complete", callback(this, [=, this] { decode(longestSide); }));
  loader_->addEventListener("ioError", callback(this, &PictureLoader::fail));
  loader_->addEventListener("progress",
                            callback(this, [this](Event& event) { dispatchEvent(event.clone()); }));
  // Has to follow `unload`, which lets go again.
  hold(this);
  loader_->load(address);
}

// Another thread unpacks the picture: many may arrive at once, and each takes a while.
void PictureLoader::decode(int longestSide) {
  struct Result {
    QImage image;
    QString problem;
  };
  const auto result = std::make_shared<Result>();
  // Works on its own copy of the bytes and on `result`, without touching either loader.
  const auto unpack = [result, longestSide, bytes = loader_->bytes()] {
    try {
      result->image = Pixels::unpack(bytes, longestSide);
    } catch (const Error& error) {
      result->problem = error.message();
    }
  };
  // If another `load` came during the unpacking, `loader_` is a different object and the old
  // result is dropped. Capturing `loader` keeps the old one alive, so a new one cannot take its
  // address.
  inBackground(unpack, [self = Ref<PictureLoader>(this), loader = loader_, result] {
    // Meanwhile `self` may have been closed, or may be loading another picture.
    if (self->loader_ == loader) self->finish(result->image, result->problem);
  });
}

void PictureLoader::finish(const QImage& image, const QString& problem) {
  const Ref<PictureLoader> self(this);
  close();
  if (!image.isNull()) content_ = make<Bitmap>(make<Pixels>(image));
  // `load` has emptied `content_`, so it is set only if this picture was unpacked.
  if (content_)
    dispatchEvent("complete");
  else
    dispatchEvent(make<ErrorEvent>("ioError", problem));
}

void PictureLoader::fail(Event& event) {
  const Ref<PictureLoader> self(this);
  close();
  dispatchEvent(event.clone());
}

void PictureLoader::close() {
  if (const Ref<HttpLoader> loader = std::exchange(loader_, nullptr)) loader->close();
  letGo(this);
}

void PictureLoader::unload() {
  content_.reset();
  close();
}

}  // namespace platform
