#include "game/deeds/FriendDeeds.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/deeds/DeedPaths.h"
#include "game/deeds/GameFriendsRecords.h"
#include "game/deeds/Lines.h"

namespace {

using namespace GameFriendsUtilities;

constexpr char kFriendsField[] = "UserGameFriendsData";
constexpr char kChatField[] = "UserGameFriendShipData";
constexpr char kIdsField[] = "friendIds";
constexpr size_t kMaxFriends = 200;
// The maximum number of open requests that a player has sent. The same maximum holds for received ones.
constexpr ptrdiff_t kMaxRequests = 200;
constexpr size_t kLongestFriendshipId = 19;
// The maximum number of messages that a player can send within one second. Two messages of a chat can't have the same
// second, so the others get the next seconds.
constexpr ptrdiff_t kMaxSecondsAhead = 3;

// The friends and friend requests of one player, while a deed changes them. Call Store() to write the changes.
class StoredFriends {
 public:
  StoredFriends(Deed& deed, const std::string& player) : deed(deed), place(DeedPaths::Friends(player)) {
    const Document stored = deed.Get(place);
    if (!stored.IsFound()) return;
    const auto read = Json::Read<UserGameFriendsData>(stored[kFriendsField].Text());
    isReadable = read.has_value();
    if (read) before = record = *read;
  }

  // Refuses the deed if the stored record can't be read. Call this before you add something, because Store() never
  // overwrites such a record.
  void RequireReadable() const { deed.Require(isReadable, "broken"); }

  void Store() const {
    std::string text = Json::Write(record);
    if (isReadable && text != Json::Write(before)) deed.Merge(place, {{kFriendsField, std::move(text)}});
  }

  UserGameFriendsData record;

 private:
  Deed& deed;
  const std::string place;
  UserGameFriendsData before;
  bool isReadable = true;
};

std::optional<GameFriendshipData> ReadFriendship(const Document& stored) {
  auto friendship = Json::Read<GameFriendshipData>(stored[kChatField].Text());
  // Both lists must name the same two players. Everybody in the document's `friendIds` may read the chat, so a third
  // name there would let a stranger read it.
  const bool isPrivate =
      friendship && friendship->friendIds.size() == 2 && stored[kIdsField] == FieldValue::ListOf(friendship->friendIds);
  if (isPrivate) friendship->FillEmptyMarks();
  return isPrivate ? friendship : std::nullopt;
}

void StoreFriendship(Deed& deed, const GameFriendshipData& friendship) {
  deed.Merge(DeedPaths::Friendship(friendship.friendshipUniqueID),
             {{kChatField, Json::Write(friendship)}, {kIdsField, FieldValue::ListOf(friendship.friendIds)}});
}

// Returns the friendship that the deed's argument names. Refuses the deed if the player is not one of the two friends.
GameFriendshipData OwnFriendship(Deed& deed) {
  const std::string id = deed["friendship"].Text();
  auto friendship = ReadFriendship(deed.Get(DeedPaths::Friendship(id)));
  deed.Require(friendship && std::ranges::count(friendship->friendIds, deed.Player()) > 0, "parted");
  friendship->friendshipUniqueID = id;
  return *std::move(friendship);
}

void DeleteFriendship(Deed& deed, const std::string& id) {
  const Document stored = deed.Get(DeedPaths::Friendship(id));
  if (stored[kIdsField].Contains(deed.Player())) deed.Delete(stored.path);
}

GameFriendChatData* LineAt(GameFriendshipData& friendship, const Deed& deed) {
  const std::string sender = deed["sender"].Text();
  const int64_t second = deed["second"].AsInteger().value_or(0);
  const auto line = std::ranges::find_if(friendship.gameFriendChatDatas, [&](const GameFriendChatData& entry) {
    return entry.chatTime == second && entry.chatUserID == sender;
  });
  return line == friendship.gameFriendChatDatas.end() ? nullptr : &*line;
}

void Befriend(StoredFriends& own, const std::string& ownId, const GameFriend& other) {
  RemoveGameFriendRequest(own.record, {ownId, other.userID});
  RemoveGameFriendRequest(own.record, {other.userID, ownId});
  RemoveGameFriend(own.record, other.userID);
  own.record.gameFriends.push_back(other);
  own.Store();
}

// Whether both players' records already name the other one as a friend. Then another device, or the other player, has
// been faster, and nothing is left to do.
bool AreFriends(const StoredFriends& one, const std::string& id, const StoredFriends& other,
                const std::string& otherId) {
  return DoesGameFriendExist(one.record, otherId) && DoesGameFriendExist(other.record, id);
}

// Whether the sender and the receiver of the request are in the same team, or have a friend in common.
bool KnowEachOther(Deed& deed, const GameFriendRequest& request, const UserGameFriendsData& receiver) {
  const std::string team = deed.Get(DeedPaths::Player(request.sentToUser))["TeamID"].Text();
  if (!team.empty() && deed.Get(DeedPaths::Player(request.sentFromUser))["TeamID"].Text() == team) return true;
  const StoredFriends sender(deed, request.sentFromUser);
  return std::ranges::any_of(receiver.gameFriends, [&](const GameFriend& common) {
    return DoesGameFriendExist(sender.record, common.userID);
  });
}

// Deletes the request from the record of `player`, who is its sender or its receiver.
void RemoveRequestFrom(Deed& deed, const std::string& player, const GameFriendRequest& request) {
  StoredFriends stored(deed, player);
  RemoveGameFriendRequest(stored.record, request);
  stored.Store();
}

// Adds the request to the sender's record. If there are too many, the oldest one is deleted. Many players never answer,
// and the game has no button to take back a request.
void AddSentRequest(Deed& deed, StoredFriends& sender, const GameFriendRequest& request) {
  std::vector<GameFriendRequest>& requests = sender.record.gameFriendRequests;
  if (std::ranges::count(requests, deed.Player(), &GameFriendRequest::sentFromUser) >= kMaxRequests) {
    const GameFriendRequest oldest = *std::ranges::find(requests, deed.Player(), &GameFriendRequest::sentFromUser);
    RemoveGameFriendRequest(sender.record, oldest);
    RemoveRequestFrom(deed, oldest.sentToUser, oldest);
  }
  requests.push_back(request);
  sender.Store();
}

// Adds the request to the receiver's record. If there are too many, the oldest one from a stranger is deleted, or the
// oldest of all if the receiver knows all senders.
void AddReceivedRequest(Deed& deed, StoredFriends& receiver, const GameFriendRequest& request) {
  std::vector<GameFriendRequest> waiting = receiver.record.gameFriendRequests;
  std::erase_if(waiting, [&](const GameFriendRequest& one) { return one.sentToUser != request.sentToUser; });
  if (std::ssize(waiting) >= kMaxRequests) {
    // Only the 20 oldest requests are checked, because each check reads further documents.
    waiting.resize(20);
    const auto stranger = std::ranges::find_if(
        waiting, [&](const GameFriendRequest& one) { return !KnowEachOther(deed, one, receiver.record); });
    const GameFriendRequest gone = stranger == waiting.end() ? waiting.front() : *stranger;
    RemoveGameFriendRequest(receiver.record, gone);
    RemoveRequestFrom(deed, gone.sentFromUser, gone);
  }
  receiver.record.gameFriendRequests.push_back(request);
  receiver.Store();
}

const DeedKind kAskFriend("friend.ask", [](Deed& deed) {
  const std::string other = deed["player"].Text();
  deed.Prefetch({DeedPaths::Friends(deed.Player()), DeedPaths::Friends(other), DeedPaths::Player(other)});
  deed.Require(other != deed.Player() && deed.Get(DeedPaths::Player(other)).IsFound(), "nobody");
  StoredFriends sender(deed, deed.Player());
  StoredFriends receiver(deed, other);
  const GameFriendRequest request{deed.Player(), other, deed.UnixSeconds()};
  if (AreFriends(sender, deed.Player(), receiver, other)) return;
  deed.Require(!DoesGameFriendExist(sender.record, other), "friends");
  deed.Require(!DoesGameFriendRequestExist(sender.record, {other, deed.Player()}), "asked");
  sender.RequireReadable();
  receiver.RequireReadable();
  if (!DoesGameFriendRequestExist(sender.record, request)) AddSentRequest(deed, sender, request);
  if (DoesGameFriendRequestExist(receiver.record, request)) return;
  RemoveGameFriendRequest(receiver.record, {other, deed.Player()});
  AddReceivedRequest(deed, receiver, request);
});

const DeedKind kDropRequest("friend.drop", [](Deed& deed) {
  const GameFriendRequest request{deed["from"].Text(), deed["to"].Text()};
  deed.Require(request.sentFromUser == deed.Player() || request.sentToUser == deed.Player(), "others");
  for (const std::string& id : {request.sentFromUser, request.sentToUser}) RemoveRequestFrom(deed, id, request);
});

const DeedKind kAcceptFriend("friend.accept", [](Deed& deed) {
  const std::string asker = deed["asker"].Text();
  deed.Prefetch({DeedPaths::Friends(deed.Player()), DeedPaths::Friends(asker)});
  StoredFriends sender(deed, asker);
  StoredFriends receiver(deed, deed.Player());
  sender.RequireReadable();
  receiver.RequireReadable();
  const bool isAsked = DoesGameFriendRequestExist(receiver.record, {asker, deed.Player()});
  if (!isAsked && AreFriends(sender, asker, receiver, deed.Player())) return;
  deed.Require(asker != deed.Player() && isAsked, "gone");
  deed.Require(sender.record.gameFriends.size() < kMaxFriends && receiver.record.gameFriends.size() < kMaxFriends,
               "crowded");

  const GameFriend* known = FindGameFriend(sender.record, deed.Player());
  if (!known) known = FindGameFriend(receiver.record, asker);
  const bool keepsId = known && !DeedPaths::Friendship(known->friendshipUniqueID).empty();
  const std::string id = keepsId ? known->friendshipUniqueID : deed["friendship"].Text();
  const auto isDigit = [](char sign) { return sign >= '0' && sign <= '9'; };
  deed.Require(keepsId || (id.size() <= kLongestFriendshipId && std::ranges::all_of(id, isDigit)), "id");

  const Document stored = deed.Get(DeedPaths::Friendship(id));
  const std::vector<std::string> both = {asker, deed.Player()};
  const auto old = ReadFriendship(stored);
  const bool isTheirs = old ? std::ranges::is_permutation(old->friendIds, both) : keepsId || !stored.IsFound();
  deed.Require(isTheirs, "id");
  Befriend(sender, asker, {deed.Player(), id});
  Befriend(receiver, deed.Player(), {asker, id});
  if (old) return;
  GameFriendshipData friendship{
      .friendshipUniqueID = id, .friendIds = both, .friendshipStartDateTime = deed.UnixSeconds()};
  friendship.FillEmptyMarks();
  StoreFriendship(deed, friendship);
});

const DeedKind kUnfriend("friend.part", [](Deed& deed) {
  const std::string other = deed["player"].Text();
  StoredFriends own(deed, deed.Player());
  if (const GameFriend* const known = FindGameFriend(own.record, other))
    DeleteFriendship(deed, known->friendshipUniqueID);
  RemoveGameFriend(own.record, other);
  own.Store();
  StoredFriends his(deed, other);
  RemoveGameFriend(his.record, deed.Player());
  his.Store();
});

const DeedKind kSayToFriend("friend.say", [](Deed& deed) {
  using enum MessageType;
  GameFriendshipData friendship = OwnFriendship(deed);
  const auto kind = ParseEnum<MessageType>(deed["kind"].Text()).value_or(Typing);
  deed.Require(kind == ChatType || kind == EmojiType || kind == RequestingHeartType || kind == RequestInviteToJoinTeam,
               "kind");
  GameFriendChatData line{deed.Player(), deed.UnixSeconds(), int(kind),
                          Lines::Checked(deed, kind, deed["text"].Text())};
  std::vector<GameFriendChatData>& lines = friendship.gameFriendChatDatas;

  const int64_t since = deed["since"].AsInteger().value_or(0);
  const auto isThis = [&](const GameFriendChatData& other) {
    return other.chatTime >= since && other.chatUserID == deed.Player() && other.Is(kind) &&
           Lines::IsSame(kind, other.chatMessage, line.chatMessage);
  };
  if (since > 0 && std::ranges::any_of(lines, isThis)) return;
  if (kind == RequestingHeartType) Lines::LimitLifeRequests(deed, "AskedFriends");
  while (std::ranges::count(lines, line.chatTime, &GameFriendChatData::chatTime) > 0) ++line.chatTime;
  // Players can send an invitation without opening the chat. So sending a message marks the chat as seen only if
  // nothing was unread before.
  const bool hasSeenAll = friendship.GetNewMessagesCount(deed.Player()) == 0;
  // Counts only the player's own messages. Otherwise a friend who writes without a pause would keep the player from
  // answering.
  const auto isOwnAhead = [&](const GameFriendChatData& other) {
    return other.chatUserID == deed.Player() && other.chatTime >= deed.UnixSeconds() && other.chatTime < line.chatTime;
  };
  deed.Require(std::ranges::count_if(lines, isOwnAhead) < kMaxSecondsAhead, "often");
  lines.push_back(line);
  if (hasSeenAll) friendship.OnSetLastSeenMessage(deed.Player(), line.chatTime);
  friendship.ForgetOldest(deed.Player());
  StoreFriendship(deed, friendship);
});

const DeedKind kDeleteFromFriend("friend.delete", [](Deed& deed) {
  GameFriendshipData friendship = OwnFriendship(deed);
  const GameFriendChatData* const line = LineAt(friendship, deed);
  deed.Require(line, "gone");
  const bool isLifeForHim = line->Is(MessageType::HelpType) && line->chatMessage == deed.Player();
  deed.Require(line->chatUserID == deed.Player() || isLifeForHim, "others");
  friendship.gameFriendChatDatas.erase(friendship.gameFriendChatDatas.begin() +
                                       (line - friendship.gameFriendChatDatas.data()));
  StoreFriendship(deed, friendship);
});

const DeedKind kMarkSeen("friend.seen", [](Deed& deed) {
  GameFriendshipData friendship = OwnFriendship(deed);
  const int64_t before = friendship.MarkOf(deed.Player());
  friendship.OnSetLastSeenMessage(deed.Player(), deed["second"].AsInteger().value_or(0));
  if (friendship.MarkOf(deed.Player()) == before) return;
  StoreFriendship(deed, friendship);
});

const DeedKind kHelpFriend("friend.help", [](Deed& deed) {
  GameFriendshipData friendship = OwnFriendship(deed);
  GameFriendChatData* const request = LineAt(friendship, deed);
  deed.Require(request && request->Is(MessageType::RequestingHeartType), "gone");
  request->chatMessage = Lines::WithPlayerAsGiver(deed, request->chatUserID, request->chatMessage).ToText();
  Lines::AddLife(deed, request->chatUserID, kFromFriend);
  StoreFriendship(deed, friendship);
});

const DeedKind kDeletePlayer("player.vanish", [](Deed& deed) {
  const std::string record = DeedPaths::Player(deed.Player());
  // The player must have left the team before. Otherwise the team would keep a member who no longer exists.
  deed.Require(deed.Get(record)["TeamID"].Text().empty(), "member");
  const StoredFriends own(deed, deed.Player());
  std::set<std::string> others;
  for (const GameFriendRequest& request : own.record.gameFriendRequests)
    others.insert({request.sentFromUser, request.sentToUser});
  std::vector<std::string> places;
  for (const GameFriend& one : own.record.gameFriends) {
    others.insert(one.userID);
    places.push_back(DeedPaths::Friendship(one.friendshipUniqueID));
  }
  others.erase(deed.Player());
  for (const std::string& id : others) places.push_back(DeedPaths::Friends(id));
  deed.Prefetch(places);

  for (const GameFriend& one : own.record.gameFriends) DeleteFriendship(deed, one.friendshipUniqueID);
  for (const std::string& id : others) {
    StoredFriends his(deed, id);
    RemoveGameFriend(his.record, deed.Player());
    RemoveGameFriendRequest(his.record, {id, deed.Player()});
    RemoveGameFriendRequest(his.record, {deed.Player(), id});
    his.Store();
  }
  deed.Delete(DeedPaths::WorldChat(deed.Player()));
  deed.Delete(DeedPaths::Friends(deed.Player()));
  deed.Delete(DeedPaths::Lives(deed.Player()));
  const std::string chat = DeedPaths::TeamChat(deed["team"].Text(), deed.Player());
  if (!chat.empty()) deed.Delete(chat);
  deed.Delete(record);
  for (const Document& progress : deed.Peek(DocumentSelection{DeedPaths::Progress(deed.Player())}))
    deed.Delete(progress.path);
  // The document stays, but without content. So the id is never used again, and the player's other devices notice the
  // deletion.
  deed.Set(DeedPaths::Accounts(deed.Player()), {});
});

}  // namespace

DeedCall FriendDeeds::SendRequest(const std::string& player) { return kAskFriend({{"player", player}}); }
DeedCall FriendDeeds::DropRequest(const std::string& from, const std::string& to) {
  return kDropRequest({{"from", from}, {"to", to}});
}
DeedCall FriendDeeds::Accept(const std::string& asker, const std::string& newFriendship) {
  return kAcceptFriend({{"asker", asker}, {"friendship", newFriendship}});
}
DeedCall FriendDeeds::Unfriend(const std::string& player) { return kUnfriend({{"player", player}}); }

DeedCall FriendDeeds::Say(const std::string& friendship, MessageType kind, const std::string& text, int64_t since) {
  return kSayToFriend({{"friendship", friendship}, {"kind", EnumName(kind)}, {"text", text}, {"since", since}});
}
DeedCall FriendDeeds::Delete(const std::string& friendship, const std::string& sender, int64_t second) {
  return kDeleteFromFriend({{"friendship", friendship}, {"sender", sender}, {"second", second}});
}
DeedCall FriendDeeds::MarkSeen(const std::string& friendship, int64_t second) {
  return kMarkSeen({{"friendship", friendship}, {"second", second}});
}
DeedCall FriendDeeds::Help(const std::string& friendship, const std::string& asker, int64_t second) {
  return kHelpFriend({{"friendship", friendship}, {"sender", asker}, {"second", second}});
}

DeedCall FriendDeeds::DeletePlayer(const std::string& team) { return kDeletePlayer({{"team", team}}); }
