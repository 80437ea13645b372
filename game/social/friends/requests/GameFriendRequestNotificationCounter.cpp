/*
 * Keeps a number on a badge up to date and hides the badge at zero. The number is the sum of
 * friend requests to answer and, depending on two settings, new messages from friends and news
 * from the team chat. Each event leads to RefreshUI, which counts everything again, so no running
 * total can drift.
 */
#include "game/social/friends/requests/GameFriendRequestNotificationCounter.h"

#include <array>

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/social/chat/TeamChatNews.h"
#include "game/social/friends/data/GameFriendsManager.h"

REGISTER(GameFriendRequestNotificationCounter);

namespace {

// Returns pointers to the manager's shared events, so that one loop can subscribe to them all. The
// size of the array must grow with the list.
std::array<GameFriendsManager::OnGameFriendsManagerEvent*, 3> Changes() {
  using Manager = GameFriendsManager;
  return {&Manager::onGameFriendsDataChanged, &Manager::onGameFriendshipDataChanged,
          &Manager::onGameFriendshipDataRemoved};
}

}  // namespace

void GameFriendRequestNotificationCounter::Describe(Description<GameFriendRequestNotificationCounter>& type) {
  type.Field("counterParent", &GameFriendRequestNotificationCounter::counterParent)
      .Field("counterText", &GameFriendRequestNotificationCounter::counterText)
      .Field("countsMessages", &GameFriendRequestNotificationCounter::countsMessages)
      .Field("countsTeamChat", &GameFriendRequestNotificationCounter::countsTeamChat);
}

void GameFriendRequestNotificationCounter::OnEnabled() {
  // The events only report later changes, so the badge needs a first count when it is enabled.
  RefreshUI();
  for (GameFriendsManager::OnGameFriendsManagerEvent* const change : Changes())
    change->AddWhileEnabled(this, &GameFriendRequestNotificationCounter::RefreshUI);
  // The two subscriptions below serve only the team chat's share of the number.
  if (!countsTeamChat) return;
  TeamChatNews::OnChanged.AddWhileEnabled(this, &GameFriendRequestNotificationCounter::RefreshUI);
  // The player may have read the chat on another device.
  GameDelegates::OnDataSync.AddWhileEnabled(this, &GameFriendRequestNotificationCounter::RefreshUI);
}

void GameFriendRequestNotificationCounter::RefreshUI() {
  const GameFriendsManager& friends = *GameFriendsManager::Instance;
  int count = friends.GetRequestToRespondCount();
  if (countsMessages) {
    // Adds up the new messages of each friendship as seen by this player, so two friends with 2
    // and 3 new messages add 5.
    for (const FriendshipPtr& friendship : friends.myGameFriendshipsData)
      count += friendship->GetNewMessagesCount(GameFriendsManager::UserID());
  }
  if (countsTeamChat) count += TeamChatNews::Count();
  counterText->SetPlain(Concat(count));
  counterParent->SetActive(count != 0);
}
