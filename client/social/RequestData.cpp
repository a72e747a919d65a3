/*
 * Builds the parameters of a request for the network's page, passes on its answer, and reads
 * requests that came in. The data leaves as JSON text in FB_UI_Body, and parseAppRequest turns
 * such text back into a value.
 */
#include "client/social/RequestData.h"

#include "devlibs/logger/LogFormatter.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"

namespace der2::social {

namespace {
constexpr qsizetype kLongestTitle = 50;
}

// A title of 60 characters keeps its first 47 and gets three dots, 50 in all; one of exactly 50
// stays whole.
RequestData::RequestData(const QString& title, const QString& message, const Value& data,
                         const QString& to, const Value& excludeIds,
                         const platform::Callback& onAnswer)
    : title_(title.size() > kLongestTitle ? title.left(kLongestTitle - 3) + "..." : title),
      message_(message),
      data_(data),
      to_(to),
      excludeIds_(excludeIds),
      onAnswer_(onAnswer) {}

Value RequestData::FB_UI_Body() const {
  const Value body = Value::object({{"method", "apprequests"},
                                    {"title", title_},
                                    {"message", message_},
                                    {"data", data_.isNone() ? data_ : platform::json::write(data_)},
                                    {"exclude_ids", excludeIds_}});
  // The filters take the place of `to` when no receiver is fixed; the body never has both.
  if (to_.isEmpty())
    body.set("filters", Value::list({"app_users", "all"}));
  else
    body.set("to", to_);
  return body;
}

void RequestData::callback(const Value& result) {
  logger::Logger::getChannel("fb")->debug("request result: " + logger::LogFormatter::dump(result));
  // Runs whatever the result was, and before the event, so listeners to "complete" find its work
  // done.
  onAnswer_();
  dispatchEvent("complete");
}

Value RequestData::parseAppRequest(const Value& appRequest) {
  if (!appRequest["data"].isText()) return appRequest;
  try {
    appRequest.set("data", platform::json::parse(appRequest["data"].toText()));
  } catch (const platform::Error&) {
    // Text that is not JSON becomes null, and the rest of the request is kept.
    appRequest.set("data", nullptr);
  }
  return appRequest;
}

}  // namespace der2::social
