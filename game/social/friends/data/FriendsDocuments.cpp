#include "game/social/friends/data/FriendsDocuments.h"

#include "engine/cloud/Documents.h"
#include "game/deeds/DocumentNames.h"

DocumentRef FriendsDocuments::OfPlayer(std::string_view userId) {
  return Documents::In(FirebaseDocumentPaths::UserGameFriendDataBase).At(userId);
}

DocumentRef FriendsDocuments::OfFriendship(std::string_view friendshipId) {
  return Documents::In(FirebaseDocumentPaths::UserGameFriendshipDataBase).At(friendshipId);
}
