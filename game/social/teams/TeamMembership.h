#pragma once

#include <vector>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// Changes who belongs to which team. Each change is a deed. The records on this device change only after the deed has
// succeeded, so nothing has to be undone after a failure.
namespace TeamMembership {

// The result of a change:
//   Gone: the team no longer exists
//   Private: the team has just become private
//   Left: the member has left the team
//   Demoted: the player no longer leads the team
//   Away: the server can't be reached
enum class Outcome { Done, Full, Gone, Private, Left, Demoted, Away, Failed };
Outcome OutcomeOf(const DeedAnswer& answer);

// Returns the ids of the members.
std::vector<std::string> IdsOf(const TeamDetail& team);

// Founds the team with the player as its only member.
Promise<Outcome> Create(const TeamPtr& team);
// Moves the player from the old team to another. With an empty id, the player only leaves. If the new team is full, the
// player stays in the old one.
Promise<Outcome> Move(const std::string& toId);
// Removes a member. Only for the leader and the co-leader of the member's team.
Promise<Outcome> Remove(const UserPtr& member);
// Makes a member the co-leader. Only for the leader. With an empty id, the team has no co-leader.
Promise<Outcome> SetCoLeader(const std::string& memberId);

// Shows a toast that says what went wrong. `member` is the player whom the change was about, or null if it was about
// this device's player.
void Explain(Outcome outcome, const UserPtr& member = {});

}  // namespace TeamMembership
