#pragma once

#include <span>
#include <string_view>

#include "game/core/items/RewardableItemEnum.h"

enum class Match3BoosterType;

// What is true of a booster, whether it is a tool of the level or taken into one. Whoever needs to know asks here; its
// price and picture stand in collections/BoosterInfo.json, its level in Settings.json.
struct BoosterKind {
  Match3BoosterType type{};
  // Armed during a level; game/board/powerups/README.md tells what else a tool needs.
  bool isTool = false;
  RewardableItemEnum reward = RewardableItemEnum::None;
  // The wallet's key. Players' saves hold it.
  const char* storageKey = nullptr;
  // The gift at its unlocking, and its lesson; each is marked under that name once it has happened. Empty for none.
  std::string_view claim;
  std::string_view lesson;
  // In the reports of a level, and in those of the balance.
  std::string_view reportName;
  std::string_view balanceName;
};

// Every booster has its row in BoosterKinds.cpp.
namespace BoosterKinds {

std::span<const BoosterKind> All();
// None for Match3BoosterType::None.
const BoosterKind* Of(Match3BoosterType type);
// None for a reward that is no booster.
const BoosterKind* Of(RewardableItemEnum reward);
bool IsTool(Match3BoosterType type);

}  // namespace BoosterKinds
