#pragma once

#include "platform/Bitmap.h"
#include "platform/Callback.h"

namespace kit::guiModule::streamingData {

// Downloads pictures through one queue, a limited number at a time.
class ImageDownloader {
 public:
  // `onDownloaded` receives the bitmap. It is not called if the download fails.
  ImageDownloader(const platform::Callback& onDownloaded, const QString& url,
                  const platform::Callback& onProgress = {});
  static void defineMaxSimultaniousDownloads(int limit);
  static void clearQueue();
};

}  // namespace kit::guiModule::streamingData
