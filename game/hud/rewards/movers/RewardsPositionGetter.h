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

// Uses the slots forwards and backwards. With three slots, the order is 0, 1, 2, 1, 0, 1 and so on.
class ZigzagPositionGenerationAlgo final : public BasePositionGenerationAlgo {
 public:
  std::vector<Vec3> GetPositions(int count) const override;
};

// Finds places for several rewards around a point, so that they don't cover each other. The places are slots in a Row
// on the same object.
class RewardsPositionGetter final : public Component {
 public:
  static void Describe(Description<RewardsPositionGetter>& type);

  // Moves the slots to `target` and returns `count` places, in world coordinates. If there are fewer slots, places are
  // used again.
  std::vector<Vec3> GetRewardsPositions(Vec3 target, int count);

 private:
  void ResetTransforms();
  void SetTransforms(int count);
  BasePositionGenerationAlgo& GetPositionGenerationAlgorithm();

  std::vector<Ref<Rect>> rewardsPositions;
  std::unique_ptr<BasePositionGenerationAlgo> generationAlgo;
};
