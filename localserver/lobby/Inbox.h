#pragma once

#include "localserver/World.h"

namespace localserver {

// Adds a present from another player. `type` is "gift" or "invitationReward".
void addToInbox(World& world, const Account& receiver, const Value& sender, const char* type,
                const Value& chips);

// Rewards all players who have invited this newcomer on the social network.
void rewardInviters(World& world, const Account& newcomer);

}  // namespace localserver
