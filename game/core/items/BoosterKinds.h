#pragma once

#include <span>
#include <string_view>

#include "game/core/items/RewardableItemEnum.h"

enum class Match3BoosterType;

// Everything that the whole game needs to know about a booster, whether the player uses it during a level or takes it
// into one. Its price and picture are in content/collections/BoosterInfo.json, the level that unlocks it in
// Settings.json.
struct BoosterKind {
  Match3BoosterType type{};
  // True if the player uses the booster during a level. What else such a tool needs is in
  // game/board/powerups/README.md.
  bool isTool = false;
  RewardableItemEnum reward = RewardableItemEnum::None;
  // The wallet's key for the player's amount. Saves contain this text, so never change it.
  const char* storageKey = nullptr;
  // These two name the booster's first gift and its tutorial. Once the player has had one of them, its name is marked
  // in the record "Tutorial". Empty if there is none.
  std::string_view claim;
  std::string_view lesson;
  // The booster's names in analytics: the first for reports about levels, the second for reports about balances.
  std::string_view reportName;
  std::string_view balanceName;
};

// All boosters. Their rows are in BoosterKinds.cpp.
namespace BoosterKinds {

std::span<const BoosterKind> All();
// Returns null for Match3BoosterType::None.
const BoosterKind* Of(Match3BoosterType type);
// Returns null if the reward is no booster.
const BoosterKind* Of(RewardableItemEnum reward);
bool IsTool(Match3BoosterType type);

}  // namespace BoosterKinds
