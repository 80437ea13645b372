#pragma once

#include <span>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Animator;
class CandySpawnPatternModel;
class GameSpawnGeneratView;
enum class ObstacleItemType;

// The dispenser over a spawn square that makes special items.
class Match3SpawnGeneratHandler final : public Component {
 public:
  static void Describe(Description<Match3SpawnGeneratHandler>& type);
  static bool IsGeneratorType(DropItemType dropType);
  static bool IsGeneratorType(ObstacleItemType obstacleType);

  void SetSpawnPattern(const CandySpawnPatternModel& spawnPattern);
  // Only for a kind that it shows.
  void AnimateDropSpawn(DropItemType selectedDrop, std::span<const ObstacleItemType> selectedObstacles);

  Ref<GameSpawnGeneratView> generatorView;
  Ref<Animator> animator;
};
