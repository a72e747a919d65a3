#pragma once

#include "localserver/World.h"

namespace localserver {

// A present from a player: "gift" or "invitationReward".
void addToInbox(World& world, const Account& receiver, const Value& sender, const char* type,
                const Value& chips);

// For everybody who has invited this new player of the social network.
void rewardInviters(World& world, const Account& newcomer);

}  // namespace localserver
