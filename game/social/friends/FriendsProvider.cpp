#include "game/social/friends/FriendsProvider.h"

#include "game/shell/popups/PopupManager.h"
#include "game/social/friends/chat/GameFriendChatPopUpController.h"
#include "game/social/friends/data/GameFriendsManager.h"

void FriendsProvider::Describe(Description<FriendsProvider>& type) { type.Inject(&FriendsProvider::popups); }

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

void FriendsProvider::ShowChat(const std::string& userId) {
  const FriendshipPtr friendship = GameFriendsManager::Instance->GetGameFriendshipDataWithUser(userId);
  if (!friendship) return;
  if (auto* const chat = popups->Show<GameFriendChatPopUpController>({.IsForReserve = true}))
    chat->OnOpenPopUp(friendship);
}
