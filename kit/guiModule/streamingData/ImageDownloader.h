#pragma once

#include "platform/Bitmap.h"
#include "platform/Callback.h"

namespace kit::guiModule::streamingData {

// Fetches pictures through one queue, at most some at a time.
class ImageDownloader {
 public:
  // Gets the bitmap, once; a failed download calls nobody.
  ImageDownloader(const platform::Callback& onDownloaded, const QString& url,
                  const platform::Callback& onProgress = {});
  static void defineMaxSimultaniousDownloads(int limit);
  static void clearQueue();
};

}  // namespace kit::guiModule::streamingData
