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
// Holds the record, with the device's country. Does nothing without a network.
void SetCurrentUser(UserPtr record);
// Holds an empty record.
void Initialize();

}  // namespace CurrentUser
