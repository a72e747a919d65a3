/*
 * Collects time-stamped lines in memory and passes each to the "startup" log channel as well. A
 * fatal line posts everything collected and empties the list, so information and warnings reach
 * the gateway only along with a later fatal line. The session id should be set before the first
 * fatal line, because the post carries it.
 */
#include "client/common/StartupMonitor.h"

#include "client/common/Session.h"
#include "client/setting/GameSettings.h"
#include "client/setting/Hosts.h"
#include "devlibs/devlib/formatters/DateFormatter.h"
#include "devlibs/logger/Logger.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"
#include "platform/net/HttpLoader.h"

namespace der2::common {

namespace {
Ref<logger::LoggerChannel> channel() { return logger::Logger::getChannel("startup"); }
}  // namespace

StartupMonitor& StartupMonitor::getInstance() {
  static platform::PerRun<Ref<StartupMonitor>> monitor;
  if (!*monitor) *monitor = make<StartupMonitor>();
  return **monitor;
}

void StartupMonitor::write(const QString& tag, const QString& message) {
  lines_ += devlib::formatters::DateFormatter::format(platform::Date(), "DD/MM HH:NN:SS.mmm") +
            " [" + tag + "] " + message;
}

void StartupMonitor::info(const QString& message) {
  write("INFO", message);
  channel()->info(message);
}

void StartupMonitor::warning(const QString& message) {
  write("WARNING", message);
  channel()->warning(message);
}

void StartupMonitor::fatal(const QString& message, bool isConnectionTest) {
  // The line must be stored before the post, which sends only what is stored.
  write("FATAL", message);
  channel()->fatal(message);
  post(isConnectionTest ? "utils/flash_logs_gateway_test_connection_mobile.php"
                        : "utils/flash_logs_gateway_mobile.php");
}

void StartupMonitor::logError(const std::exception_ptr& error, const QString& additionalData) {
  fatal("Error [" + additionalData + "]: " + platform::errorText(error) +
        "\n\nStack trace:\nnone is kept");
}

void StartupMonitor::post(const QString& path) {
  const Session* session = setting::GameSettings::CurrentSession();
  // A failure may come before the player's record is there; the id then goes out as it was set.
  if (session && session->player && session->player->social()) {
    const qsizetype at = sessionId_.indexOf("MobileUser");
    // 10 is the length of "MobileUser": with the social id 42, "MobileUser_5" becomes "42_5". The
    // new id is kept for later posts.
    if (at >= 0) sessionId_.replace(at, 10, session->player->social()->id);
  }
  // Taking the lines out while the request is built keeps the next fatal line from sending them
  // again. Lines "a" and "b" go out as one text, with a line break after each.
  make<platform::HttpLoader>()->load(
      {setting::Hosts::load().logGateway + path, "POST",
       Value::object(
           {{"session_id", sessionId_}, {"logs", std::exchange(lines_, {}).join(u'\n') + u'\n'}})});
}

void StartupMonitor::testCrossdomain(const QString& crossdomainUrl) {
  info("Loading crossdomain policy file [" + crossdomainUrl + "]");
  const auto loader = make<platform::HttpLoader>();
  // The address is captured by value, because the answer can arrive after this method has
  // returned.
  loader->addEventListener("complete", callback([crossdomainUrl] {
                             getInstance().info("Crossdomain available [" + crossdomainUrl + "]");
                           }));
  loader->addEventListener(
      "ioError", callback([crossdomainUrl](const platform::ErrorEvent& event) {
        getInstance().info("Crossdomain load error [" + crossdomainUrl + "] : " + event.text);
      }));
  loader->load(crossdomainUrl);
}

}  // namespace der2::common
