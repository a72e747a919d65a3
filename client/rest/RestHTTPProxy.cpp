/*
 * Runs HTTP requests through a single loader, one at a time. A request either starts at once,
 * waits in a list sorted by priority, or joins the bulk for its address until that is released.
 * When the loader completes or fails, the request gets its answer, is repeated or gets its error,
 * and then the next one starts. The current request marks the loader as busy, so it has to be
 * cleared before another can start.
 */
#include "client/rest/RestHTTPProxy.h"

#include "client/common/StartupMonitor.h"
#include "client/rest/RestNotifications.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"
#include "platform/Uncaught.h"

namespace der2::rest {

using common::StartupMonitor;

namespace {
Ref<logger::LoggerChannel> channel() { return logger::Logger::getChannel("rest"); }

// Reports the current exception, with the answer that caused it.
void reportAnswer(const RestHTTPRequest& request, const QString& answer) {
  StartupMonitor::getInstance().logError(
      std::current_exception(), "RestProxy.response [" + request.address() +
                                    "]\n template=" + request.templateName() + "\n data=" + answer);
}
}  // namespace

void RestHTTPProxy::onRegister() {
  loader_ = make<platform::HttpLoader>();
  loader_->addEventListener("complete", callback(this, &RestHTTPProxy::handleComplete));
  loader_->addEventListener("ioError", callback(this, &RestHTTPProxy::handleError));
}

void RestHTTPProxy::callRequest(const Ref<RestHTTPRequest>& request) {
  // Sent whenever nothing is waiting, even if a request is still loading, so listeners may get it
  // several times before the queue is reported empty.
  if (waiting_.isEmpty()) sendAndRoute(RestNotifications::QUEUE_NOT_EMPTY);
  if (current_ || request->sendAsBulk()) return queue(request);
  current_ = request;
  channel()->info(">> " + request->address());
  loader_->load(request->getRequest());
}

void RestHTTPProxy::queue(const Ref<RestHTTPRequest>& request) {
  channel()->info("queuing: " + request->address() +
                  ", bulk: " + (request->sendAsBulk() ? "true" : "false"));
  if (!request->sendAsBulk()) {
    // Passes all entries of the same or a higher priority, so equals keep their order: with 5, 3,
    // 1 waiting, a new 3 goes in before the 1.
    qsizetype at = 0;
    while (at < waiting_.size() && waiting_[at]->priority() >= request->priority()) ++at;
    waiting_.insert(at, request);
    return;
  }
  Ref<BulkRequest>& bulk = bulks_[request->serviceURL()];
  if (!bulk) {
    // The bulk goes to another address but stays filed under the original one, which sendBulk
    // needs to find it.
    bulk = make<BulkRequest>(QString(request->serviceURL()).replace("rest", "json"));
  }
  bulk->addRequest(request);
  channel()->info("adding " + request->templateName() + " to bulk");
}

void RestHTTPProxy::handleComplete() {
  const Ref<RestHTTPRequest> request = current_;
  const QString text = loader_->data();
  Value answer;
  try {
    answer = platform::json::parse(text);
  } catch (const platform::Error& error) {
    // An answer that is no JSON comes from something between the game and the server, so it counts
    // as a lost connection.
    if (request->maxRetries() == 0) reportAnswer(*request, text);
    return fail(Value::object({{"error", "ioError"},
                               {"details", error.message()},
                               {"url", request->address()},
                               {"data", text}}));
  }
  try {
    // The request is still current here, so requests made by its handlers are queued and not
    // loaded at once. An exception from a handler is logged and causes no repeat, and the queue
    // moves on.
    request->response()->handleResponse(*request, answer);
  } catch (...) {
    reportAnswer(*request, text);
  }
  channel()->debug("rest proxy queue: " + QString::number(waiting_.size()));
  next();
}

void RestHTTPProxy::handleError(const platform::ErrorEvent& event) {
  const QString address = current_->address();
  StartupMonitor::getInstance().warning("IOError " + event.text + ", " + address);
  channel()->error("IOError " + loader_->data());
  fail(Value::object({{"error", "ioError"},
                      {"details", event.text},
                      {"status", event.errorId},
                      {"url", address},
                      {"data", loader_->data()}}));
}

void RestHTTPProxy::fail(const Value& failure) {
  loader_->close();
  const Ref<RestHTTPRequest> request = current_;
  // With 2 retries left, the request is loaded at most twice more, and only the last failure
  // reaches its response. A repeat goes ahead of all that wait.
  if (request->maxRetries() > 0) {
    request->setMaxRetries(request->maxRetries() - 1);
    channel()->info("-- retry " + QString::number(request->maxRetries()));
    // Without this, callRequest would find the loader busy and queue the request.
    current_.reset();
    return callRequest(request);
  }
  try {
    request->response()->handleError(*request, failure);
  } catch (...) {
    StartupMonitor::getInstance().logError(std::current_exception(),
                                           "RestProxy.failure " + failure.dump());
  }
  next();
}

void RestHTTPProxy::next() {
  current_.reset();
  if (waiting_.isEmpty()) return sendAndRoute(RestNotifications::QUEUE_EMPTY);
  const Ref<RestHTTPRequest> request = waiting_.first();
  // The request stays in the list during the call, so that callRequest doesn't find the list empty
  // and announce a new queue.
  callRequest(request);
  waiting_.removeOne(request);
}

void RestHTTPProxy::sendBulk(const QString& serviceURL) {
  // Taking the bulk out lets later requests start a new one. An address with nothing gathered is
  // ignored.
  if (const Ref<BulkRequest> bulk = bulks_.take(serviceURL)) callRequest(bulk);
}

}  // namespace der2::rest
