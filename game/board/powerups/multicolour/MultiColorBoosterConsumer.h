#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Tracked.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// Runs the multi-colour booster and the magic wand. While they work, input is locked and no pieces fall or appear.
class MultiColorBoosterConsumer final : public Tracked, public I_PowerBoostConsumersType {
 public:
  // Clears all pieces of one kind. If `selectedType` is a power-up, the pieces first turn into that power-up and then
  // fire. `secondaryPosition` is the second square of such a pair.
  static void ConsumeMultiColorBooster(SquarePos position, std::optional<SquarePos> secondaryPosition,
                                       DropItemType selectedType);
  // Clears all pieces of one kind, faster than the booster. They never turn into power-ups.
  static void ConsumeMagicWand(SquarePos position, DropItemType selectedType);
  // Clears the whole board, in a wave that starts at `secondaryPosition`.
  void ConsumeMultiColorBoosterMultiColorBooster(SquarePos primaryPosition, SquarePos secondaryPosition,
                                                 SquarePos comboPosition);
  bool IsMultiColorBoosterComboActive() const { return MultiColorBoosterComboActive; }
  void Clear() override { MultiColorBoosterComboActive = false; }

  // Returns the squares of all pieces of `selectedType`, and of balloons and boomerangs in the same colour. If the
  // board has no such piece, chooses the most common kind or, by chance, the second most common one. `discardTargets`
  // then leaves out kinds that are goals, unless `selectedType` is None.
  static std::vector<SquarePos> GetMultiColorBoosterTriggerPositions(DropItemType selectedType, bool discardTargets,
                                                                     bool includeObstacles);
  static std::vector<SquarePos> GetMultiColorBoosterComboTriggerPositions();
  // Returns the chance in percent that the booster, swapped with the power-up `selectedType`, chooses the most common
  // kind and not the second most common one. Returns 100 for all other types.
  static int GetMultiColorBoosterComboProbability(DropItemType selectedType);
  // Sorts by rows from top to bottom, and each row from left to right.
  static void SortSquarePositions(std::vector<SquarePos>& positions);
  // Tells the blocks next to a cleared square about the hit. Only a BlueCartoon block loses a square by it.
  static void DestroyPackManByMagicBooster(SquarePos DestroyPos);
  static float Magnitude(int col, int row) { return SquarePos{col, row}.Magnitude(); }

 private:
  bool MultiColorBoosterComboActive = false;
};
