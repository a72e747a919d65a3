#pragma once

#include <QStringList>

#include "client/common/IMVCActor.h"
#include "platform/Callback.h"

namespace der2::rest {

class AbstractRestRequest;

// Reads the answer to one request and runs its callbacks.
class IRequestResponse : public platform::Object {
 public:
  virtual void handleResponse(AbstractRestRequest& request, const Value& response) = 0;
  // The transport failed for good.
  virtual void handleError(AbstractRestRequest& request, const Value& errorData) = 0;
};

// One call to a server: a method, its parameters and two callbacks, of which only one is called.
class AbstractRestRequest : public platform::Object, protected common::IMVCActor {
 public:
  AbstractRestRequest(const QString& templateName, const platform::Callback& resultHandler,
                      const platform::Callback& faultHandler, const Value& params,
                      const QStringList& handledErrors);

  const QString& templateName() const { return template_; }
  const platform::Callback& resultHandler() const { return resultHandler_; }
  const platform::Callback& faultHandler() const { return faultHandler_; }
  // Creates a new object at each call.
  virtual Ref<IRequestResponse> response();
  // The parameters to send. Base parameters override the caller's.
  Value params() const;

  int maxRetries() const { return maxRetries_; }
  // Also marks the request as repeated in its parameters.
  void setMaxRetries(int count);
  // Whether the caller handles this error itself, so that no alert is shown.
  bool canHandleError(const QString& code) const {
    return handledErrors_.contains(code) || (handledErrors_ == ANY_ERROR && code != LOGIN_EXPIRED);
  }
  // For a caller that handles every error but an expired login, which ends the run.
  inline static const QStringList ANY_ERROR{QStringLiteral("*")};
  inline static const QString LOGIN_EXPIRED = QStringLiteral("gametable_loginExpired");
  // Whether the server itself has refused the request. After a lost connection or an expired login,
  // what the player is owed can still be asked for again.
  static bool isRefusal(const Value& fault) {
    const QString error = fault["error"].toText();
    return error != "ioError" && error != LOGIN_EXPIRED;
  }

 protected:
  // Absent if there are none.
  virtual Value baseRequestParams() const { return {}; }

 private:
  QString template_;
  Value params_;
  platform::Callback resultHandler_;
  platform::Callback faultHandler_;
  QStringList handledErrors_;
  int maxRetries_ = 3;
};

}  // namespace der2::rest
