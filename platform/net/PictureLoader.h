#pragma once

#include "platform/Bitmap.h"
#include "platform/net/HttpLoader.h"

namespace platform {

// Loads a picture: sends "progress", then "complete" or "ioError". Anything but a PNG or JPEG
// within limits is an "ioError". Keeps itself alive until its load has ended.
class PictureLoader : public EventDispatcher {
 public:
  PictureLoader();
  ~PictureLoader() override;

  void load(const QString& address);
  void close();
  // Like `close`, but also drops the picture.
  void unload();
  const Ref<Bitmap>& content() const { return content_; }

 private:
  void decode(int longestSide);
  void finish(const QImage& image, const QString& problem);
  void fail(Event& event);

  // Null once its load has ended.
  Ref<HttpLoader> loader_;
  Ref<Bitmap> content_;
};

}  // namespace platform
