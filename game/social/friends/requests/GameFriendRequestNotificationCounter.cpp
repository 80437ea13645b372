#include "game/social/friends/requests/GameFriendRequestNotificationCounter.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(GameFriendRequestNotificationCounter);

void GameFriendRequestNotificationCounter::Describe(Description<GameFriendRequestNotificationCounter>& type) {
  type.Field("counterParent", &GameFriendRequestNotificationCounter::counterParent)
      .Field("counterText", &GameFriendRequestNotificationCounter::counterText);
}

void GameFriendRequestNotificationCounter::OnEnabled() {
  RefreshUI();
  GameFriendsManager::onGameFriendsDataChanged.Add(this, &GameFriendRequestNotificationCounter::RefreshUI);
}

void GameFriendRequestNotificationCounter::OnDisabled() {
  GameFriendsManager::onGameFriendsDataChanged.RemoveAll(this);
}

void GameFriendRequestNotificationCounter::RefreshUI() {
  const int count = GameFriendsManager::Instance->GetRequestToRespondCount();
  counterText->SetPlain(Concat(count));
  counterParent->SetActive(count != 0);
}
