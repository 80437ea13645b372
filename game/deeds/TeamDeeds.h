#pragma once

#include "engine/cloud/Deed.h"

// Deeds about who belongs to which team, and about what its leaders decide. A player's record names the team, and the
// team lists its members. Each deed changes both, as well as the counts and the notices in the chat.
// The answers to Edit, Move, Remove, Appoint and Repair contain "teams": the teams that the deed may have changed, each
// with all its fields.
namespace TeamDeeds {

inline constexpr size_t kUsualMaxMembers = 30;
// The maximum for a team that already has more than kUsualMaxMembers.
inline constexpr size_t kMaxMembers = 50;
bool IsFull(size_t members);

// Founds a team with this id. `form` holds "TeamName", "TeamDESC", "TeamIcon", "TeamType", "RequiredLevel" and
// "Country". Refused as "member" if the player already belongs to a team.
DeedCall Create(const std::string& newTeam, const Fields& form);
// Changes what the leader has filled in. Only for the leader. If a private team becomes public, the open requests to
// join it are deleted.
DeedCall Edit(const std::string& team, const Fields& form);
// Moves the player from the old team to another. With an empty id, the player only leaves. A team ends when its last
// member leaves. If this is refused as "gone", "full" or "private", the player stays in the old team.
DeedCall Move(const std::string& team);
// Admits the sender of a request to join. Only for the leader. Refused as "gone", as "full", or as "elsewhere" if the
// sender has found another team.
DeedCall Admit(const std::string& asker, int64_t second);
// Removes a member. Only for the leader and the co-leader.
DeedCall Remove(const std::string& member);
// Makes a member the co-leader. Only for the leader. With an empty id, the team has no co-leader.
DeedCall Appoint(const std::string& member);
// Writes a notice into the chat that names the new co-leader. Only for the leader.
DeedCall TellOfCoLeader();
// Corrects a team. Every player may call this. It updates the counts, replaces a leader who has left, and removes
// members who belong to another team or are too many.
DeedCall Repair(const std::string& team);

}  // namespace TeamDeeds
