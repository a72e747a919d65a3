/*
 * Routes JSON messages between the game and one server. Outgoing messages are put together in
 * sendMessage() and handed to the virtual internalSendMessage(), which a subclass has to override
 * because the one here throws. Incoming ones enter through incommingMessage(), which runs the
 * handlers registered for their template and then dispatches an event for general listeners. A
 * "MakeAction" message starts a clock, which the next incoming message of that template stops.
 */
#include "client/rest/SimpleGameServerConnector.h"

#include "devlibs/logger/Logger.h"
#include "platform/Clock.h"
#include "platform/Json.h"
#include "platform/Numbers.h"
#include "platform/Secrets.h"
#include "platform/Uncaught.h"

namespace der2::rest {

using platform::Callback;

namespace {
constexpr double kSlowAnswer = 15000;  // milliseconds
const QString kPlay = QStringLiteral("MakeAction");
}  // namespace

QString SimpleGameServerConnector::logText(const Value& message) {
  return platform::json::write(platform::masked(message));
}

Ref<logger::LoggerChannel> SimpleGameServerConnector::log() const {
  return logger::Logger::getChannel("websocket");
}

void SimpleGameServerConnector::addMessageHandler(const QString& templateName,
                                                  const Callback& handler) {
  handlers_[templateName.toLower()] += handler;
}

void SimpleGameServerConnector::removeMessageHandler(const QString& templateName,
                                                     const Callback& handler) {
  // Takes out one entry, so a callback that was added twice has to be removed twice.
  handlers_[templateName.toLower()].removeOne(handler);
}

void SimpleGameServerConnector::sendMessage(const QString& templateName, const Value& params,
                                            bool logging) {
  const Value message = Value::object({{"template", templateName}});
  // The later object wins: with params {a: 1} and auth data {a: 2}, the message carries a = 2.
  for (const Value& fields : {params, authData_}) {
    for (const QString& key : fields.keys()) message.set(key, fields[key]);
  }
  if (logging) log()->debug("[SOCKET] out >>>> " + logText(message));
  internalSendMessage(message);
  if (templateName != kPlay) return;
  lastSocketLatencyDelay = 0;
  playSentAt_ = platform::now();
}

void SimpleGameServerConnector::internalSendMessage(const Value&) {
  throw platform::Error("abstract method");
}

void SimpleGameServerConnector::incommingMessage(const Value& message) {
  // A handler may drop the last outside reference to this connector; this one keeps it alive to
  // the end of the method.
  const Ref<SimpleGameServerConnector> self(this);
  log()->debug("in <<<< " + logText(message));
  const QString kind = message["template"].toText(QString()).toLower();
  if (!kind.isEmpty()) {
    message.set("template", kind);
    // A copy, so that handlers may add or remove handlers during the loop; such changes count from
    // the next message on.
    const QList<Callback> handlers = handlers_.value(kind);
    for (const Callback& handler : handlers) platform::guarded([&] { handler(message); });
  }
  dispatchEvent(make<IncomingMessageEvent>(message));
  if (kind == kPlay.toLower()) measureLatency();
}

void SimpleGameServerConnector::measureLatency() {
  if (!playSentAt_) return;
  const double delay = platform::now() - *playSentAt_;
  // Cleared so that a further answer without a new play is not measured.
  playSentAt_.reset();
  lastSocketLatencyDelay = platform::toUint(delay);
  // A play sent at 1000 and answered at 16500 gives 15500 and is reported; a delay of exactly
  // 15000 is not.
  if (delay > kSlowAnswer) dispatchEvent(LATENCY_PROBLEM);
}

void SimpleGameServerConnector::connect(const QString& url, const QString& mode) {
  mode_ = mode;
  logger::Logger::getChannel("game")->debug("close connection on connect");
  close();
  log()->info("connecting to [" + url + "]");
}

void SimpleGameServerConnector::close() { log()->info("close()"); }

void SimpleGameServerConnector::dispose() {
  // Cleared before closing, so that a message arriving during the close finds no handler.
  handlers_.clear();
  authData_ = Value();
  close();
}

}  // namespace der2::rest
