/*
 * Draws random kinds by weight and shifts the weights to make a level easier or harder. Kinds and
 * weights are parallel lists, so entry i of one belongs to entry i of the other.
 */
#include "game/board/pieces/drops/DropCandyItemSetModel.h"

#include <numeric>

#include "engine/time/Random.h"
#include "game/board/core/data/DropCandyItemSet.h"
#include "game/board/core/data/Match3DropTargetItemData.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

namespace {

// EasyModeAdjust multiplies a weight by one of these. The index is the number of kinds that fall in the level.
constexpr float kEasyFactors[] = {1, 1, 0.5f, 0.4f, 0.25f, 0.15f, 0.1f};
constexpr float kMinEasyWeight = 5;
// Only weights below this can be chosen as the rarest.
constexpr float kNeverWeakenedWeight = 999;
constexpr float kWeightPerHardness = 100.0f / 3;

std::set<DropItemType> NeededKinds(DropCandyItemSetModel::Targets targets, std::set<DropItemType> kinds) {
  for (const Match3DropTargetItemData& target : targets) {
    const auto color = DropItemType(target.type);
    if (CandyDropItemTypeExtensions::CheckColorAt(color)) kinds.insert(color);
  }
  return kinds;
}

}  // namespace

DropCandyItemSetModel::DropCandyItemSetModel(const DropCandyItemSet& set)
    : dropItemTypes(set.dropItemTypes), dropPosibilities(set.dropPosibility) {}

DropItemType DropCandyItemSetModel::GetRandomDropType(bool additionalDropMode) const {
  // Ignores the weights. The + 1 brings RedColor into the range.
  if (additionalDropMode)
    return DropItemType(Random::Range(int(DropItemType::BlueColor), int(DropItemType::RedColor) + 1));
  // With weights 50, 30 and 20, a draw of 60 passes the first sum, 50, and stops at the second,
  // 80. The weights need not add up to 100.
  const float drawn = Random::Range(0.0f, std::accumulate(dropPosibilities.begin(), dropPosibilities.end(), 0.0f));
  float sum = 0;
  for (size_t i = 0; i < dropItemTypes.size(); ++i) {
    sum += dropPosibilities[i];
    if (drawn <= sum) return dropItemTypes[i];
  }
  // Reached when the set is empty.
  return DropItemType::None;
}

DropCandyItemSetModel DropCandyItemSetModel::GetSubDropSet(DropItemType exclude) const {
  DropCandyItemSetModel rest = *this;
  const auto found = std::ranges::find(rest.dropItemTypes, exclude);
  if (found == rest.dropItemTypes.end()) return rest;
  // The weight goes first, because erasing the kind would invalidate `found`.
  rest.dropPosibilities.erase(rest.dropPosibilities.begin() + (found - rest.dropItemTypes.begin()));
  rest.dropItemTypes.erase(found);
  return rest;
}

bool DropCandyItemSetModel::EasyModeAdjust(Targets targets, const std::set<DropItemType>& excludeDrops) {
  const std::set<DropItemType> needed = NeededKinds(targets, excludeDrops);
  size_t falling = 0;
  float* rarest = nullptr;
  for (size_t i = 0; i < dropItemTypes.size(); ++i) {
    float& weight = dropPosibilities[i];
    if (weight <= 0) continue;
    ++falling;
    if (!needed.contains(dropItemTypes[i]) && weight < (rarest ? *rarest : kNeverWeakenedWeight)) rarest = &weight;
  }
  if (!rarest) return false;
  // With five kinds falling, a weight of 40 becomes 6, and 20 becomes 5 instead of 3. From seven
  // kinds on, the factor is 1.
  const float factor = falling < std::size(kEasyFactors) ? kEasyFactors[falling] : 1;
  *rarest = std::max(*rarest * factor, kMinEasyWeight);
  return true;
}

bool DropCandyItemSetModel::HardModeAdjust(Targets targets, int hardnessFactor,
                                           const std::set<DropItemType>& excludeDrops) {
  if (hardnessFactor < 1 || !NeededKinds(targets, excludeDrops).empty()) return false;
  for (float& weight : dropPosibilities) {
    // Equal additions even out the odds: hardness 3 turns 10 and 40 into 110 and 140. Kinds with
    // weight 0 still never start to fall.
    if (weight > 0) weight += float(hardnessFactor) * kWeightPerHardness;
  }
  return true;
}
