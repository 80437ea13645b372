#include "game/social/friends/data/PlayerTraces.h"

#include "engine/cloud/Documents.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/shell/popups/WriteAnswers.h"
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
        UserGameFriendsData::Read(read[FriendsDocuments::DataStructure::DocumentGameFriendsData].Text());
    // Each of these changes the other's record too. They have to be through before he ceases to be anybody.
    std::vector<Promise<bool>> partings;
    if (record) {
      for (const GameFriendRequest& request : record->gameFriendRequests)
        partings.push_back(FriendsDocuments::DeleteRequest(request));
      for (const GameFriend& gameFriend : record->gameFriends) {
        partings.push_back(FriendsDocuments::PartFriends(playerId, gameFriend.userID));
        WriteAnswers::LogIfFailed(FriendsDocuments::OfFriendship(gameFriend.friendshipUniqueID).Delete(),
                                  "the end of a deleted player's chat");
      }
      batch.Delete(friends);
    }
    return AllOf(partings).Then(Forever(), [batch]() mutable {
      const Promise<CloudResult> end = batch.Commit();
      WriteAnswers::LogIfFailed(end, "the end of a deleted player's traces");
      return end.Then(Forever(), [] {});
    });
  });
}
