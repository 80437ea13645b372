#include "game/social/community/FriendsHooks.h"

#include "game/social/friends/data/GameFriendsManager.h"

void FriendsHooks::StartService() {
  if (!GameFriendsManager::Instance->isInitialized)
    GameFriendsManager::Instance->InitializeGameFriendsManagerData(false);
}

void FriendsHooks::HideRequestNotice() {}

void FriendsHooks::HideTeammateInvite() {}
