/*
 * Keeps one table with a row for each booster, and finds rows by booster type or by reward. The
 * lookups return pointers into this constant table, so the rows stay valid for the whole run and
 * nobody has to free them. IsTool goes through the same lookup.
 */
#include "game/core/items/BoosterKinds.h"

#include <algorithm>

#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"

namespace {

using enum Match3BoosterType;

// Fields that a row leaves out keep their defaults, so the last three boosters are no tools and
// have no lesson. The fields must stand in the order in which BoosterKind declares them. The
// reward's name can differ from the type's: BombBooster pairs with TNT, CrossBooster with
// MultiRocket. kBoosterClaims repeats the claims, so change them in both places.
constexpr BoosterKind kBoosters[] = {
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

}  // namespace

std::span<const BoosterKind> BoosterKinds::All() { return kBoosters; }

const BoosterKind* BoosterKinds::Of(Match3BoosterType type) {
  const auto* const found = std::ranges::find(kBoosters, type, &BoosterKind::type);
  return found == std::end(kBoosters) ? nullptr : found;
}

const BoosterKind* BoosterKinds::Of(RewardableItemEnum reward) {
  const auto* const found = std::ranges::find(kBoosters, reward, &BoosterKind::reward);
  // None is ruled out by itself, because it is also the default of BoosterKind::reward: a row
  // without a reward would otherwise be found for it.
  return reward == RewardableItemEnum::None || found == std::end(kBoosters) ? nullptr : found;
}

bool BoosterKinds::IsTool(Match3BoosterType type) {
  const BoosterKind* const kind = Of(type);
  // A type without a row, such as None, has no kind to ask and counts as no tool.
  return kind && kind->isTool;
}
