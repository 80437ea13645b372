#include "game/social/friends/data/MyGameFriendListener.h"

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "engine/objects/PerApp.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/social/friends/data/GameFriendsManager.h"

namespace {

// One listener for each friendship, by the id of its document. A query for the player's friendships would search those
// of all players.
PerApp<std::map<std::string, Listening>> gameFriendListener;

// Whether `json` is the record of the friendship `documentId`, between the player and that friend. Otherwise it could
// replace the chat with another friend.
bool IsRecordOfAFriend(const UserGameFriendsData& friends, std::string_view documentId, std::string_view json) {
  const auto mate = std::ranges::find(friends.gameFriends, documentId, &GameFriend::friendshipUniqueID);
  if (mate == friends.gameFriends.end()) return false;
  const std::optional<GameFriendshipData> record = Json::Read<GameFriendshipData>(json);
  return record && record->friendshipUniqueID == documentId &&
         std::ranges::is_permutation(record->friendIds, std::array{GameFriendsManager::UserID(), mate->userID});
}

void HearFriendship(const DocumentChanges& snapshot) {
  if (!MyLoginManager::IsLoggedIn()) return MyGameFriendListener::RemoveFirebaseListerners();
  MyGameFriendListener::OnDataChangeDetected(snapshot);
}

}  // namespace

void MyGameFriendListener::StartListenerIfNot() {
  const Ref<GameFriendsManager> manager = GameFriendsManager::Instance;
  if (!manager) return;
  std::erase_if(*gameFriendListener, [&](auto entry) {
    if (!GameFriendsUtilities::DoesGameFriendExistWithFriendShipId(manager->userGameFriendsData, entry.first))
      entry.second.Stop();
    return !entry.second.IsActive();
  });
  for (const GameFriend& gameFriend : manager->userGameFriendsData.gameFriends) {
    const std::string& id = gameFriend.friendshipUniqueID;
    const DocumentRef document = FriendsDocuments::OfFriendship(id);
    if (document && !gameFriendListener->contains(id))
      (*gameFriendListener)[id] = document.Listen(manager, &HearFriendship);
  }
}

void MyGameFriendListener::StartListener() {
  RemoveFirebaseListerners();
  StartListenerIfNot();
}

void MyGameFriendListener::OnDataChangeDetected(const DocumentChanges& snapshot) {
  const Ref<GameFriendsManager> manager = GameFriendsManager::Instance;
  const auto pass = [&](const std::vector<Document>& documents, void (GameFriendsManager::*take)(std::string_view)) {
    for (const Document& document : documents) {
      const std::string json = document[GameFriendsManager::DataStructure::DocumentGameFriendShipData].Text();
      if (manager && IsRecordOfAFriend(manager->userGameFriendsData, document.Id(), json)) (manager.Get()->*take)(json);
    }
  };
  pass(snapshot.added, &GameFriendsManager::SetUserGameFriendShipData);
  pass(snapshot.modified, &GameFriendsManager::SetUserGameFriendShipData);
  pass(snapshot.removed, &GameFriendsManager::RemoveFriendShipData);
}

void MyGameFriendListener::RemoveFirebaseListerners() {
  if (!gameFriendListener.IfMade()) return;
  for (auto& [id, listening] : *gameFriendListener) listening.Stop();
  gameFriendListener->clear();
}
