#pragma once

#include "game/services/accounts/records/LBUserDetail.h"

// What a leader can do with a member of the team. A co-leader can only remove members. After the database has stored
// the change, a toast and a notice in the chat tell of it.
namespace LeaderActions {

void Promote(const UserPtr& member);
void Demote(const UserPtr& member);
void Kick(const UserPtr& member);

}  // namespace LeaderActions
