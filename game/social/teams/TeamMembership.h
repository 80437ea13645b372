#pragma once

#include <vector>

#include "engine/time/Promise.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// Who belongs to which team. Each change is one transaction over the player's record and the teams as they are stored
// now; this device's records follow only once it has succeeded, so a failure leaves nothing to undo.
namespace TeamMembership {

enum class Outcome { Done, Full, Gone, Failed };

struct Moved {
  Outcome outcome = Outcome::Failed;
  // The player was its last member, and its document is gone.
  bool oldTeamEnded = false;
};

// Without empty pieces.
std::vector<std::string> IdsOf(const TeamDetail& team);
// Teams from the time when 50 were allowed may stay so large.
bool IsFull(size_t members);

// With the player as its only member.
Promise<Outcome> Found(const TeamPtr& team);
// Takes the player out of one team and into another; either id may be empty. A team that has no room for him leaves
// him in his old one.
Promise<Moved> Move(const std::string& fromId, const std::string& toId);
// For the leader and the co-leader of the member's team.
Promise<Outcome> Remove(const UserPtr& member);
// For the leader; an empty id leaves the team without one.
Promise<Outcome> SetCoLeader(const std::string& memberId);
// Clears the team in that player's record, unless he has moved on meanwhile.
void Release(const UserPtr& member);

// The toast for what has gone wrong.
void Explain(Outcome outcome);

}  // namespace TeamMembership
