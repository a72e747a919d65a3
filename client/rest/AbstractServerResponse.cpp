#include "client/rest/AbstractServerResponse.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/LoadingHost.h"
#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "devlibs/logger/LogFormatter.h"
#include "devlibs/logger/Logger.h"

namespace der2::rest {

using common::AlertFeedVO;
using core::CoreNotifications;

void AbstractServerResponse::handleResponse(AbstractRestRequest& request, const Value& response) {
  const Value& result = response["result"];
  if (result.toFlag()) readResult(result);
  if (response["success"].toFlag()) {
    request.resultHandler()(result);
    handleProperties(result);
    return;
  }
  const QString code = result.at(0).toText(QString());
  request.faultHandler()(Value::object({{"error", code}, {"response", response}}));
  if (!request.canHandleError(code)) showAlert(code);
}

void AbstractServerResponse::showAlert(const QString& code) {
  const common::Session* player = session();
  const auto* loading = common::LoadingHost::current();
  // The maintenance or loading screen would cover the alert until it is out of date.
  if ((player && player->maintenanceMode) || (loading && loading->isShown())) return;
  const QString name = nameOf(code);
  QString message = "An error occurred. Try again later (errorCode: " + shown(name) + ")";
  unsigned options = AlertFeedVO::OK;
  if (const core::Localization* texts = localization()) {
    message = alertText(code);
    if (message.isNull()) {
      message =
          texts->getTextExt("Alert_Default_Error_Message", Value::object({{"ERROR", shown(name)}}));
    }
    if (name == "NotEnoughChips") options |= AlertFeedVO::BUY;
  }
  // After an expired login, the server answers nothing until the next login, which a restart
  // brings. Other alerts have no callback, so that equal ones are shown only once.
  platform::Callback read;
  if (name == AbstractRestRequest::LOGIN_EXPIRED)
    read = platform::callback([] {
      if (!session()->playing) setting::GameSettings::restart();
    });
  if (platform::Facade* core = coreFacade()) {
    core->routeNotification(CoreNotifications::SHOW_ALERT,
                            make<AlertFeedVO>(message, read, QList<Value>(), options));
    core->sendNotification(RestNotifications::REFUSED);
  }
}

void AbstractServerResponse::handleError(AbstractRestRequest& request, const Value& errorData) {
  request.faultHandler()(errorData);
  probeMaintenance();
  const QString dump = "response error : " + logger::LogFormatter::dump(errorData);
  logger::Logger::getChannel("rest")->error(dump);
  const common::Session* player = session();
  if (player && player->player && player->player->isSuperuser()) {
    coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT,
                                    make<AlertFeedVO>("[DEBUG] " + dump));
  }
}

void AbstractServerResponse::probeMaintenance() {
  const Ref<platform::HttpLoader> loader = make<platform::HttpLoader>();
  const platform::Callback report = maintenanceHandler();
  // The callbacks are held, since nothing else keeps this object alive until the loader has ended.
  loader->addEventListener("complete", callback(this, [report](platform::Event& event) {
                                         if (event.targetAs<platform::HttpLoader>()->data() == "ON")
                                           report(1);
                                       }).held());
  loader->addEventListener("ioError", callback(this, [report](const platform::ErrorEvent& event) {
                                        logger::Logger::getChannel("rest")->error(
                                            "couldn't reach maintenance file (io error)");
                                        // Without an HTTP status, there is no connection.
                                        if (!event.errorId) report(2);
                                      }).held());
  loader->load(core::Configuration::getServerPath() + "utils/maintenance.php");
}

}  // namespace der2::rest
