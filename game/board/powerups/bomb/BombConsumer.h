#pragma once

#include <span>
#include <vector>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// The three blasts: of a bomb, of the bomb tool, and of two bombs together. Each one clears a ring of squares after
// another, as its clip says. Then it shakes the next ring and lets the pieces fall.
class BombConsumer final : public I_PowerBoostConsumersType {
 public:
  // Clears two rings.
  static void ConsumeBomb(SquarePos position);
  // The blast of the bomb tool. Clears three rings, and the piece on the square itself.
  static void ConsumeTNT(SquarePos position);
  static void ConsumeBomb_NoEffect(SquarePos position) { ConsumeTNT(position); }
  // Clears four rings around `comboPosition`.
  static void ConsumeBombBomb(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);

  // These three return the playable squares that each blast clears, ring by ring and without the centre.
  static std::vector<SquarePos> GetBombTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetTNTTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetBombBombTriggerPositions(SquarePos position);
  // These five return the playable squares of one ring. The rings have up to 8, 12, 16, 20 and 24 squares.
  static std::vector<SquarePos> GetFirstRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetSecondRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetThirdRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetFourthRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetFifthRingForBomb(SquarePos position);

  // Shakes what lies on `position`. Does nothing if that square is locked.
  static void ShakeByBomb(int stage, SquarePos bombPosition, SquarePos position);
  static void CheckBackCarpet(bool carryBackCarpet, SquarePos sourcePosition, std::span<const SquarePos> positions);
};
