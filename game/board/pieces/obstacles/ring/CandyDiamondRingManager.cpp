/*
 * Passes a registered move on to the open ring boxes, provided that the goal manager exists and
 * rings count as a goal or a collector target.
 */
#include "game/board/pieces/obstacles/ring/CandyDiamondRingManager.h"

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

REGISTER(CandyDiamondRingManager);

void CandyDiamondRingManager::RegisterMove() {
  constexpr auto kGoal = Match3TargetItemEnum::DiamondRing;
  const Match3MyTargetItemManager* const goals = Match3MyTargetItemManager::Instance;
  if (!goals || !(goals->IsTarget(kGoal) || goals->IsCandyCollectorTargetItem(kGoal))) return;
  // Both arguments are DiamondRing1, so closed boxes are left out.
  PerMoveObstacleController::RegisterMoveOnAll(ObstacleItemType::DiamondRing1, ObstacleItemType::DiamondRing1);
}
