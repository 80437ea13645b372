#pragma once

#include "engine/cloud/DocumentRef.h"
#include "game/deeds/GameFriendsRecords.h"

// The documents about friends and their chats. Read them here, but change them only through deeds (`FriendDeeds`).
namespace FriendsDocuments {

struct DataStructure {
  static constexpr char DocumentGameFriendsData[] = "UserGameFriendsData";
  static constexpr char DocumentGameFriendShipData[] = "UserGameFriendShipData";
};

DocumentRef OfPlayer(std::string_view userId);
DocumentRef OfFriendship(std::string_view friendshipId);

}  // namespace FriendsDocuments
