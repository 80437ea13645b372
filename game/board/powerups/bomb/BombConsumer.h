#pragma once

#include <span>
#include <vector>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/powerups/I_PowerBoostConsumersType.h"

// The three blasts. Each clears ring after ring at the pace of its clip, shakes the next ring and lets the pieces fall.
class BombConsumer final : public I_PowerBoostConsumersType {
 public:
  // Two rings.
  static void ConsumeBomb(SquarePos position);
  // The tool's blast: three rings, and the square's own piece.
  static void ConsumeTNT(SquarePos position);
  static void ConsumeBomb_NoEffect(SquarePos position) { ConsumeTNT(position); }
  // Four rings around `comboPosition`.
  static void ConsumeBombBomb(SquarePos primaryPosition, SquarePos secondaryPosition, SquarePos comboPosition);

  // The real squares that a blast clears, ring by ring and without its centre.
  static std::vector<SquarePos> GetBombTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetTNTTriggerPositions(SquarePos position);
  static std::vector<SquarePos> GetBombBombTriggerPositions(SquarePos position);
  // At most 8, 12, 16, 20 and 24.
  static std::vector<SquarePos> GetFirstRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetSecondRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetThirdRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetFourthRingForBomb(SquarePos position);
  static std::vector<SquarePos> GetFifthRingForBomb(SquarePos position);

  // A locked square stays still.
  static void ShakeByBomb(int stage, SquarePos bombPosition, SquarePos position);
  static void CheckBackCarpet(bool carryBackCarpet, SquarePos sourcePosition, std::span<const SquarePos> positions);
};
