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

// One call to a server: a method with its parameters, and who hears of its end. It ends exactly
// once, at one of the two callbacks.
class AbstractRestRequest : public platform::Object, protected common::IMVCActor {
 public:
  AbstractRestRequest(const QString& templateName, const platform::Callback& resultHandler,
                      const platform::Callback& faultHandler, const Value& params,
                      const QStringList& handledErrors);

  const QString& templateName() const { return template_; }
  const platform::Callback& resultHandler() const { return resultHandler_; }
  const platform::Callback& faultHandler() const { return faultHandler_; }
  // A new interpreter at each read.
  virtual Ref<IRequestResponse> response();
  // What goes out now; base parameters win over the caller's.
  Value params() const;

  int maxRetries() const { return maxRetries_; }
  // A retried request says so in its parameters.
  void setMaxRetries(int count);
  // Whether the caller deals with this code itself, so that no alert is shown.
  bool canHandleError(const QString& code) const {
    return handledErrors_.contains(code) || (handledErrors_ == ANY_ERROR && code != LOGIN_EXPIRED);
  }
  // For a caller that deals with every code but the one that ends the run.
  inline static const QStringList ANY_ERROR{QStringLiteral("*")};
  inline static const QString LOGIN_EXPIRED = QStringLiteral("gametable_loginExpired");
  // Whether the server has decided. Else the line was lost or the login has run out, and what the
  // player is owed is asked for again with the next one.
  static bool isRefusal(const Value& fault) {
    const QString error = fault["error"].toText();
    return error != "ioError" && error != LOGIN_EXPIRED;
  }

 protected:
  // Absent for none.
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
