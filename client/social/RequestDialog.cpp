/*
 * Requests the dialog through FB_SHOW_INVITE_DIALOG, with its texts, the friends' ids and a
 * callback that turns the flat answer into a list for `onSent`.
 */
#include "client/social/RequestDialog.h"

#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/social/FacebookNotifications.h"
#include "platform/Text.h"

namespace der2::social {

void RequestDialog::show(const QString& kind, const QStringList& friendIds,
                         const platform::Callback& onSent) {
  if (friendIds.isEmpty()) return;
  // GIFT and "_Title" give the key "Facebook_GiftRequest_Title", so each kind needs a text for
  // both parts.
  const auto text = [&](const char* part) {
    return platform::plainText(common::IMVCActor::localization()->getText(kind + part));
  };
  // Holds its own copy of `onSent`, as the answer may come after `show` has returned.
  const auto answered = [onSent](const Value& result) {
    const Value receivers = Value::list();
    // The list's size is the next index: if the answer has to[0], to[1] and to[3], the search
    // stops at to[2] and two ids are passed on.
    const auto next = [&] { return QString("to[%1]").arg(receivers.size()); };
    while (result.has(next())) receivers.append(result[next()]);
    if (receivers.size() > 0) onSent(receivers);
  };
  const Value to = Value::list();
  for (const QString& id : friendIds) to.append(id);
  common::IMVCActor::sendAndRouteFromCore(FacebookNotifications::FB_SHOW_INVITE_DIALOG,
                                          Value::object({{"title", text("_Title")},
                                                         {"message", text("_Message")},
                                                         {"to", to},
                                                         {"callback", callback(answered)}}));
}

}  // namespace der2::social
