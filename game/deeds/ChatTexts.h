#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/Document.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ordered.h"

// What the chats store. Each message is one field of its sender's document, named by its second.

// The team chat stores the name, the global and the private chats the number.
NAMED_ENUM(MessageType, StartNewTeamType, JoinedTeamType, ChatType, RequestingHeartType, EmojiType, HelpType, Typing,
           LeaveType, RequestToJoinTeamType, ModifyTeamType, CookPassType, PromoteType, DemoteType,
           RequestInviteToJoinTeam);

// A text message for any name that is none of the kinds.
MessageType MessageTypeOf(std::string_view name);

// One field of a member's document, as it stands there.
struct StoredMessage {
  // None for a name that is no number and for a value without a colon.
  static std::optional<StoredMessage> Read(std::string_view name, const FieldValue& value);

  int64_t time = 0;
  MessageType kind = MessageType::ChatType;
  std::string text;
};

// So ends the notice of a leave that was not his own will.
inline constexpr std::string_view kRemovedFromTeam = " was removed from this Team";

// In a mailbox a life stands as "<helper's id>:<helper's name>", and one from a private chat or the world's with this
// behind it.
inline constexpr std::string_view kFromFriend = ":friend";
inline constexpr std::string_view kFromWorld = ":world";

// What a player may write at once, in letters.
inline constexpr int kLongestMessage = 500;

// From "<running number>_<player id>" to the moment of giving, in ticks.
using GiverMap = OrderedMap<std::string, int64_t>;

// What the text of a life request says: "1/5/{1_ann:638..},".
struct LifeRequest {
  // What a member of a team asks for.
  static constexpr int kUsualTotal = 5;

  static LifeRequest Read(std::string_view text);
  bool IsFull() const { return count >= total; }
  // A player may give again on the next day.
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

// What the text of a pass buyer's gift says: "Coin/250/ann,ben".
struct PassGift {
  enum class RewardType { Coin = 0, Diamond = 1, InfiniteHeartTime = 20 };

  static PassGift Read(std::string_view text);
  bool IsClaimedBy(std::string_view playerId) const;
  // What a claim pays. The amount is what another device wrote: it must neither drain nor overflow the wallet.
  int Coins() const;
  std::string ToText() const;

  RewardType rewardType = RewardType::Coin;
  int amount = 100;
  // The buyer, then all who have claimed it.
  std::vector<std::string> claimers;
};
