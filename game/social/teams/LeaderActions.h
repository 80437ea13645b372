#pragma once

#include "game/services/accounts/records/LBUserDetail.h"

// What a leader does to a member of his team; a co-leader may only remove. Each is announced, in a toast and in the
// chat, once the database has taken it.
namespace LeaderActions {

void Promote(const UserPtr& member);
void Demote(const UserPtr& member);
void Kick(const UserPtr& member);

}  // namespace LeaderActions
