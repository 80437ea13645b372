#pragma once

#include "engine/objects/Event.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"

// These events are raised when the signed-in player's own record has changed in memory.
namespace LeaderBoardUserDelegates {

inline Event<const UserPtr&> onAddUser;
inline Event<const UserPtr&> onUpdateUser;
inline Event<const UserPtr&> onRemoveUser;

inline void RaiseOnAddUser(const UserPtr& user) { onAddUser.Raise(user); }
inline void RaiseOnUpdateUser(const UserPtr& user) { onUpdateUser.Raise(user); }
inline void RaiseOnRemoveUser(const UserPtr& user) { onRemoveUser.Raise(user); }

}  // namespace LeaderBoardUserDelegates

// These events are raised when the record of a loaded team has changed in memory.
namespace LeaderBoardTeamDelegates {

inline Event<const TeamPtr&> onAddTeam;
inline Event<const TeamPtr&> onUpdateTeam;
inline Event<const TeamPtr&> onRemoveTeam;

inline void RaiseOnAddTeam(const TeamPtr& team) { onAddTeam.Raise(team); }
inline void RaiseOnUpdateTeam(const TeamPtr& team) { onUpdateTeam.Raise(team); }
inline void RaiseOnRemoveTeam(const TeamPtr& team) { onRemoveTeam.Raise(team); }

}  // namespace LeaderBoardTeamDelegates
