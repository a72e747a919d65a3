#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"

#include "client/common/Names.h"
#include "client/common/Session.h"
#include "client/core/OwedRewards.h"
#include "client/main/AddResourcesAction.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/social/FacebookProxy.h"

namespace der2::main::view::inviteFriends {

using rest::LobbyServerRequest;

FacebookInvitationsProxy* FacebookInvitationsProxy::current() {
  platform::Facade* main = getFacade("Main");
  return main ? main->retrieveProxy<FacebookInvitationsProxy>(NAME).get() : nullptr;
}

void FacebookInvitationsProxy::getInvitations() {
  sendRequest(make<LobbyServerRequest>(
      "getUserInvitedFriends", callback(this, [this](const Value& result) {
        invitedFriends_ = result["userInvitedFriends"].toText(QString()).split(u',');
      })));
}

void FacebookInvitationsProxy::setInvitations(const Value& friendIds) {
  sendRequest(make<LobbyServerRequest>("userSentInviteToFriend",
                                       callback(this, &FacebookInvitationsProxy::getInvitations),
                                       Value::object({{"fbIds", friendIds.toText()}})));
}

void FacebookInvitationsProxy::setNumInvitationsSent(int numInvitations) {
  core::OwedRewards::claim("setNumInvitationsSent", Value::object({{"number", numInvitations}}),
                           callback(this, &FacebookInvitationsProxy::handleNumber));
}

void FacebookInvitationsProxy::handleNumber(const Value& result) {
  session()->player->numInvitationsSent = result["numInvitationsSent"].toInt();
  make<AddResourcesAction>(0, result["chips"].toInt())->execute();
}

social::ISocialProxy::Users FacebookInvitationsProxy::candidates() const {
  const auto friends = social::FacebookProxy::current();
  if (!friends) return {};
  return friends->getUsersExcludingIds(friends->nonAppUsers(), invitedFriends_);
}

}  // namespace der2::main::view::inviteFriends
