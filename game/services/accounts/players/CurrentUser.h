#pragma once

#include "game/services/accounts/records/LBUserDetail.h"

// The public record of the signed-in player. AllUsers holds the same object. A sign-in and every change in the database
// replace it, so call `User` again after each wait.
namespace CurrentUser {

// Never null. Creates an empty record if there is none.
UserPtr User();
void SetUser(UserPtr user);
bool IsInitialize();
// False while the record is empty.
bool IsCurrentUserLoaded();
// True if the player has signed in, but the record has not arrived yet. Until then it is not known whether the player
// has a team, friends or letters.
bool IsAwaited();
// Replaces the record, and sets its country to this device's. Does nothing without a network.
void SetCurrentUser(UserPtr record);
// Replaces the record by an empty one.
void Initialize();

}  // namespace CurrentUser
