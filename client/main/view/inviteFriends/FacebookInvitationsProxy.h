#pragma once

#include "client/rest/RestableProxy.h"
#include "client/social/ISocialProxy.h"

namespace der2::main::view::inviteFriends {

// The friends whom the player has invited. The server counts the invitations, and rewards each.
class FacebookInvitationsProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("FacebookInvitationsProxy");

  FacebookInvitationsProxy() : RestableProxy(NAME) {}
  // Null until the Main core has started.
  static FacebookInvitationsProxy* current();

  void getInvitations();
  // Reports new invitations to the server.
  void addInvitations(const QStringList& friendIds);
  // The total, including invitations that the server has not counted yet.
  int numInvitationsSent() const;
  // The friends who can still be invited.
  social::ISocialProxy::Users candidates() const;

 private:
  void handleNumber(const Value& result);
  // The invited friends whom the server has not confirmed yet.
  static QStringList untold();

  QStringList invitedFriends_;
};

}  // namespace der2::main::view::inviteFriends
