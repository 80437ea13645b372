/*
 * Answers FriendsPort from GameFriendsManager::Instance, which must exist before these calls
 * because it is used without a check. Sending a request and removing a friend give a DeedAnswer,
 * which IsDone reduces to a bool: callers learn whether it worked, but not why it failed.
 */
#include "game/social/friends/FriendsProvider.h"

#include "game/social/friends/FriendsScreens.h"
#include "game/social/friends/data/GameFriendsManager.h"

namespace {

Promise<bool> IsDone(const Promise<DeedAnswer>& deed) {
  return deed.Then(Forever(), [](const DeedAnswer& answer) { return answer.IsDone(); });
}

}  // namespace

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
  return IsDone(GameFriendsManager::Instance->SendFriendRequest(userId));
}

Promise<bool> FriendsProvider::RemoveFriend(const std::string& userId) {
  return IsDone(GameFriendsManager::Instance->RemoveFriend(userId));
}

// The returned bool is dropped: for a player who isn't a friend, nothing opens and the caller
// isn't told.
void FriendsProvider::ShowChat(const std::string& userId) { FriendsScreens::ShowChat(userId); }
