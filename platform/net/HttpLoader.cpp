/*
 * Runs one load at a time and reports it in events. `load` puts off a `read` for a file or sends a
 * request, whose signals reach `advance` while data comes in and `receive` at the finish; these
 * paths, the timeout and a lost network all meet in `end`. What belongs to the running load sits
 * in `transfer_`, and destroying it stops timer, request and waiting together. A listener may
 * close or reload, so `read` and `receive` go on after an event only if their transfer still
 * exists.
 */
#include "platform/net/HttpLoader.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QPointer>

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Text.h"
#include "platform/net/Address.h"
#include "platform/net/Awaited.h"
#include "platform/net/Network.h"

namespace platform {

namespace {

constexpr int kLongestWait = 30000;  // milliseconds without any data
// Three times the largest file of the game: cuts off endless answers.
constexpr qint64 kMostBytes = 8 << 20;

QNetworkAccessManager& network() {
  static PerRun<QNetworkAccessManager> network;
  return *network;
}

// A form becomes the query of a GET, but the body of any other method. A GET sends no body, so a
// plain text given with it is dropped.
QNetworkReply* send(const HttpRequest& request) {
  const bool isForm = request.data.isObject();
  const QString body = isForm ? formText(request.data) : request.data.toText(QString());
  const bool isGet = request.method == "GET";
  QUrl url(request.address);
  // Keeps a query that is already there: `a=1` in the address and `b=2` from the form give
  // `a=1&b=2`.
  if (isGet && isForm && !body.isEmpty()) {
    url.setQuery((url.hasQuery() ? url.query(QUrl::FullyEncoded) + u'&' : QString()) + body);
  }
  QNetworkRequest outgoing(url);
  if (isGet) return network().get(outgoing);
  outgoing.setHeader(QNetworkRequest::ContentTypeHeader, request.contentType.isEmpty()
                                                             ? "application/x-www-form-urlencoded"
                                                             : request.contentType);
  return network().sendCustomRequest(outgoing, request.method.toLatin1(), body.toUtf8());
}

// The text of an error, without the query of the address, which may contain a session id.
QString errorOf(const QNetworkReply& reply) {
  if (reply.error() == QNetworkReply::NoError) return {};
  const QString address = reply.url().toString();
  return reply.errorString().replace(address, reply.url().toString(QUrl::RemoveQuery));
}

}  // namespace

// One running load. Its timer keeps the loader alive.
struct HttpLoader::Transfer {
  ~Transfer() {
    cancel(timer);
    if (!reply) return;
    // First, since `abort` still sends signals.
    reply->disconnect();
    reply->abort();
    // Not deleted at once, since this may run inside one of the reply's own signals.
    reply->deleteLater();
  }

  QString address;
  QPointer<QNetworkReply> reply;
  TimerHandle timer = 0;
  std::optional<Awaited> awaited;
};

HttpLoader::HttpLoader() = default;
HttpLoader::~HttpLoader() = default;

QString HttpLoader::data() const { return QString::fromUtf8(bytes_); }

void HttpLoader::close() {
  const Ref<HttpLoader> self(this);
  Network::get().removeEventListener("lost", callback(this, &HttpLoader::checkNetwork));
  transfer_.reset();
}

void HttpLoader::load(const HttpRequest& request) {
  const Ref<HttpLoader> self(this);
  close();
  bytes_.clear();
  transfer_ = std::make_shared<Transfer>();
  const Address address = Address::resolve(request.address);
  if (address.kind != Address::Kind::Network) {
    // Files answer on a later turn, too, since callers may retry in their error handler.
    transfer_->timer = after(0, callback(this, [this, path = request.address] { read(path); }));
    return;
  }
  transfer_->address = request.address;
  Network::get().addEventListener("lost", callback(this, &HttpLoader::checkNetwork));
  if (!Network::get().reaches(request.address)) {
    transfer_->timer = after(0, callback(this, &HttpLoader::lose));
    return;
  }
  transfer_->reply = send(request);
  transfer_->awaited.emplace();
  waitOn();
  // These lambdas hold a bare `this`, which is why `~Transfer` has to disconnect the reply.
  QObject::connect(transfer_->reply, &QNetworkReply::downloadProgress,
                   [this](qint64 loaded, qint64 total) { advance(loaded, total); });
  QObject::connect(transfer_->reply, &QNetworkReply::finished, [this] { receive(); });
}

void HttpLoader::waitOn() {
  // The new timer starts before the old one is cancelled, since in between nothing else might keep
  // the loader alive.
  const TimerHandle before = transfer_->timer;
  transfer_->timer =
      giveUpAfter(kLongestWait, callback(this, [this] { end("No answer in time"); }));
  cancel(before);
}

// Being offline cuts off only other machines, so a load from this one goes on.
void HttpLoader::checkNetwork() {
  if (!Network::get().reaches(transfer_->address)) lose();
}

void HttpLoader::lose() { end("The connection is lost"); }

void HttpLoader::read(const QString& path) {
  const std::optional<QByteArray> file = readResource(path);
  if (!file) return end("There is no file " + path);
  bytes_ = *file;
  if (tell(make<Event>("open"))) end(QString());
}

void HttpLoader::advance(qint64 loaded, qint64 total) {
  // `total` is -1 while the length is unknown, and then `loaded` decides. A length announced above
  // 8388608 bytes ends the load early.
  if (std::max(loaded, total) > kMostBytes) return end("The answer is too long");
  waitOn();
  tell(make<ProgressEvent>("progress", loaded, total));
}

void HttpLoader::receive() {
  const Ref<HttpLoader> self(this);
  const QNetworkReply& reply = *transfer_->reply;
  // Taken before the events, so that listeners of "open" and "status" can already read the body.
  bytes_ = transfer_->reply->readAll();
  const int status = reply.attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
  const QString error = errorOf(reply);
  // Without an HTTP answer the status is 0 and only the final event follows. A 404 sends "open",
  // "status" and then "ioError" with 404 as its id.
  if (status > 0 && !(tell(make<Event>("open")) && tell(make<StatusEvent>("status", status)))) {
    return;
  }
  end(error, status);
}

// Returns whether the load still goes on: a listener may have closed it or begun another.
bool HttpLoader::tell(const Ref<Event>& event) {
  const Ref<HttpLoader> self(this);
  // Each load has its own `Transfer`, so this expires even if a listener starts another load at
  // once.
  const std::weak_ptr<Transfer> present = transfer_;
  dispatchEvent(event);
  return !present.expired();
}

void HttpLoader::end(const QString& error, int status) {
  const Ref<HttpLoader> self(this);
  // Comes before the final event, so that a load begun by its listener is not closed here. A null
  // `error` means success.
  close();
  if (error.isNull())
    dispatchEvent("complete");
  else
    dispatchEvent(make<ErrorEvent>("ioError", error, status));
}

}  // namespace platform
