#pragma once

#include "engine/cloud/DocumentRef.h"
#include "game/deeds/GameFriendsRecords.h"

// Where the friends' records lie. Deeds change them.
namespace FriendsDocuments {

struct DataStructure {
  static constexpr char DocumentGameFriendsData[] = "UserGameFriendsData";
  static constexpr char DocumentGameFriendShipData[] = "UserGameFriendShipData";
};

DocumentRef OfPlayer(std::string_view userId);
DocumentRef OfFriendship(std::string_view friendshipId);

}  // namespace FriendsDocuments
