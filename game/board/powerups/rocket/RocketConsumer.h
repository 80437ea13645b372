#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// A rocket clears its row or column with two halves that fly apart; its pairs launch two and six of them.
//
// One that is `fromCombo` spares the neighbours of its own square. `boardComplete` comes when every square of its reach
// has been passed, `triggerComplete` when all are free again.
class RocketConsumer final : public I_PowerBoostConsumersType {
 public:
  // With flash and sound.
  static void ConsumeRocketPowerUp(SquarePos position, DropItemType RocketType, bool fromCombo, bool checkGravity,
                                   Callback<> boardComplete = {}, Callback<> triggerComplete = {});
  // The arrows of the cross tool.
  static void ConsumeRocketPowerUp_WithoutEffect(SquarePos position, DropItemType RocketType, bool fromCombo,
                                                 bool checkGravity, Callback<> boardComplete = {},
                                                 Callback<> triggerComplete = {});
  // Gives the source id of its hits.
  static int ConsumeRocket(SquarePos position, DropItemType RocketType, bool fromCombo, bool checkGravity,
                           Callback<> boardComplete, Callback<> triggerComplete, bool isCrossBomb);
  // A row and a column; three of each. Nothing falls until the last rocket is through.
  static void ConsumeRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);
  static void ConsumeBombRocket(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);

  // The square, those to the right or above, then the others; nearest first. Holes are left out and stop nothing.
  static std::vector<SquarePos> GetRocketTriggerPositions(SquarePos position, DropItemType RocketType);
  // The square and its eight neighbours.
  static std::vector<SquarePos> GetBombRocketPositions(SquarePos position);

  // The rocket from `basePosition` passes `center`, and its draught shakes the square `diffPos` from there.
  static void ShakeRocketClose(SquarePos basePosition, SquarePos center, SquarePos diffPos);
  static void TriggerGravityRocketRocketCombo(SquarePos comboPosition);
  static void TriggerGravityBombRocketCombo(SquarePos centerPosition);
};
