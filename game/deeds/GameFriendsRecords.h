#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/deeds/ChatTexts.h"

template <class T>
class Description;

// The records of the friends' documents, which hold them as JSON. Times are Unix seconds.

struct GameFriendRequest {
  static void Describe(Description<GameFriendRequest>& type);

  std::string sentFromUser;
  std::string sentToUser;
  int64_t requestDateTime = 0;
};

struct GameFriend {
  static void Describe(Description<GameFriend>& type);

  std::string userID;
  std::string friendshipUniqueID;
};

// One player's open requests, sent and received, and his friends.
struct UserGameFriendsData {
  static void Describe(Description<UserGameFriendsData>& type);

  std::vector<GameFriendRequest> gameFriendRequests;
  std::vector<GameFriend> gameFriends;
};

struct GameFriendChatData {
  bool Is(MessageType kind) const { return chatMessageType == int(kind); }

  static void Describe(Description<GameFriendChatData>& type);

  bool IsEqual(const GameFriendChatData& other) const;
  // The same entry, whatever has become of its content.
  bool IsSenderEqual(const GameFriendChatData& other) const;

  std::string chatUserID;
  int64_t chatTime = 0;
  int chatMessageType = 0;
  std::string chatMessage;
};

// What two friends share.
struct GameFriendshipData {
  static void Describe(Description<GameFriendshipData>& type);

  int GetNewMessagesCount(std::string_view userID) const;
  // Only for a time that an entry has.
  void OnSetLastSeenMessage(std::string_view userId, int64_t messageTime);
  void OnGameFriendsShipDataChatVisited(std::string_view userID);
  // 0 when he has seen nothing, or has no mark.
  int64_t MarkOf(std::string_view userID) const;
  // By IsSenderEqual.
  GameFriendChatData* Find(const GameFriendChatData& entry);
  const GameFriendChatData* Find(const GameFriendChatData& entry) const;
  void FillEmptyMarks();
  // Of what he has written only so much stays: the document has room for so much, and then neither could say any more.
  void ForgetOldest(std::string_view writer);

  std::string friendshipUniqueID;
  // Who asked, then who accepted.
  std::vector<std::string> friendIds;
  int64_t friendshipStartDateTime = 0;
  std::vector<GameFriendChatData> gameFriendChatDatas;
  // For each of friendIds, the time of the last entry that he has seen.
  std::vector<int64_t> lastSeenMessageTime;
};
using FriendshipPtr = std::shared_ptr<GameFriendshipData>;

// Requests are the same when sender and receiver are.
namespace GameFriendsUtilities {

bool DoesGameFriendRequestExist(const std::vector<GameFriendRequest>& requests, const GameFriendRequest& request);
bool DoesGameFriendRequestExist(const UserGameFriendsData& record, const GameFriendRequest& request);
void RemoveGameFriendRequest(UserGameFriendsData& record, const GameFriendRequest& request);
const GameFriend* FindGameFriend(const UserGameFriendsData& record, std::string_view userID);
bool DoesGameFriendExist(const UserGameFriendsData& record, const GameFriend& gameFriend);
bool DoesGameFriendExist(const UserGameFriendsData& record, std::string_view userID);
bool DoesGameFriendExistWithFriendShipId(const UserGameFriendsData& record, std::string_view friendshipId);
void RemoveGameFriend(UserGameFriendsData& record, std::string_view userID);

}  // namespace GameFriendsUtilities
