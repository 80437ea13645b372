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

// Manages the breakable ropes, which are walls between squares. Power-ups can break them. They block nothing until
// InjectBreakableRopeChecker has been called, and a rope no longer blocks when it begins to tear.
class BreakableRopeManager final : public BoardManager<BreakableRopeManager>, public I_BreakableRopes {
 public:
  using RopePtr = std::shared_ptr<BreakableRopeItemModel>;

  static void Describe(Description<BreakableRopeManager>& type);

  // Returns null if there already is a breakable rope on this side of the square.
  RopePtr CreateBreakableRopeModel(SquarePos position, ObstacleItemType type) override;
  void InjectBreakableRopeChecker() override;
  void InitLevel(CandyLevelModelData& level) override;
  void CreateBreakableRopeObjectFromModel(const RopePtr& model);
  // Creates a rope with its object while the level is running.
  void CreateBreakableRope(SquarePos position, ObstacleItemType type);
  void Clear() override;

  // Whether breakable ropes block the way between two neighbouring squares. The squares may also be diagonal
  // neighbours.
  bool IsBreakableRopeBlockingBetween(SquarePos primary, SquarePos secondary) const {
    return breakableRopeBlockChecker->CheckIsBreakableRopeBlockingBetweenItem(primary, secondary);
  }
  RopePtr GetBreakableRopeBetween(SquarePos primary, SquarePos secondary) const {
    return breakableRopeBlockChecker->GetBreakableRopeBetweenItemModel(primary, secondary);
  }

  // Breaks the rope between these two squares, if there is one.
  void DecreaseBreakableRopeBetween(SquarePos primary, SquarePos secondary);
  // These five break the ropes that a growing blast reaches: first those on the 4 sides of the centre, then with each
  // ring those on the next 8, 20, 28 and 36 sides.
  void TriggerBaseBreakableRopePositions(SquarePos centre);
  void TriggerFirstRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 1); }
  void TriggerSecondRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 2); }
  void TriggerThirdRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 3); }
  void TriggerFourthRingBreakableRopePositions(SquarePos centre) { TriggerRing(centre, 4); }
  // Breaks all ropes in the active area of the board.
  void TriggerAllBreakableRopes() override;

  Ref<GameObject> breakableRopeTransformRoot;
  std::shared_ptr<const Template> breakableRopeTemplate;
  Ref<BreakableRopeConnectorsHandler> breakableRopeConnectorsController;

 private:
  void TriggerRing(SquarePos centre, int ring);
  void BreakWhere(const std::function<bool(SquarePos, SquarePos)>& isReached);

  WallTable breakableRopeModels;
  // All ropes that have not begun to tear.
  OrderedMap<RopePtr, Ref<BreakableRopeItemController>> breakableRopeControllers;
  std::unique_ptr<I_BreakableRopeBlockChecker> breakableRopeBlockChecker =
      std::make_unique<CheckNullBreakableRopeBlock>();
};
