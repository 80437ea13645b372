#pragma once

#include <algorithm>
#include <string_view>

#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"

// What is true of a booster, whether it is a tool of the level or taken into one. Whoever needs to know asks here; its
// price and picture stand in collections/BoosterInfo.json, its level in Settings.json.
struct BoosterKind {
  Match3BoosterType type = Match3BoosterType::None;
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

namespace BoosterKinds {

using enum Match3BoosterType;

inline constexpr BoosterKind kAll[] = {
    {.type = Mallet,
     .isTool = true,
     .reward = RewardableItemEnum::Mallet,
     .storageKey = DBKeys::MalletBoosterStorage,
     .claim = "BoosterHammerClaim",
     .lesson = "HammerTutorial",
     .reportName = "IN_hammer",
     .balanceName = "hathodo"},
    {.type = MagicWand,
     .isTool = true,
     .reward = RewardableItemEnum::MagicWand,
     .storageKey = DBKeys::MagicWandBoosterStorage,
     .claim = "BoosterMagicWandClaim",
     .lesson = "MagicWandTutorial",
     .reportName = "IN_magiwand",
     .balanceName = "magicwand"},
    {.type = BombBooster,
     .isTool = true,
     .reward = RewardableItemEnum::TNT,
     .storageKey = DBKeys::BombBoosterStorage,
     .claim = "BombBoosterClaim",
     .lesson = "BombBoosterTutorial",
     .reportName = "IN_bombxplotion",
     .balanceName = "bombxplotion"},
    {.type = CrossBooster,
     .isTool = true,
     .reward = RewardableItemEnum::MultiRocket,
     .storageKey = DBKeys::CrossBoosterStorage,
     .claim = "CrossBoosterClaim",
     .lesson = "CrossBoosterTutorial",
     .reportName = "IN_multirocket",
     .balanceName = "multirocket"},
    {.type = BombAndRocket,
     .reward = RewardableItemEnum::BombAndRocket,
     .storageKey = DBKeys::BombAndRocketStorage,
     .claim = "BoosterBombRocketClaim",
     .reportName = "Out_rocketAndbomb",
     .balanceName = "rocket_bomb"},
    {.type = DoublePropellers,
     .reward = RewardableItemEnum::Propeller,
     .storageKey = DBKeys::DoublePropellerStorage,
     .claim = "BoosterDoublePropellerClaim",
     .reportName = "Out_properller",
     .balanceName = "properller"},
    {.type = MultiColorBooster,
     .reward = RewardableItemEnum::MultiColorBooster,
     .storageKey = DBKeys::MultiColorBoosterStorage,
     .claim = "BoosterMultiColorBoosterClaim",
     .reportName = "Out_Multicolorbomb",
     .balanceName = "Multicolorbomb"},
};

// None for Match3BoosterType::None.
constexpr const BoosterKind* Of(Match3BoosterType type) {
  const auto* const found = std::ranges::find(kAll, type, &BoosterKind::type);
  return found == std::end(kAll) ? nullptr : found;
}

// None for a reward that is no booster.
constexpr const BoosterKind* Of(RewardableItemEnum reward) {
  const auto* const found = std::ranges::find(kAll, reward, &BoosterKind::reward);
  return reward == RewardableItemEnum::None || found == std::end(kAll) ? nullptr : found;
}

constexpr bool IsTool(Match3BoosterType type) {
  const BoosterKind* const kind = Of(type);
  return kind && kind->isTool;
}

}  // namespace BoosterKinds
