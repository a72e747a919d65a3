#pragma once

#include "platform/EventDispatcher.h"
#include "platform/Value.h"

namespace platform {

struct HttpRequest {
  QString address;
  QString method = QStringLiteral("GET");
  // Form variables (an object) or a text body.
  Value data = {};
  QString contentType = {};
};

// An error with a readable text, such as "ioError".
class ErrorEvent : public Event {
 public:
  ErrorEvent(const QString& type, QString text, int errorId = 0)
      : Event(type), text(std::move(text)), errorId(errorId) {}
  Ref<Event> clone() const override { return make<ErrorEvent>(type(), text, errorId); }

  const QString text;
  const int errorId;
};

// "progress" with the bytes so far and in all.
class ProgressEvent : public Event {
 public:
  ProgressEvent(const QString& type, double loaded, double total)
      : Event(type), loaded(loaded), total(total) {}
  Ref<Event> clone() const override { return make<ProgressEvent>(type(), loaded, total); }

  const double loaded;
  const double total;
};

// "status" with the HTTP status.
class StatusEvent : public Event {
 public:
  StatusEvent(const QString& type, int status) : Event(type), status(status) {}
  Ref<Event> clone() const override { return make<StatusEvent>(type(), status); }

  const int status;
};

// Loads an address of the network, or a file of the application. Every load ends, on a later turn,
// in exactly one "complete" or "ioError"; before that may come "open", "status" and "progress".
// `close` or a new `load` cancels the old load without any event. The loader lives until its load
// has ended.
class HttpLoader : public EventDispatcher {
 public:
  HttpLoader();
  ~HttpLoader() override;

  void load(const HttpRequest& request);
  void load(const QString& address) { load(HttpRequest{address}); }
  void close();
  // The body as UTF-8 text, also that of an HTTP error.
  QString data() const;
  const QByteArray& bytes() const { return bytes_; }

 private:
  struct Transfer;
  // Restarts the timeout.
  void waitOn();
  void checkNetwork();
  void lose();
  void read(const QString& path);
  void advance(qint64 loaded, qint64 total);
  void receive();
  bool tell(const Ref<Event>& event);
  void end(const QString& error, int status = 0);

  std::shared_ptr<Transfer> transfer_;
  QByteArray bytes_;
};

}  // namespace platform
