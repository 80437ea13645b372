#pragma once

#include "game/services/accounts/records/LBUserDetail.h"

// The record of the signed-in player: the same object that AllUsers holds under his id. A sign-in and the listener
// replace it as a whole, so ask again after every wait.
namespace CurrentUser {

// Never none: an empty record is made on first need.
UserPtr User();
void SetUser(UserPtr user);
bool IsInitialize();
// Whether the record is somebody's.
bool IsCurrentUserLoaded();
// Whether he has signed in, and his record has not come yet. Which team, friends and letters are his is not known then,
// which is not none.
bool IsAwaited();
// Holds the record, with the device's country. Does nothing without a network.
void SetCurrentUser(UserPtr record);
// Holds an empty record.
void Initialize();

}  // namespace CurrentUser
