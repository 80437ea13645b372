/*
 * Reaches into the friends folder on behalf of the community's screens. The two hide functions do
 * nothing if their popup does not exist, but StartService needs an existing
 * GameFriendsManager::Instance.
 */
#include "game/social/community/FriendsHooks.h"

#include "engine/objects/GameObject.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/requests/PlaymateFriendsNotificationPopUp.h"
#include "game/social/friends/teams/TeammateInvitePopUp.h"

void FriendsHooks::StartService() {
  if (!GameFriendsManager::Instance->isInitialized)
    GameFriendsManager::Instance->InitializeGameFriendsManagerData(false);
}

void FriendsHooks::HideRequestNotice() {
  if (PlaymateFriendsNotificationPopUp::Instance) PlaymateFriendsNotificationPopUp::Instance->OnHidePopUp();
}

// Hides the popup's target object directly, without calling the popup itself.
void FriendsHooks::HideTeammateInvite() {
  if (TeammateInvitePopUp::Instance) TeammateInvitePopUp::Instance->popUpTargetUIObject->SetActive(false);
}
