#pragma once

#include <string_view>
#include <utility>

#include "game/core/items/Match3BoosterType.h"

// The first gift of each booster, which comes once for each player: the saved tutorial that says he has had it.
inline constexpr std::pair<Match3BoosterType, std::string_view> kBoosterClaims[] = {
    {Match3BoosterType::Mallet, "BoosterHammerClaim"},
    {Match3BoosterType::MultiColorBooster, "BoosterMultiColorBoosterClaim"},
    {Match3BoosterType::MagicWand, "BoosterMagicWandClaim"},
    {Match3BoosterType::BombAndRocket, "BoosterBombRocketClaim"},
    {Match3BoosterType::DoublePropellers, "BoosterDoublePropellerClaim"},
    {Match3BoosterType::CrossBooster, "CrossBoosterClaim"},
    {Match3BoosterType::BombBooster, "BombBoosterClaim"}};
