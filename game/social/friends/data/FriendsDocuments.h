#pragma once

#include <functional>

#include "engine/cloud/DocumentRef.h"
#include "game/social/friends/data/GameFriendsRecords.h"

struct LBUserDetail;

// Where the records lie, and the transactions that change them. A change starts from the stored record, never from a
// held one, and answers whether it was written.
namespace FriendsDocuments {

struct DataStructure {
  static constexpr char UserGameFriendDataBase[] = "UserGameFriendDataBase";
  static constexpr char UserGameFriendshipDataBase[] = "UserGameFriendshipDataBase";
  static constexpr char DocumentGameFriendsData[] = "UserGameFriendsData";
  static constexpr char DocumentGameFriendShipData[] = "UserGameFriendShipData";
};

// Beside a friendship's record, for the store's rules, which cannot look into a text.
inline constexpr char kFriendIdsField[] = "friendIds";

DocumentRef OfPlayer(std::string_view userId);
DocumentRef OfFriendship(std::string_view friendshipId);

// Each of these writes both players' records, or neither.
Promise<bool> AddRequest(const GameFriendRequest& request);
Promise<bool> DeleteRequest(const GameFriendRequest& request);
// With their friendship record. An id that one of them has already is kept, and so is its chat.
Promise<bool> MakeFriends(const GameFriendRequest& request, const std::string& newFriendshipId);
Promise<bool> PartFriends(const std::string& ownId, const std::string& friendId);

// `change` answers whether there is anything to write; it runs later and more than once, so it owns what it uses.
Promise<bool> ChangeFriendship(const std::string& friendshipId, std::function<bool(GameFriendshipData&)> change);
// Puts the life into the asker's mailbox and the helper into the request. False when that is gone or full.
Promise<bool> GiveLife(const std::string& friendshipId, const GameFriendChatData& request, const LBUserDetail& helper);

}  // namespace FriendsDocuments
