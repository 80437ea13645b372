#pragma once

#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "game/board/core/input/CandySwapInfo.h"
#include "game/board/core/kinds/TriggeredSourceType.h"

// How the automatic players weigh moves, and how they make them: through the same doors as a finger.
class Match3AIUtilityTools {
 public:
  static constexpr float PropellerMultiplier = 1.25f;

  // The value of a square is the worth of all squares, the nearer ones counting more. Holes have none.
  static void CalculateSquarePositionFeatures();
  static void CalculateSquarePositionFeature(SquarePos position);
  static int GetBaseValue(TriggeredSourceType triggerSource, SquarePos position);
  static void AddSquarePositionFeature(SquarePos position, float value) { featureSquarePositionMap[position] += value; }
  static float GetValue(SquarePos position);

  // A move scores the values of the squares that it reaches.
  static CandySwapInfo SwapHintToMoveTuple(const FittedHintTemplate& hint);
  static std::set<SquarePos> GetSwapEffectedSquares(const FittedHintTemplate& hint);
  static CandySwapInfo ComboHintToMoveTupleItem(const ComboHint& hint);
  static std::vector<SquarePos> GetComboEffectedSquares(SquarePos primary, SquarePos secondary);
  // Firing it in place, then swapping it to each side that is open.
  static std::vector<CandySwapInfo> PowerUpHintToMoveTupleItem(SquarePos position);
  static std::vector<SquarePos> GetPowerUpEffectedSquares(DropItemType type, SquarePos position);
  // The swaps that make no power-up, each scored by the square that it moves to.
  static std::vector<CandySwapInfo> PlainMatchesOf(std::span<const FittedHintTemplate> hints);

  // One of the best; when the board refuses it, any other. Whether a move was made.
  static bool PerformBestMove(std::vector<CandySwapInfo> moves);
  static bool PerformMove(const CandySwapInfo& move);
  // Whether the board took it, as a swap or as a pair of power-ups.
  static bool Swap(SquarePos from, SquarePos to);

  static bool IsLastMovesAI();
  // Fires the power-up that lies nearest to something that a goal needs. Whether it acted.
  static bool IsPerformLastMovesAutoPlayAction(std::span<const SquarePos> PowerUp_pos, bool IgnoreLevel);

 private:
  static inline std::unordered_map<SquarePos, float> featureSquarePositionMap;
};
