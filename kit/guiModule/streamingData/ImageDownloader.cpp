/*
 * Loads pictures through one shared queue. The constructor makes a loader, attaches its listeners
 * and queues it; the object itself keeps nothing. When a load completes or fails, its listener
 * calls `ended`, which frees the place and starts the next waiting picture.
 */
#include "kit/guiModule/streamingData/ImageDownloader.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/textures/DrawingTools.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"
#include "platform/net/PictureLoader.h"

namespace kit::guiModule::streamingData {

using platform::callback;
using platform::make;
using platform::Ref;

namespace {

struct ImageLoaderDesc {
  Ref<platform::PictureLoader> loader;
  QString url;
};

// `running` counts the loads that have started but not ended. With a limit of 2 and three
// requests, two start and the third waits until `ended` lowers `running` to 1.
struct Queue {
  QList<ImageLoaderDesc> waiting;
  int running = 0;
  int limit = 2;

  void next() {
    if (waiting.isEmpty() || running >= limit) return;
    const ImageLoaderDesc first = waiting.takeFirst();
    ++running;
    first.loader->load(first.url);
  }
  // Each started load must get here once, or its place stays taken.
  void ended() {
    --running;
    next();
  }
};

Queue& queue() {
  static platform::PerRun<Queue> instance;
  return *instance;
}

}  // namespace

ImageDownloader::ImageDownloader(const platform::Callback& onDownloaded, const QString& url,
                                 const platform::Callback& onProgress) {
  const Ref<platform::PictureLoader> loader = make<platform::PictureLoader>();
  loader->addEventListener(
      "complete", callback([done = onDownloaded.held()](platform::Event& event) {
        const auto* ended = event.targetAs<platform::PictureLoader>();
        const auto picture = textures::DrawingTools::CreateBitmap(*ended->content());
        try {
          done(picture);
        } catch (...) {
          // The callback may expect the event instead.
          platform::guarded([&] { done.call({&event}); });
        }
        // The next load starts only after the callback has run.
        queue().ended();
      }));
  loader->addEventListener("ioError", callback([](const platform::ErrorEvent& event) {
                             BrisloGuiModule::logger().warn(event.text, "ImageDownloader");
                             queue().ended();
                           }));
  loader->addEventListener("progress", onProgress);
  queue().waiting.append({loader, url});
  // This may start the load at once, so the listeners are attached before it.
  queue().next();
}

void ImageDownloader::defineMaxSimultaniousDownloads(int limit) { queue().limit = limit; }

void ImageDownloader::clearQueue() {
  BrisloGuiModule::logger().info("Cleanning " + QString::number(queue().waiting.size()) +
                                 " images from queue");
  // Loads that have already started are no longer in this list, so they go on and still report.
  queue().waiting.clear();
}

}  // namespace kit::guiModule::streamingData
