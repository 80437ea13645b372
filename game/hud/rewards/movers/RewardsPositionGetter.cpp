#include "game/hud/rewards/movers/RewardsPositionGetter.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(RewardsPositionGetter);

std::vector<Vec3> ZigzagPositionGenerationAlgo::GetPositions(int count) const {
  if (rewardsPositions.empty()) return {};
  const int round = std::max(1, 2 * (int(rewardsPositions.size()) - 1));
  std::vector<Vec3> positions;
  for (int i = 0; i < count; ++i)
    positions.push_back(rewardsPositions[size_t(std::min(i % round, round - i % round))]->WorldCenter());
  return positions;
}

void RewardsPositionGetter::Describe(Description<RewardsPositionGetter>& type) {
  type.Field("rewardsPositions", &RewardsPositionGetter::rewardsPositions);
}

std::vector<Vec3> RewardsPositionGetter::GetRewardsPositions(Vec3 target, int count) {
  ResetTransforms();
  SetTransforms(count);
  Object().SetPosition(target);
  return GetPositionGenerationAlgorithm().GetPositions(count);
}

void RewardsPositionGetter::ResetTransforms() {
  for (const Ref<Rect>& slot : rewardsPositions) slot->Object().SetActive(false);
}

void RewardsPositionGetter::SetTransforms(int count) {
  const size_t shown = std::min(size_t(std::max(1, count)), rewardsPositions.size());
  for (size_t i = 0; i < shown; ++i) rewardsPositions[i]->Object().SetActive(true);
}

BasePositionGenerationAlgo& RewardsPositionGetter::GetPositionGenerationAlgorithm() {
  if (!generationAlgo) {
    generationAlgo = std::make_unique<ZigzagPositionGenerationAlgo>();
    generationAlgo->InitAlgorithm(rewardsPositions);
  }
  return *generationAlgo;
}
