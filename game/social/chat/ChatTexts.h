#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Ordered.h"

// From "<running number>_<player id>" to the moment of giving, in ticks.
using GiverMap = OrderedMap<std::string, int64_t>;

// What the text of a life request says: "1/5/{1_ann:638..},".
struct LifeRequest {
  // What a member of a team asks for.
  static constexpr int kUsualTotal = 5;

  bool IsFull() const { return count >= total; }
  // A player may give again on the next day, by the game's clock.
  bool HasHelpedToday(std::string_view playerId) const;
  bool HasHelpedSince(std::string_view playerId, int64_t ticks) const;
  // He gives now.
  void AddGiver(std::string_view playerId);
  std::string ToText() const;

  int count = 0;
  int total = kUsualTotal;
  GiverMap givers;
};

// What the text of a pass buyer's gift says: "Coin/250/ann,ben".
struct PassGift {
  enum class RewardType { Coin = 0, Diamond = 1, InfiniteHeartTime = 20 };

  bool IsClaimedBy(std::string_view playerId) const;
  // What a claim pays. The amount is what another device wrote: it must neither drain nor overflow the wallet.
  int Coins() const;

  RewardType rewardType = RewardType::Coin;
  int amount = 100;
  // The buyer, then all who have claimed it.
  std::vector<std::string> claimers;
};
