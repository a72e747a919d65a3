/*
 * Puts presents into players' inboxes and notifies inviters when an invited friend joins; no chips
 * move until the receiver accepts.
 */
#include "localserver/lobby/Inbox.h"

namespace localserver {

void addToInbox(World& world, const Account& receiver, const Value& sender, const char* type,
                const Value& chips) {
  receiver.inbox.append(Value::object({{"id", world.newId("gift")},
                                       {"user", sender},
                                       {"chips", chips},
                                       {"accepted", false},
                                       {"type", type}}));
}

void rewardInviters(World& world, const Account& newcomer) {
  // Invitations are stored by Facebook id, so a guest matches none.
  if (newcomer.facebookId.isEmpty()) return;
  for (const Account* inviter : world.accounts.all()) {
    const bool invited = inviter->invitedFriends.items().contains(newcomer.facebookId);
    // A player who has listed his own id gets no reward for himself.
    if (!invited || inviter == &newcomer) continue;
    addToInbox(world, *inviter, newcomer.record(), "invitationReward",
               world.setting("numChipsForInvitation"));
  }
}

}  // namespace localserver
