#include "localserver/WebHost.h"

#include <QDir>
#include <QFile>
#include <QHttpServerResponder>
#include <QMimeDatabase>
#include <QTcpSocket>
#include <QTimer>

#include "localserver/Line.h"
#include "localserver/room/Rooms.h"
#include "platform/Error.h"
#include "platform/Json.h"
#include "platform/Text.h"

namespace localserver {

using Status = QHttpServerResponder::StatusCode;

struct WebHost::Answer {
  QByteArray body;
  QByteArray type = "text/plain; charset=utf-8";
  Status status = Status::Ok;
};

struct WebHost::Visit {
  // Without doubled slashes.
  QString path;
  // The variables of the query and of a posted form.
  Value variables;
  QByteArray body;
};

namespace {

// The contents of a file. None if it can't be read or lies outside the directory.
std::optional<QByteArray> fileIn(const QString& directory, const QString& name) {
  if (directory.isEmpty()) return std::nullopt;
  const QString root = QDir(directory).canonicalPath();
  const QString path = QFileInfo(root + '/' + name).canonicalFilePath();
  if (root.isEmpty() || !path.startsWith(root + '/')) return std::nullopt;
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) return std::nullopt;
  return file.readAll();
}

bool isControl(const QString& path) { return path.startsWith("/control/"); }

QByteArray typeOf(const QString& path) {
  return QMimeDatabase().mimeTypeForFile(path, QMimeDatabase::MatchExtension).name().toUtf8();
}

Value variablesOf(const QHttpServerRequest& request) {
  const Value variables = platform::parseForm(request.url().query(QUrl::FullyEncoded));
  if (request.value("content-type").startsWith("application/x-www-form-urlencoded")) {
    const Value form = platform::parseForm(QString::fromUtf8(request.body()));
    for (const QString& key : form.keys()) variables.set(key, form[key]);
  }
  // Reports are JSON text in a variable. They are parsed so that the log can mask their secrets.
  if (variables.has(u"Data")) {
    try {
      variables.set("Data", platform::json::parse(variables["Data"].toText()));
      // The reports give the device id as the user.
      for (const Value& report : variables["Data"].items()) report.set("UserID", "***");
    } catch (const platform::Error&) {
    }
  }
  return variables;
}

}  // namespace

WebHost::WebHost(World& world, Rooms& rooms, Faults& faults, Log log, Options options)
    : world_(world),
      rooms_(rooms),
      faults_(faults),
      log_(std::move(log)),
      options_(std::move(options)) {
  server_.setMissingHandler(
      [this](const QHttpServerRequest& request, QHttpServerResponder&& responder) {
        serve(request, std::move(responder));
      });
}

void WebHost::listen(quint16 port) {
  port_ = server_.listen(QHostAddress::LocalHost, port);
  if (port_ == 0) throw platform::Error(QString("No http on port %1: it is taken").arg(port));
}

// Web pages may show our pictures, but not send commands: a form carries its page's origin, and an
// embedded address is fetched by GET.
bool WebHost::isAllowed(const QHttpServerRequest& request, const QString& path) {
  return !isControl(path) || (request.method() == QHttpServerRequest::Method::Post &&
                              !isWebPage(QString::fromLatin1(request.value("origin"))));
}

void WebHost::serve(const QHttpServerRequest& request, QHttpServerResponder&& responder) {
  // Clients append sizes to a picture's name, with or without a "?".
  const QString path = QDir::cleanPath(request.url().path(QUrl::FullyDecoded).section('&', 0, 0));
  const Visit visit{path, variablesOf(request), request.body()};
  if (log_) log_("http > " + path + ' ' + platform::json::write(masked(visit.variables)));
  if (!isAllowed(request, path)) return responder.write(Status::Forbidden);
  // Faults don't apply to the developers' commands: otherwise "http:*" could not be removed.
  const auto fault = isControl(path) ? std::nullopt : faults_.take("http", path.section('/', -1));
  const auto write = [](QHttpServerResponder& to, const Answer& answer) {
    to.write(answer.body, answer.type, answer.status);
  };
  if (!fault) return write(responder, answerTo(visit));
  switch (fault->kind) {
    case Fault::Kind::Cut:
    case Fault::Kind::Lost:
      return responder.socket()->abort();
    case Fault::Kind::Silence:
      return;
    case Fault::Kind::Delay: {
      const auto later = std::make_shared<QHttpServerResponder>(std::move(responder));
      QTimer::singleShot(fault->detail.toInt(), later->socket(),
                         [=, answer = answerTo(visit)] { write(*later, answer); });
      return;
    }
    case Fault::Kind::Error: {
      const int status = fault->detail.isEmpty() ? 500 : fault->detail.toInt();
      return write(responder, {{}, "text/plain", static_cast<Status>(status)});
    }
    case Fault::Kind::With:
    case Fault::Kind::Raw:
      return write(responder, {fault->detail.toUtf8()});
  }
}

const QHash<QString, WebHost::Handler>& WebHost::handlers() {
  static const QHash<QString, Handler> handlers{
      {"/static/getLocalisations", &WebHost::texts},
      {"/utils/maintenance.php", &WebHost::maintenance},
      {"/utils/flash_logs_gateway_mobile.php", &WebHost::clientLog},
      {"/utils/flash_logs_gateway_test_connection_mobile.php", &WebHost::clientLog},
      {"/get_extended_access_token.php", &WebHost::longerToken},
      {"/API/GetGameConfig", &WebHost::reportSettings},
      {"/API/GetSrvTime", &WebHost::time},
      {"/control/faults", &WebHost::setFaults},
      {"/control/players", &WebHost::changePlayers},
      {"/control/say", &WebHost::say},
  };
  return handlers;
}

WebHost::Answer WebHost::answerTo(const Visit& visit) {
  if (const Handler handler = handlers().value(visit.path)) {
    try {
      return (this->*handler)(visit);
    } catch (const platform::Error& error) {
      return {error.message().toUtf8(), "text/plain", Status::BadRequest};
    }
  }
  // Analytics reports are only logged: clients ignore the answer.
  if (visit.path.startsWith("/API/")) return {"{}", "application/json"};
  const bool log = visit.path.startsWith("/logs/");
  // A request for "//static/x" arrives as "/x", so "static" may be missing.
  const bool named = log || visit.path.startsWith("/static/");
  const auto file =
      fileIn(log ? options_.gameLogs : options_.files, visit.path.section('/', named ? 2 : 1));
  if (!file) return {{}, "text/plain", Status::NotFound};
  return {*file, typeOf(visit.path)};
}

WebHost::Answer WebHost::texts(const Visit& visit) {
  const Value texts = world_.texts(visit.variables["locale"].toText(QString()));
  if (texts.isAbsent()) return {R"({"success":false,"result":["BadRequest"]})", "application/json"};
  const Value answer =
      Value::object({{"success", true}, {"result", Value::object({{"localisation", texts}})}});
  return {platform::json::write(answer).toUtf8(), "application/json"};
}

WebHost::Answer WebHost::maintenance(const Visit&) { return {"OFF"}; }

WebHost::Answer WebHost::clientLog(const Visit&) { return {}; }

WebHost::Answer WebHost::longerToken(const Visit& visit) {
  return {visit.variables["access_token"].toText(QString()).toUtf8() + "-long"};
}

WebHost::Answer WebHost::reportSettings(const Visit&) {
  const Value settings = world_.data("analytics").copy();
  settings.set("CurrentServerTimeStamp", world_.clock.now());
  return {platform::json::write(settings).toUtf8(), "application/json"};
}

WebHost::Answer WebHost::time(const Visit&) {
  const Value time = Value::object({{"time", world_.clock.now()}});
  return {platform::json::write(time).toUtf8(), "application/json"};
}

// Adds one rule per line. An empty body clears all faults.
WebHost::Answer WebHost::setFaults(const Visit& visit) {
  if (visit.body.isEmpty()) faults_.clear();
  for (const QString& rule : QString::fromUtf8(visit.body).split('\n', Qt::SkipEmptyParts)) {
    faults_.add(rule);
  }
  return {};
}

// Sets fields of all players, under their names in the accounts' file.
WebHost::Answer WebHost::changePlayers(const Visit& visit) {
  const Value fields = platform::json::parse(visit.body);
  const Value known = Account().toValue();
  for (const QString& name : fields.keys()) {
    if (!known.has(name)) throw platform::Error("Players have no \"" + name + '"');
  }
  for (Account* player : world_.accounts.all()) player->change(fields);
  world_.accounts.changed();
  return {};
}

// Sends a message to everybody at a table.
WebHost::Answer WebHost::say(const Visit& visit) {
  rooms_.tellAll(platform::json::parse(visit.body));
  return {};
}

}  // namespace localserver
