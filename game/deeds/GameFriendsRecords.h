#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/deeds/ChatTexts.h"

template <class T>
class Description;

// The records in the documents about friends, which store them as JSON. Times are Unix times in seconds.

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

// A player's friends, and the open friend requests that the player has sent or received.
struct UserGameFriendsData {
  static void Describe(Description<UserGameFriendsData>& type);

  std::vector<GameFriendRequest> gameFriendRequests;
  std::vector<GameFriend> gameFriends;
};

struct GameFriendChatData {
  bool Is(MessageType kind) const { return chatMessageType == int(kind); }

  static void Describe(Description<GameFriendChatData>& type);

  bool IsEqual(const GameFriendChatData& other) const;
  // Returns true if `other` is the same message, with the same sender, time and type. The text may have changed since.
  bool IsSenderEqual(const GameFriendChatData& other) const;

  std::string chatUserID;
  int64_t chatTime = 0;
  int chatMessageType = 0;
  std::string chatMessage;
};

// A friendship between two players, with their chat.
struct GameFriendshipData {
  static void Describe(Description<GameFriendshipData>& type);

  int GetNewMessagesCount(std::string_view userID) const;
  // Notes that the player has seen the chat up to the message with this time. Does nothing if there is no such message,
  // or if the player has already seen a later one.
  void OnSetLastSeenMessage(std::string_view userId, int64_t messageTime);
  void OnGameFriendsShipDataChatVisited(std::string_view userID);
  // Returns the time of the last message that the player has seen, or 0 if there is none.
  int64_t MarkOf(std::string_view userID) const;
  // These two return the stored message for which IsSenderEqual holds, or null.
  GameFriendChatData* Find(const GameFriendChatData& entry);
  const GameFriendChatData* Find(const GameFriendChatData& entry) const;
  void FillEmptyMarks();
  // Deletes the writer's oldest messages if there are too many. Otherwise the document would be full one day, and
  // neither friend could write any more.
  void ForgetOldest(std::string_view writer);

  std::string friendshipUniqueID;
  // The player who sent the friend request, then the player who accepted it.
  std::vector<std::string> friendIds;
  int64_t friendshipStartDateTime = 0;
  std::vector<GameFriendChatData> gameFriendChatDatas;
  // For each player in `friendIds`, the time of the last message that this player has seen.
  std::vector<int64_t> lastSeenMessageTime;
};
using FriendshipPtr = std::shared_ptr<GameFriendshipData>;

// Two friend requests count as the same if they have the same sender and receiver.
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
