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
  // These have been invited just now.
  void addInvitations(const QStringList& friendIds);
  // In all, with those that the server has not counted yet.
  int numInvitationsSent() const;
  // Who can still be invited.
  social::ISocialProxy::Users candidates() const;

 private:
  void handleNumber(const Value& result);
  // Whom the server has not heard of yet.
  static QStringList untold();

  QStringList invitedFriends_;
};

}  // namespace der2::main::view::inviteFriends
