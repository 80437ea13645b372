#include "game/social/community/FriendsHooks.h"

void FriendsHooks::StartService() {}

void FriendsHooks::HideRequestNotice() {}

void FriendsHooks::HideTeammateInvite() {}
