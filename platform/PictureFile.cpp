#include "platform/PictureFile.h"

#include <QFile>
#include <QImage>
#include <atomic>
#include <future>

#include "platform/Background.h"
#include "platform/Error.h"
#include "platform/net/Address.h"

namespace platform {

namespace {
constexpr double kKeptFor = 3000;
// For what was asked for ahead; who never comes for it should not cost its memory.
constexpr double kWaitsFor = 30000;
}  // namespace

// Whoever comes first unpacks it, the other one waits: what stands behind long work in the
// background need not wait for that.
struct PictureFile::Unpacking {
  explicit Unpacking(const QString& path) : file(Address::resolve(path).location) {}

  void run() {
    if (begun.test_and_set()) return;
    try {
      QFile source(file);
      if (!source.open(QIODevice::ReadOnly)) throw Error("There is no picture " + file);
      image.set_value(Pixels::unpack(source.readAll()));
    } catch (...) {
      image.set_exception(std::current_exception());
    }
  }

  const QString file;
  std::atomic_flag begun;
  std::promise<QImage> image;
};

void PictureFile::prepare() {
  if (pixels_ || unpacking_) return;
  unpacking_ = std::make_shared<Unpacking>(path_);
  inBackground([unpacking = unpacking_] { unpacking->run(); });
  keepFor(kWaitsFor);
}

Ref<Pixels> PictureFile::pixels() {
  if (!pixels_) {
    const auto unpacking =
        unpacking_ ? std::exchange(unpacking_, nullptr) : std::make_shared<Unpacking>(path_);
    unpacking->run();
    pixels_ = make<Pixels>(unpacking->image.get_future().get());
  }
  keepFor(kKeptFor);
  return pixels_;
}

void PictureFile::keepFor(double time) {
  const auto drop = [this] {
    pixels_.reset();
    unpacking_.reset();
  };
  cancel(expiry_);
  expiry_ = after(time, callback(this, drop));
}

}  // namespace platform
