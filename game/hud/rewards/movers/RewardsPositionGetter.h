#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Rect;

class BasePositionGenerationAlgo {
 public:
  virtual ~BasePositionGenerationAlgo() = default;

  virtual std::vector<Vec3> GetPositions(int count) const = 0;
  virtual void InitAlgorithm(std::vector<Ref<Rect>> slots) { rewardsPositions = std::move(slots); }

 protected:
  std::vector<Ref<Rect>> rewardsPositions;
};

// To the last slot and back again: 0, 1, 2, 1, 0. A single slot serves all.
class ZigzagPositionGenerationAlgo final : public BasePositionGenerationAlgo {
 public:
  std::vector<Vec3> GetPositions(int count) const override;
};

// Beside a Row of slots: gives each of several rewards a place of its own around a point.
class RewardsPositionGetter final : public Component {
 public:
  static void Describe(Description<RewardsPositionGetter>& type);

  // In the world.
  std::vector<Vec3> GetRewardsPositions(Vec3 target, int count);

 private:
  void ResetTransforms();
  void SetTransforms(int count);
  BasePositionGenerationAlgo& GetPositionGenerationAlgorithm();

  std::vector<Ref<Rect>> rewardsPositions;
  std::unique_ptr<BasePositionGenerationAlgo> generationAlgo;
};
