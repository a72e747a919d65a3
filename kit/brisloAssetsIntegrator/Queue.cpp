/*
 * Works through a list of assets one at a time. `load` starts `next`, which reports the progress
 * and fetches the first waiting asset; its "complete" or "ioError" event leads to `next` again,
 * until the list is empty and the completion callback runs.
 */
#include "kit/brisloAssetsIntegrator/Queue.h"

#include "kit/brisloAssetsIntegrator/BrisloAssetsIntegrator.h"
#include "platform/Numbers.h"

namespace kit::brisloAssetsIntegrator {

using platform::callback;
using platform::Callback;
using platform::Ref;

void Queue::load(const Callback& onComplete, const Callback& onProgress) {
  if (working_) return;
  working_ = true;
  onComplete_ = onComplete;
  onProgress_ = onProgress;
  next();
}

void Queue::next() {
  // A callback may drop the last outside reference to the queue.
  const Ref<Queue> self(this);
  most_ = std::max(most_, waiting_.size());
  const double done = static_cast<double>(most_ - waiting_.size());
  // Four assets give 0 before the first, 75 before the last and 100 at the end. An empty queue
  // reports 100 at once.
  const double progress = most_ > 0 ? 100 * done / static_cast<double>(most_) : 100;
  BrisloAssetsIntegrator::logger().info("progress downloading current queue:" +
                                        platform::toText(progress));
  onProgress_(progress);
  if (waiting_.isEmpty()) {
    // Cleared first, so that the callback can call `load` again.
    working_ = false;
    onComplete_();
    return;
  }
  present_ = waiting_.takeFirst();
  // Attached before `fetch`, which can refuse an asset within the call.
  present_->addEventListener("complete", callback(this, &Queue::onLoaded));
  present_->addEventListener("ioError", callback(this, &Queue::onFailed));
  present_->fetch();
}

Queue::Asset Queue::takeFinished() {
  const Asset asset = std::exchange(present_, nullptr);
  asset->removeEventListener("complete", callback(this, &Queue::onLoaded));
  asset->removeEventListener("ioError", callback(this, &Queue::onFailed));
  return asset;
}

void Queue::onLoaded() {
  const Asset asset = takeFinished();
  BrisloAssetsIntegrator::logger().info("finished loading asset with url: '" + asset->URL + '\'');
  // A parsed document leaves `object` null. Storing comes before `next`, so that the completion
  // callback finds the last asset too.
  if (asset->object())
    BrisloAssetsIntegrator::submitAssetDescriptor(*asset, asset->object());
  else
    BrisloAssetsIntegrator::submitAssetDescriptor(*asset, asset->document());
  next();
}

void Queue::onFailed(platform::ErrorEvent& event) {
  const Asset asset = takeFinished();
  BrisloAssetsIntegrator::logger().fatal(
      "Error loading asset with url: '" + asset->URL + "'. messege: " + event.text, "Queue");
  next();
}

}  // namespace kit::brisloAssetsIntegrator
