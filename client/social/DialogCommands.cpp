#include "client/social/DialogCommands.h"

#include "client/social/BrisloSocialConnection.h"
#include "client/social/RequestData.h"

namespace der2::social {

using platform::Value;

void AbstractFBUICommand::ui(const Value& body, const platform::Callback& answer) {
  BrisloSocialConnection::getInstance().showDialogue(u'/' + body["method"].toText(), answer, body);
}

void BrisloShowInviteDialogCommand::execute(const platform::Notification& notification) {
  const Value& wanted = notification.body();
  const Value request = Value::object(
      {{"method", "apprequests"}, {"title", wanted["title"]}, {"message", wanted["message"]}});
  QStringList friendIds;
  for (const Value& id : wanted["to"].items()) friendIds += id.toText();
  const QString to = wanted["to"].isText() ? wanted["to"].toText() : friendIds.join(u',');
  if (to.isEmpty())
    request.set("filters", Value::list({"app_non_users"}));
  else
    request.set("to", to);
  ui(request, wanted["callback"].toCallback());
}

void ShowRequestDialogCommand::execute(const platform::Notification& notification) {
  const auto request = notification.body().as<RequestData>();
  ui(request->FB_UI_Body(), callback(request.get(), &RequestData::callback).held());
}

}  // namespace der2::social
