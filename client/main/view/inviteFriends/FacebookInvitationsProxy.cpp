/*
 * Keeps track of whom the player has invited and how often, by joining the server's answers with
 * the claims held in `OwedRewards`. `addInvitations()` makes two claims, one for the new total and
 * one for the ids, and adds the ids to the local list. The answers arrive in `handleNumber()`,
 * which updates the player and adds chips, and in `getInvitations()`, which fetches the list
 * again.
 */
#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"

#include "client/common/Names.h"
#include "client/common/Session.h"
#include "client/core/OwedRewards.h"
#include "client/main/AddResourcesAction.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/social/FacebookProxy.h"

namespace der2::main::view::inviteFriends {

using core::OwedRewards;
using rest::LobbyServerRequest;

namespace {
const QString kNumber = QStringLiteral("setNumInvitationsSent");
const QString kInvited = QStringLiteral("userSentInviteToFriend");
}  // namespace

FacebookInvitationsProxy* FacebookInvitationsProxy::current() {
  platform::Facade* main = getFacade("Main");
  return main ? main->retrieveProxy<FacebookInvitationsProxy>(NAME).get() : nullptr;
}

void FacebookInvitationsProxy::getInvitations() {
  sendRequest(
      make<LobbyServerRequest>("getUserInvitedFriends", callback(this, [this](const Value& result) {
                                 const Value& ids = result["userInvitedFriends"];
                                 // The answer replaces the whole list; one without ids leaves the
                                 // old list as it is.
                                 if (!ids.isNone()) invitedFriends_ = ids.toText().split(u',');
                               })));
}

QStringList FacebookInvitationsProxy::untold() {
  const Value ids = OwedRewards::claimed(kInvited)["fbIds"];
  // Splitting an empty text would otherwise give one empty id instead of no ids.
  return ids.toText(QString()).split(u',', Qt::SkipEmptyParts);
}

int FacebookInvitationsProxy::numInvitationsSent() const {
  // The claim holds a total, not an increase, so the larger number counts, not the sum: 5 on the
  // player and 8 in the claim make 8.
  return std::max(session()->player->numInvitationsSent,
                  OwedRewards::claimed(kNumber)["number"].toInt());
}

void FacebookInvitationsProxy::addInvitations(const QStringList& friendIds) {
  const int number = numInvitationsSent() + static_cast<int>(friendIds.size());
  OwedRewards::claim(kNumber, Value::object({{"number", number}}),
                     callback(this, &FacebookInvitationsProxy::handleNumber));
  // The new claim repeats the ids still untold: "a" claimed before and "b" invited now make "a,b".
  OwedRewards::claim(kInvited, Value::object({{"fbIds", (untold() + friendIds).join(u',')}}),
                     callback(this, &FacebookInvitationsProxy::getInvitations));
  // Keeps these friends out of `candidates()` at once, without waiting for an answer.
  invitedFriends_ += friendIds;
}

void FacebookInvitationsProxy::handleNumber(const Value& result) {
  const Value& number = result["numInvitationsSent"];
  if (!number.isNone()) session()->player->numInvitationsSent = number.toInt();
  make<AddResourcesAction>(0, common::amountOf(result["chips"]))->execute();
}

social::ISocialProxy::Users FacebookInvitationsProxy::candidates() const {
  const auto friends = social::FacebookProxy::current();
  if (!friends) return {};
  return friends->getUsersExcludingIds(friends->nonAppUsers(), invitedFriends_ + untold());
}

}  // namespace der2::main::view::inviteFriends
