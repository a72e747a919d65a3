/*
 * Queues reports and sends them as one JSON list in the query of a single request, either when the
 * batch is full or when the batch time has passed. Each batch gets its own URLTimeoutLoader.
 */
#include "kit/network/URLBatchLoader.h"

#include "platform/Json.h"
#include "platform/Text.h"

namespace kit::network {

namespace {

constexpr double kShortestBatch = 20;  // milliseconds
constexpr int kTimeout = 3000;         // milliseconds
constexpr int kAttempts = 3;

}  // namespace

URLBatchLoader::URLBatchLoader(const QString& address, const QString& token,
                               const platform::Callback& sent, double batchTime, int batchSize)
    : address_(address), token_(token), sent_(sent), batchTime_(batchTime), batchSize_(batchSize) {
  startTimer();
}

URLBatchLoader::~URLBatchLoader() { platform::cancel(timer_); }

void URLBatchLoader::startTimer() {
  // Leaves `timer_` at 0, which makes `submit` send each report at once.
  if (batchSize_ < 2 || batchTime_ <= kShortestBatch) return;
  platform::cancel(timer_);
  timer_ = platform::every(batchTime_, callback(this, &URLBatchLoader::flush));
}

void URLBatchLoader::submit(const platform::Value& report) {
  queue_.append(report);
  if (timer_ != 0 && queue_.size() < batchSize_) return;
  // Restarted so that the next batch gets its full time. With a size of 15, the fifteenth report
  // leads here.
  startTimer();
  flush();
}

void URLBatchLoader::flush() {
  if (queue_.isEmpty()) return;
  // Empties the queue first, so later reports go into the next batch.
  const QString data = platform::json::write(platform::Value::list(std::exchange(queue_, {})));
  const auto loader = platform::make<URLTimeoutLoader>(
      address_ + "?Token=" + token_ + "&Data=" + platform::encodeUriComponent(data), kTimeout,
      kAttempts);
  loader->setPrintout(printout_);
  loader->load();
  // Called once the request has been started, without waiting for its response.
  if (sent_) sent_();
}

}  // namespace kit::network
