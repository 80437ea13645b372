#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ordered.h"

// The stored form of chat messages. In the team chat and in the global chat, each message is a field of its sender's
// document. The field's name is the second at which the message was sent.

// The kinds of messages. The team chat stores their names, the other chats store their numbers, so neither may change.
NAMED_ENUM(MessageType, StartNewTeamType, JoinedTeamType, ChatType, RequestingHeartType, EmojiType, HelpType, Typing,
           LeaveType, RequestToJoinTeamType, ModifyTeamType, CookPassType, PromoteType, DemoteType,
           RequestInviteToJoinTeam);

// Returns ChatType for an unknown name.
MessageType MessageTypeOf(std::string_view name);

// A message of the team chat, as its field stores it.
struct StoredMessage {
  // Returns nullopt if `name` is not a number, or if `value` has no colon.
  static std::optional<StoredMessage> Read(std::string_view name, const FieldValue& value);

  int64_t time = 0;
  MessageType kind = MessageType::ChatType;
  std::string text;
};

// The end of the notice about a player who was removed from the team, and did not leave by choice.
inline constexpr std::string_view kRemovedFromTeam = " was removed from this Team";

// A mailbox stores each life as "<helper's id>:<helper's name>". One of these two is added to a life that was given in
// a chat between friends, or in the global chat. Example: "57:Ann:friend".
inline constexpr std::string_view kFromFriend = ":friend";
inline constexpr std::string_view kFromWorld = ":world";

// The maximum length of a message, in characters.
inline constexpr int kLongestMessage = 500;

// Maps "<running number>_<player id>" to the time at which that player gave a life, in ticks.
using GiverMap = OrderedMap<std::string, int64_t>;

// A request for lives. The chats store it as text, for example "1/5/{1_ann:638..},": Ann has given the first of 5
// lives.
struct LifeRequest {
  // The number of lives that a team member asks for. No request in any chat can ask for more.
  static constexpr int kUsualTotal = 5;

  static LifeRequest Read(std::string_view text);
  bool IsFull() const { return count >= total; }
  // Whether the player has given a life for this request today. Players may give another one on the next day.
  bool HasHelpedToday(std::string_view playerId, DateTime now) const {
    return HasHelpedSince(playerId, now.Date().Ticks());
  }
  bool HasHelpedSince(std::string_view playerId, int64_t ticks) const;
  void AddGiver(std::string_view playerId, DateTime now);
  std::string ToText() const;

  int count = 0;
  int total = kUsualTotal;
  GiverMap givers;
};

// A gift to the whole team from a player who has bought a pass. The chat stores it as text, for example
// "Coin/250/ann,ben": Ann has bought the pass, and Ben has claimed 250 coins.
struct PassGift {
  enum class RewardType { Coin = 0, Diamond = 1, InfiniteHeartTime = 20 };

  static PassGift Read(std::string_view text);
  bool IsClaimedBy(std::string_view playerId) const;
  // Returns the coins that a claim pays. The amount comes from another device, so it is limited: it could be negative,
  // or too large for the balance.
  int Coins() const;
  std::string ToText() const;

  RewardType rewardType = RewardType::Coin;
  int amount = 100;
  // The ids of the buyer and of all players who have claimed the gift.
  std::vector<std::string> claimers;
};
