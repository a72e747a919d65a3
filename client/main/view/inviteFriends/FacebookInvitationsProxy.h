#pragma once

#include "client/rest/RestableProxy.h"
#include "client/social/ISocialProxy.h"

namespace der2::main::view::inviteFriends {

// Whom the player has invited. The server counts, and rewards each.
class FacebookInvitationsProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("FacebookInvitationsProxy");

  FacebookInvitationsProxy() : RestableProxy(NAME) {}
  // None before the Main core has started.
  static FacebookInvitationsProxy* current();

  void getInvitations();
  void setInvitations(const Value& friendIds);
  // How many there are in all by now.
  void setNumInvitationsSent(int numInvitations);
  // Who can still be invited.
  social::ISocialProxy::Users candidates() const;

 private:
  void handleNumber(const Value& result);

  QStringList invitedFriends_;
};

}  // namespace der2::main::view::inviteFriends
