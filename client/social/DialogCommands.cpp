/*
 * Opens pages of the network in answer to notifications. Each of the two commands here builds a
 * page body whose "method" names the page, and passes it through ui() to the shared connection,
 * along with the callback for the answer.
 */
#include "client/social/DialogCommands.h"

#include "client/social/BrisloSocialConnection.h"
#include "client/social/RequestData.h"
#include "kit/facebookAPI/FacebookCommon.h"

namespace der2::social {

void AbstractFBUICommand::ui(const Value& body, const platform::Callback& answer) {
  BrisloSocialConnection::getInstance().showDialogue(u'/' + body["method"].toText(), answer, body);
}

void BrisloShowInviteDialogCommand::execute(const platform::Notification& notification) {
  const Value& wanted = notification.body();
  const Value& to = wanted["to"];
  QStringList friendIds;
  // A single id may come as plain text and several as a list. If neither is given, friendIds stays
  // empty.
  if (to.toFlag() && to.isText()) friendIds += to.toText();
  for (const Value& id : to.items()) friendIds += id.toText();
  ui(kit::facebookAPI::FacebookCommon::request(wanted["message"].toText(QString()),
                                               wanted["title"].toText(QString()), friendIds),
     wanted["callback"].toCallback());
}

void ShowRequestDialogCommand::execute(const platform::Notification& notification) {
  const auto request = notification.body().as<RequestData>();
  ui(request->FB_UI_Body(), callback(request.get(), &RequestData::callback).held());
}

}  // namespace der2::social
