#include "game/social/friends/data/PlayerTraces.h"

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/social/friends/data/FriendsDocuments.h"
#include "game/social/friends/data/GameFriendsRecords.h"

Promise<> PlayerTraces::Delete(const std::string& playerId, const std::string& teamId) {
  const DocumentRef friends = FriendsDocuments::OfPlayer(playerId);
  return friends.Get().Then(Forever(), [=](const Document& read) {
    WriteBatch batch = Documents::Batch();
    batch.Delete(FirebaseDocumentPaths::GetLBLifeUserData(playerId))
        .Delete(FirebaseDocumentPaths::GetGlobalChatUserDoc(playerId));
    if (const DocumentRef messages = FirebaseDocumentPaths::GetChatUserDoc(teamId, playerId)) batch.Delete(messages);

    const auto record =
        Json::Read<UserGameFriendsData>(read[FriendsDocuments::DataStructure::DocumentGameFriendsData].Text());
    if (record) {
      // Each of these changes the other's record too.
      for (const GameFriendRequest& request : record->gameFriendRequests) FriendsDocuments::DeleteRequest(request);
      for (const GameFriend& gameFriend : record->gameFriends) {
        FriendsDocuments::PartFriends(playerId, gameFriend.userID);
        FriendsDocuments::OfFriendship(gameFriend.friendshipUniqueID).Delete();
      }
      batch.Delete(friends);
    }
    return batch.Commit().Then(Forever(), [](CloudResult result) {
      if (result != CloudResult::Done) Log::Warning("A deleted player's traces stay: ", EnumName(result));
    });
  });
}
