#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Tracked.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// The multi-colour booster and the magic wand. While they work, input, gravity and the spawners stand still.
class MultiColorBoosterConsumer final : public Tracked, public I_PowerBoostConsumersType {
 public:
  // Strikes every piece of one kind. With a power-up as `selectedType` the struck pieces turn into it and fire, and
  // `secondaryPosition` is the other square of the pair.
  static void ConsumeMultiColorBooster(SquarePos position, std::optional<SquarePos> secondaryPosition,
                                       DropItemType selectedType);
  // A faster strike that converts nothing.
  static void ConsumeMagicWand(SquarePos position, DropItemType selectedType);
  // Sweeps the whole board, in a wave from the secondary square.
  void ConsumeMultiColorBoosterMultiColorBooster(SquarePos primaryPosition, SquarePos secondaryPosition,
                                                 SquarePos comboPosition);
  bool IsMultiColorBoosterComboActive() const { return MultiColorBoosterComboActive; }
  void Clear() override { MultiColorBoosterComboActive = false; }

  // The pieces of that kind, with the balloons and boomerangs of its colour. Where the board has none: those of the
  // commonest kind or, by chance, of the second; `discardTargets` then spares the goals, unless no kind was asked for.
  static std::vector<SquarePos> GetMultiColorBoosterTriggerPositions(DropItemType selectedType, bool discardTargets,
                                                                     bool includeObstacles);
  static std::vector<SquarePos> GetMultiColorBoosterComboTriggerPositions();
  // In how many of 100 cases the commonest kind is taken.
  static int GetMultiColorBoosterComboProbability(DropItemType selectedType);
  // As one reads: the top row first, from left to right.
  static void SortSquarePositions(std::vector<SquarePos>& positions);
  // The blocks beside a struck square feel it.
  static void DestroyPackManByMagicBooster(SquarePos DestroyPos);
  static float Magnitude(int col, int row) { return SquarePos{col, row}.Magnitude(); }

 private:
  bool MultiColorBoosterComboActive = false;
};
