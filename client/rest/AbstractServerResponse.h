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
  // As much of an error code as players read: some servers send whole reports.
  static QString shown(const QString& code) { return code.left(100); }

 protected:
  // Before the callbacks / after the result handler.
  virtual void readResult(const Value& /*result*/) {}
  virtual void handleProperties(const Value& /*result*/) {}
  // What a code is called where it has no text.
  virtual QString nameOf(const QString& code) const { return code; }
  // The text for a code, once there are texts. Null for none.
  virtual QString alertText(const QString& code) const = 0;
  virtual platform::Callback maintenanceHandler() const = 0;

 private:
  void showAlert(const QString& code);
  void probeMaintenance();
};

}  // namespace der2::rest
