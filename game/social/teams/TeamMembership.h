#pragma once

#include <vector>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// Who belongs to which team. Each change is a deed; this device's records follow only once it has succeeded, so a
// failure leaves nothing to undo.
namespace TeamMembership {

// The team is gone, or has just become private, or the member has left it; or the player has lost his office
// meanwhile. Away is the server.
enum class Outcome { Done, Full, Gone, Private, Left, Demoted, Away, Failed };
Outcome OutcomeOf(const DeedAnswer& answer);

// Without empty pieces.
std::vector<std::string> IdsOf(const TeamDetail& team);

// With the player as its only member.
Promise<Outcome> Found(const TeamPtr& team);
// Takes the player out of his team and into another; into none for an empty id. A team that has no room for him leaves
// him in his old one.
Promise<Outcome> Move(const std::string& toId);
// For the leader and the co-leader of the member's team.
Promise<Outcome> Remove(const UserPtr& member);
// For the leader; an empty id leaves the team without one.
Promise<Outcome> SetCoLeader(const std::string& memberId);

// The toast for what has gone wrong with that member; without one it was about the player.
void Explain(Outcome outcome, const UserPtr& member = {});

}  // namespace TeamMembership
