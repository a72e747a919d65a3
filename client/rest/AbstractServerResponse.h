#pragma once

#include "client/rest/AbstractRestRequest.h"
#include "platform/net/HttpLoader.h"

namespace der2::rest {

// What the answers of the lobby and of the texts' server have in common: the envelope
// {"success", "result"}, the alert for an error code, and the look at the maintenance file after
// the transport has failed.
class AbstractServerResponse : public IRequestResponse, protected common::IMVCActor {
 public:
  void handleResponse(AbstractRestRequest& request, const Value& response) override;
  void handleError(AbstractRestRequest& request, const Value& errorData) override;

 protected:
  // Before the callbacks / after the result handler.
  virtual void readResult(const Value& /*result*/) {}
  virtual void handleProperties(const Value& /*result*/) {}
  // The text for a code, once there are texts; fills `name` with what "ERROR" stands for.
  virtual QString alertText(const QString& code, QString& name) const = 0;
  virtual platform::Callback maintenanceHandler() const = 0;

 private:
  void showAlert(const QString& code);
  void probeMaintenance();
};

}  // namespace der2::rest
