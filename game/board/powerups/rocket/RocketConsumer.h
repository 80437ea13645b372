#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// A rocket clears its row or column, with two halves that fly in opposite directions. Two rockets together launch two
// of them, a bomb and a rocket launch six.
//
// With `fromCombo`, a rocket doesn't hit the neighbours of its own square. `boardComplete` is called when the rocket
// has passed all its squares, `triggerComplete` when all of them are unlocked again.
class RocketConsumer final : public I_PowerBoostConsumersType {
 public:
  // Fires a rocket with a flash and a sound.
  static void ConsumeRocketPowerUp(SquarePos position, DropItemType RocketType, bool fromCombo, bool checkGravity,
                                   Callback<> boardComplete = {}, Callback<> triggerComplete = {});
  // Fires an arrow of the cross tool, without the rocket's flash and sound.
  static void ConsumeRocketPowerUp_WithoutEffect(SquarePos position, DropItemType RocketType, bool fromCombo,
                                                 bool checkGravity, Callback<> boardComplete = {},
                                                 Callback<> triggerComplete = {});
  // Returns the source id of the rocket's hits.
  static int ConsumeRocket(SquarePos position, DropItemType RocketType, bool fromCombo, bool checkGravity,
                           Callback<> boardComplete, Callback<> triggerComplete, bool isCrossBomb);
  // The first clears a row and a column, the second three rows and three columns. Pieces fall only after the last
  // rocket has finished.
  static void ConsumeRocketRocket(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);
  static void ConsumeBombRocket(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);

  // Returns the rocket's own square, then those to the right or above, then those to the left or below. The nearest
  // come first. Holes are left out, but don't stop the rocket.
  static std::vector<SquarePos> GetRocketTriggerPositions(SquarePos position, DropItemType RocketType);
  // Returns the playable ones of the square and its eight neighbours.
  static std::vector<SquarePos> GetBombRocketPositions(SquarePos position);

  // Shakes what lies beside a rocket. The rocket comes from `basePosition` and is now at `center`; `diffPos` is the
  // step from there to the shaken square.
  static void ShakeRocketClose(SquarePos basePosition, SquarePos center, SquarePos diffPos);
  static void TriggerGravityRocketRocketCombo(SquarePos comboPosition);
  static void TriggerGravityBombRocketCombo(SquarePos centerPosition);
};
