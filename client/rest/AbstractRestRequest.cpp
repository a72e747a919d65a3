#include "client/rest/AbstractRestRequest.h"

#include "devlibs/devlib/utils/Utils.h"

namespace der2::rest {

AbstractRestRequest::AbstractRestRequest(const QString& templateName,
                                         const platform::Callback& resultHandler,
                                         const platform::Callback& faultHandler,
                                         const Value& params, const QStringList& handledErrors)
    : template_(templateName),
      params_(params.isObject() ? params : Value::object()),
      resultHandler_(resultHandler.held()),
      faultHandler_(faultHandler.held()),
      handledErrors_(handledErrors) {}

Ref<IRequestResponse> AbstractRestRequest::response() { throw platform::Error("abstract method"); }

Value AbstractRestRequest::params() const {
  const Value base = baseRequestParams();
  return base.isAbsent() ? params_ : devlib::utils::Utils::mergeObjects(params_, base);
}

void AbstractRestRequest::setMaxRetries(int count) {
  maxRetries_ = count;
  params_.set("repeat", true);
}

}  // namespace der2::rest
