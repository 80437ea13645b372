#include "game/deeds/GameFriendsRecords.h"

#include <algorithm>
#include <ranges>

#include "engine/json/Json.h"
#include "game/deeds/Lines.h"

namespace {

size_t PlaceOfPlayer(const GameFriendshipData& friendship, std::string_view userID) {
  const auto found = std::ranges::find(friendship.friendIds, userID);
  return found == friendship.friendIds.end() ? SIZE_MAX : size_t(found - friendship.friendIds.begin());
}

auto SameRequestAs(const GameFriendRequest& request) {
  return [from = request.sentFromUser, to = request.sentToUser](const GameFriendRequest& other) {
    return other.sentFromUser == from && other.sentToUser == to;
  };
}

}  // namespace

void GameFriendRequest::Describe(Description<GameFriendRequest>& type) {
  type.Field("sentFromUser", &GameFriendRequest::sentFromUser)
      .Field("sentToUser", &GameFriendRequest::sentToUser)
      .Field("requestDateTime", &GameFriendRequest::requestDateTime);
}

void GameFriend::Describe(Description<GameFriend>& type) {
  type.Field("userID", &GameFriend::userID).Field("friendshipUniqueID", &GameFriend::friendshipUniqueID);
}

void UserGameFriendsData::Describe(Description<UserGameFriendsData>& type) {
  type.Field("gameFriendRequests", &UserGameFriendsData::gameFriendRequests)
      .Field("gameFriends", &UserGameFriendsData::gameFriends);
}

void GameFriendChatData::Describe(Description<GameFriendChatData>& type) {
  type.Field("chatUserID", &GameFriendChatData::chatUserID)
      .Field("chatTime", &GameFriendChatData::chatTime)
      .Field("chatMessageType", &GameFriendChatData::chatMessageType)
      .Field("chatMessage", &GameFriendChatData::chatMessage);
}

bool GameFriendChatData::IsEqual(const GameFriendChatData& other) const {
  return IsSenderEqual(other) && chatMessage == other.chatMessage;
}

bool GameFriendChatData::IsSenderEqual(const GameFriendChatData& other) const {
  return chatTime == other.chatTime && chatMessageType == other.chatMessageType && chatUserID == other.chatUserID;
}

void GameFriendshipData::Describe(Description<GameFriendshipData>& type) {
  type.Field("friendshipUniqueID", &GameFriendshipData::friendshipUniqueID)
      .Field("friendIds", &GameFriendshipData::friendIds)
      .Field("friendshipStartDateTime", &GameFriendshipData::friendshipStartDateTime)
      .Field("gameFriendChatDatas", &GameFriendshipData::gameFriendChatDatas)
      .Field("lastSeenMessageTime", &GameFriendshipData::lastSeenMessageTime);
}

int GameFriendshipData::GetNewMessagesCount(std::string_view userID) const {
  const int64_t mark = MarkOf(userID);
  if (mark == 0) return int(gameFriendChatDatas.size());
  const auto seen = std::ranges::find(gameFriendChatDatas, mark, &GameFriendChatData::chatTime);
  if (seen == gameFriendChatDatas.end()) return 0;
  // The player may have sent messages after the last one that they have seen. Those are not new to them.
  return int(std::count_if(seen + 1, gameFriendChatDatas.end(),
                           [&](const GameFriendChatData& entry) { return entry.chatUserID != userID; }));
}

void GameFriendshipData::OnSetLastSeenMessage(std::string_view userId, int64_t messageTime) {
  const size_t place = PlaceOfPlayer(*this, userId);
  if (place >= lastSeenMessageTime.size()) return;
  const auto entryOf = [this](int64_t time) {
    return std::ranges::find(gameFriendChatDatas, time, &GameFriendChatData::chatTime);
  };
  // Compares the positions in the chat. A later message can have an earlier time, if clocks differ or were set back.
  const auto seen = entryOf(messageTime), before = entryOf(lastSeenMessageTime[place]);
  if (seen != gameFriendChatDatas.end() && (before == gameFriendChatDatas.end() || before < seen))
    lastSeenMessageTime[place] = messageTime;
}

void GameFriendshipData::OnGameFriendsShipDataChatVisited(std::string_view userID) {
  if (!gameFriendChatDatas.empty()) OnSetLastSeenMessage(userID, gameFriendChatDatas.back().chatTime);
}

int64_t GameFriendshipData::MarkOf(std::string_view userID) const {
  const size_t place = PlaceOfPlayer(*this, userID);
  return place < lastSeenMessageTime.size() ? lastSeenMessageTime[place] : 0;
}

const GameFriendChatData* GameFriendshipData::Find(const GameFriendChatData& entry) const {
  return const_cast<GameFriendshipData*>(this)->Find(entry);
}

GameFriendChatData* GameFriendshipData::Find(const GameFriendChatData& entry) {
  const auto found = std::ranges::find_if(gameFriendChatDatas,
                                          [&](const GameFriendChatData& own) { return own.IsSenderEqual(entry); });
  return found == gameFriendChatDatas.end() ? nullptr : &*found;
}

void GameFriendshipData::FillEmptyMarks() {
  if (lastSeenMessageTime.empty()) lastSeenMessageTime = {0, 0};
}

void GameFriendshipData::ForgetOldest(std::string_view writer) {
  // A HelpType message contains a life that the friend has not taken yet, so it must stay.
  const auto isTalk = [&](const GameFriendChatData& entry) {
    return entry.chatUserID == writer && !entry.Is(MessageType::HelpType);
  };
  std::vector<GameFriendChatData>& entries = gameFriendChatDatas;
  size_t kept = 0;
  size_t bytes = 0;
  for (const GameFriendChatData& entry : entries | std::views::reverse | std::views::filter(isTalk)) {
    bytes += entry.chatMessage.size();
    if (kept == Lines::kMaxLinesPerPlayer || bytes > Lines::kMaxBytes) break;
    ++kept;
  }
  for (auto surplus = size_t(std::ranges::count_if(entries, isTalk)) - kept; surplus > 0; --surplus) {
    const auto oldest = std::ranges::find_if(entries, isTalk);
    // If a player has seen the chat up to the deleted message, the message before it is now the last one seen.
    const int64_t before = oldest == entries.begin() ? 0 : std::prev(oldest)->chatTime;
    std::ranges::replace(lastSeenMessageTime, oldest->chatTime, before);
    entries.erase(oldest);
  }
}

bool GameFriendsUtilities::DoesGameFriendRequestExist(const std::vector<GameFriendRequest>& requests,
                                                      const GameFriendRequest& request) {
  return std::ranges::any_of(requests, SameRequestAs(request));
}

bool GameFriendsUtilities::DoesGameFriendRequestExist(const UserGameFriendsData& record,
                                                      const GameFriendRequest& request) {
  return DoesGameFriendRequestExist(record.gameFriendRequests, request);
}

void GameFriendsUtilities::RemoveGameFriendRequest(UserGameFriendsData& record, const GameFriendRequest& request) {
  std::erase_if(record.gameFriendRequests, SameRequestAs(request));
}

const GameFriend* GameFriendsUtilities::FindGameFriend(const UserGameFriendsData& record, std::string_view userID) {
  const auto found = std::ranges::find(record.gameFriends, userID, &GameFriend::userID);
  return found == record.gameFriends.end() ? nullptr : &*found;
}

bool GameFriendsUtilities::DoesGameFriendExist(const UserGameFriendsData& record, const GameFriend& gameFriend) {
  return DoesGameFriendExist(record, gameFriend.userID);
}

bool GameFriendsUtilities::DoesGameFriendExist(const UserGameFriendsData& record, std::string_view userID) {
  return FindGameFriend(record, userID);
}

bool GameFriendsUtilities::DoesGameFriendExistWithFriendShipId(const UserGameFriendsData& record,
                                                               std::string_view friendshipId) {
  return std::ranges::count(record.gameFriends, friendshipId, &GameFriend::friendshipUniqueID) > 0;
}

void GameFriendsUtilities::RemoveGameFriend(UserGameFriendsData& record, std::string_view userID) {
  std::erase_if(record.gameFriends, [id = std::string(userID)](const GameFriend& one) { return one.userID == id; });
}
