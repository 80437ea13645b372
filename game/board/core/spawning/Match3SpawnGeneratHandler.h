#pragma once

#include <span>

#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Animator;
class CandySpawnPatternModel;
class GameSpawnGeneratView;
enum class ObstacleItemType;

// The generator: a machine above a spawn square. It shows which special items it can release, such as power-ups.
class Match3SpawnGeneratHandler final : public Component {
 public:
  static void Describe(Description<Match3SpawnGeneratHandler>& type);
  static bool IsGeneratorType(DropItemType dropType);
  static bool IsGeneratorType(ObstacleItemType obstacleType);

  void SetSpawnPattern(const CandySpawnPatternModel& spawnPattern);
  // Shows how the generator releases the item that was just made. Does nothing for a kind without a thumbnail.
  void AnimateDropSpawn(DropItemType selectedDrop, std::span<const ObstacleItemType> selectedObstacles);

  Ref<GameSpawnGeneratView> generatorView;
  Ref<Animator> animator;
};
