#include "platform/net/HttpLoader.h"

#include <QNetworkAccessManager>
#include <QNetworkReply>

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Text.h"
#include "platform/net/Address.h"
#include "platform/net/Awaited.h"
#include "platform/net/Network.h"

namespace platform {

namespace {

constexpr int kLongestWait = 30000;

}  // namespace

// One load under way. It holds its loader until it has ended, and the run ends it at the latest.
struct HttpLoader::Transfer : Object {
  struct Running {
    QList<Ref<Transfer>> transfers;
    QNetworkAccessManager network;
    ~Running() {
      for (const Ref<Transfer>& transfer : std::exchange(transfers, {})) transfer->drop();
    }
  };

  static Running& running() {
    static PerRun<Running> all;
    return *all;
  }

  explicit Transfer(HttpLoader* owner) : loader(owner) {}

  // Nothing arrives any more.
  void drop() {
    const Ref<Transfer> self(this);
    cancel(timer);
    if (reply) {
      reply->disconnect();
      reply->abort();
      reply->deleteLater();
      reply = nullptr;
    }
    awaited.reset();
    running().transfers.removeOne(self);
    loader.reset();
  }

  Ref<HttpLoader> loader;
  QNetworkReply* reply = nullptr;
  TimerHandle timer = 0;
  std::optional<Awaited> awaited;
};

HttpLoader::HttpLoader() = default;
HttpLoader::~HttpLoader() = default;

QString HttpLoader::data() const { return QString::fromUtf8(bytes_); }

void HttpLoader::close() {
  Network::get().removeEventListener("lost", callback(this, &HttpLoader::lose));
  if (const Ref<Transfer> transfer = std::exchange(transfer_, nullptr)) transfer->drop();
}

void HttpLoader::load(const HttpRequest& request) {
  close();
  bytes_.clear();
  transfer_ = make<Transfer>(this);
  Transfer::running().transfers += transfer_;
  const Address address = Address::resolve(request.address);
  if (address.kind == Address::Kind::Network) return send(request);
  // Files answer on a later turn too: callers start their next attempt inside the error handler.
  transfer_->timer = after(0, callback(this, [this, path = request.address] {
                             const std::optional<QByteArray> file = readResource(path);
                             if (file) bytes_ = *file;
                             end(file ? QString() : "There is no file " + path, 0);
                           }));
}

void HttpLoader::lose() { end("The connection is lost", 0); }

void HttpLoader::send(const HttpRequest& request) {
  Network::get().addEventListener("lost", callback(this, &HttpLoader::lose));
  if (!Network::get().isReachable()) {
    transfer_->timer = after(0, callback(this, &HttpLoader::lose));
    return;
  }
  const bool isForm = request.data.isObject();
  const QString body = isForm ? formText(request.data) : request.data.toText(QString());
  const bool isGet = request.method == "GET";
  QUrl url(request.address);
  if (isGet && isForm && !body.isEmpty()) {
    url.setQuery((url.hasQuery() ? url.query(QUrl::FullyEncoded) + u'&' : QString()) + body);
  }
  QNetworkRequest outgoing(url);
  outgoing.setHeader(QNetworkRequest::ContentTypeHeader, request.contentType.isEmpty()
                                                             ? "application/x-www-form-urlencoded"
                                                             : request.contentType);
  QNetworkAccessManager& network = Transfer::running().network;
  QNetworkReply* reply =
      isGet ? network.get(outgoing)
            : network.sendCustomRequest(outgoing, request.method.toLatin1(), body.toUtf8());
  transfer_->reply = reply;
  transfer_->awaited.emplace();
  transfer_->timer = after(kLongestWait, callback(this, [this] { end("No answer in time", 0); }));
  QObject::connect(reply, &QNetworkReply::downloadProgress, [this](qint64 loaded, qint64 total) {
    const Ref<HttpLoader> self(this);
    dispatchEvent(make<ProgressEvent>("progress", loaded, total));
  });
  QObject::connect(reply, &QNetworkReply::finished, [this, reply] {
    const Ref<HttpLoader> self(this);
    bytes_ = reply->readAll();
    const int status = reply->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const QString error =
        reply->error() == QNetworkReply::NoError ? QString() : reply->errorString();
    if (status > 0) dispatchEvent(make<StatusEvent>("status", status));
    end(error, status);
  });
}

void HttpLoader::end(const QString& error, int status) {
  const Ref<HttpLoader> self(this);
  close();
  if (error.isNull()) {
    dispatchEvent("open");
    dispatchEvent("complete");
  } else {
    dispatchEvent(make<ErrorEvent>("ioError", error, status));
  }
}

}  // namespace platform
