/*
 * Passes a spawn pattern to the thumbnail view and, for each spawned item that has a thumbnail,
 * plays the machine's clip together with the thumbnail's.
 */
#include "game/board/core/spawning/Match3SpawnGeneratHandler.h"

#include "engine/motion/Animator.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/spawning/GameSpawnGeneratView.h"

REGISTER(Match3SpawnGeneratHandler);

void Match3SpawnGeneratHandler::Describe(Description<Match3SpawnGeneratHandler>& type) {
  type.Field("generatorView", &Match3SpawnGeneratHandler::generatorView)
      .Field("animator", &Match3SpawnGeneratHandler::animator);
}

bool Match3SpawnGeneratHandler::IsGeneratorType(DropItemType dropType) {
  return GameSpawnGeneratView::IsAllowedDropType(dropType);
}

bool Match3SpawnGeneratHandler::IsGeneratorType(ObstacleItemType obstacleType) {
  // CoinObstacle is accepted here in addition to the view's own obstacles, so a coin listed in a
  // pattern gets a thumbnail.
  return obstacleType == ObstacleItemType::CoinObstacle || GameSpawnGeneratView::IsAllowedObstacleType(obstacleType);
}

void Match3SpawnGeneratHandler::SetSpawnPattern(const CandySpawnPatternModel& spawnPattern) {
  generatorView->SetItemPattern(spawnPattern);
}

void Match3SpawnGeneratHandler::AnimateDropSpawn(DropItemType selectedDrop,
                                                 std::span<const ObstacleItemType> selectedObstacles) {
  // Returns whether the kind had a thumbnail, which lets the caller stop at the first match.
  const auto release = [this](auto kind) {
    if (!generatorView->HasThumbnail(kind)) return false;
    animator->Play("Generator_Action");
    generatorView->AnimateSpawn(kind);
    return true;
  };
  // At most one thumbnail drops per spawn. The piece goes first; the obstacles are tried in order
  // only if it has none.
  if (release(selectedDrop)) return;
  for (const ObstacleItemType obstacle : selectedObstacles) {
    if (release(obstacle)) return;
  }
}
