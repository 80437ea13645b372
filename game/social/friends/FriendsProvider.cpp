#include "game/social/friends/FriendsProvider.h"

#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

bool FriendsProvider::isInitialized() const { return GameFriendsManager::Instance->isInitialized; }

bool FriendsProvider::IsFriend(const std::string& userId) const {
  return GameFriendsManager::Instance->IsUserFriend(userId);
}

bool FriendsProvider::HasRequestTo(const std::string& userId) const {
  return GameFriendsManager::Instance->IsAlreadyRequestSent(userId);
}

bool FriendsProvider::HasRequestFrom(const std::string& userId) const {
  return GameFriendsManager::Instance->IsUserRequested(userId);
}

Promise<bool> FriendsProvider::SendFriendRequest(const std::string& userId) {
  return GameFriendsManager::Instance->SendFriendRequest(userId);
}

Promise<bool> FriendsProvider::RemoveFriend(const std::string& userId) {
  return GameFriendsManager::Instance->RemoveFriend(userId);
}

void FriendsProvider::ShowChat(const std::string& userId) { FriendsScreens::ShowChat(userId); }
