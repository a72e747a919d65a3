#pragma once

#include "client/rest/AbstractRestRequest.h"
#include "platform/net/HttpLoader.h"

namespace der2::rest {

// The common part of answers from the lobby server and the text server: the envelope {"success",
// "result"}, the alert for an error code, and the check for maintenance after a failed connection.
class AbstractServerResponse : public IRequestResponse, protected common::IMVCActor {
 public:
  void handleResponse(AbstractRestRequest& request, const Value& response) override;
  void handleError(AbstractRestRequest& request, const Value& errorData) override;
  // The part of an error code that players read: some servers send whole reports.
  static QString shown(const QString& code) { return code.left(100); }

 protected:
  // Called before the callbacks.
  virtual void readResult(const Value& /*result*/) {}
  // Called after the result handler.
  virtual void handleProperties(const Value& /*result*/) {}
  // The name of an error code, without any parameters.
  virtual QString nameOf(const QString& code) const { return code; }
  // The text for an error code, or a null string. Only called once the texts are loaded.
  virtual QString alertText(const QString& code) const = 0;
  virtual platform::Callback maintenanceHandler() const = 0;

 private:
  void showAlert(const QString& code);
  void probeMaintenance();
};

}  // namespace der2::rest
