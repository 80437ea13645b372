#pragma once

#include "engine/cloud/Deed.h"

// Who belongs to which team, and what its leaders decide. A player's record names his team, and the team lists its
// members: each deed changes both, the counts, and the notices in the chat. It tells the "teams" that it may have
// changed, each with all its fields.
namespace TeamDeeds {

inline constexpr size_t kUsualMembers = 30;
// One that is larger, however it came to that, has room for so many.
inline constexpr size_t kMostMembers = 50;
bool IsFull(size_t members);

// `form` holds "TeamName", "TeamDESC", "TeamIcon", "TeamType", "RequiredLevel" and "Country". Refused as "member" while
// he belongs to a team.
DeedCall Found(const std::string& newTeam, const Fields& form);
// For the leader. Who opens a private team thereby lets go of the requests to it.
DeedCall Edit(const std::string& team, const Fields& form);
// Out of his team and into another; leaving only for an empty id. The last member's team ends with him. Refused as
// "gone", "full" or "private"; then he stays where he is.
DeedCall Move(const std::string& team);
// The leader takes in the sender of a request. Refused as "gone", "full" or "elsewhere".
DeedCall Admit(const std::string& asker, int64_t second);
// For the leader and the co-leader.
DeedCall Remove(const std::string& member);
// For the leader; an empty id leaves the team without a co-leader.
DeedCall Appoint(const std::string& member);
// For the leader: tells the team who its co-leader is.
DeedCall TellOfCoLeader();
// Sets a team right, whoever asks: its counts, a leader who has gone, members who belong elsewhere or are too many.
DeedCall Repair(const std::string& team);

}  // namespace TeamDeeds
