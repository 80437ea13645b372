#pragma once

#include <functional>
#include <memory>

#include "engine/objects/Ordered.h"
#include "game/board/blocks/ropes/RopeCheckers.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/board/core/level/BoardRoles.h"

class BreakableRopeConnectorsHandler;
class BreakableRopeItemController;
class Template;

// The walls between squares that power-ups break. They block only once the checker has been injected, and no longer
// from the moment at which they begin to tear.
class BreakableRopeManager final : public BoardManager<BreakableRopeManager>, public I_BreakableRopes {
 public:
  using RopePtr = std::shared_ptr<BreakableRopeItemModel>;

  static void Describe(Description<BreakableRopeManager>& type);

  // None when that side has one already.
  RopePtr CreateBreakableRopeModel(SquarePos position, ObstacleItemType type) override;
  void InjectBreakableRopeChecker() override;
  void InitLevel(CandyLevelModelData& level) override;
  void CreateBreakableRopeObjectFromModel(const RopePtr& model);
  // Model and object.
  void CreateBreakableRope(SquarePos position, ObstacleItemType type);
  void Clear() override;

  // For squares side by side, and for diagonal neighbours.
  bool IsBreakableRopeBlockingBetween(SquarePos primary, SquarePos secondary) const {
    return breakableRopeBlockChecker->CheckIsBreakableRopeBlockingBetweenItem(primary, secondary);
  }
  RopePtr GetBreakableRopeBetween(SquarePos primary, SquarePos secondary) const {
    return breakableRopeBlockChecker->GetBreakableRopeBetweenItemModel(primary, secondary);
  }

  // Breaks the one on that side, if there is one.
  void DecreaseBreakableRopeBetween(SquarePos primary, SquarePos secondary);
  // The 4 sides of a square, then the 8, 20, 28 and 36 that a blast reaches as it grows by a ring.
  void TriggerBaseBreakableRopePositions(SquarePos centre);
  void TriggerFirstRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 1); }
  void TriggerSecondRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 2); }
  void TriggerThirdRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 3); }
  void TriggerFourthRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 4); }
  // All within the active area.
  void TriggerAllBreakableRopes() override;

  Ref<GameObject> breakableRopeTransformRoot;
  std::shared_ptr<const Template> breakableRopeTemplate;
  Ref<BreakableRopeConnectorsHandler> breakableRopeConnectorsController;

 private:
  void TriggerRing(SquarePos centre, int ring);
  void BreakWhere(const std::function<bool(SquarePos, SquarePos)>& isReached);

  WallTable breakableRopeModels;
  // The ropes that still stand.
  OrderedMap<RopePtr, Ref<BreakableRopeItemController>> breakableRopeControllers;
  std::unique_ptr<I_BreakableRopeBlockChecker> breakableRopeBlockChecker =
      std::make_unique<CheckNullBreakableRopeBlock>();
};
