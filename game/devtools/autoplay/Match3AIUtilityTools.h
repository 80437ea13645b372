#pragma once

#include <set>
#include <span>
#include <unordered_map>
#include <vector>

#include "game/board/core/input/CandySwapInfo.h"
#include "game/board/core/kinds/TriggeredSourceType.h"

// Calculates how good moves are for the automatic players, and makes the moves. It makes them through
// Match3UserControls, like a player's finger.
class Match3AIUtilityTools {
 public:
  static constexpr float PropellerMultiplier = 1.25f;

  // Calculates the value of every playable square. Squares near to what the goals need have high values. GetValue
  // returns the value of a square, or 0 for a hole.
  static void CalculateSquarePositionFeatures();
  static void CalculateSquarePositionFeature(SquarePos position);
  static int GetBaseValue(TriggeredSourceType triggerSource, SquarePos position);
  static void AddSquarePositionFeature(SquarePos position, float value) { featureSquarePositionMap[position] += value; }
  static float GetValue(SquarePos position);

  // Returns the move with its score: the sum of the values of all squares that the move affects.
  // ComboHintToMoveTupleItem does the same for a combo.
  static CandySwapInfo SwapHintToMoveTuple(const FittedHintTemplate& hint);
  static std::set<SquarePos> GetSwapEffectedSquares(const FittedHintTemplate& hint);
  static CandySwapInfo ComboHintToMoveTupleItem(const ComboHint& hint);
  static std::vector<SquarePos> GetComboEffectedSquares(SquarePos primary, SquarePos secondary);
  // Returns the moves with the power-up on this square: firing it where it is, and swapping it with each neighbour for
  // which this is possible.
  static std::vector<CandySwapInfo> PowerUpHintToMoveTupleItem(SquarePos position);
  static std::vector<SquarePos> GetPowerUpEffectedSquares(DropItemType type, SquarePos position);
  // Returns the swaps that create no power-up. The score is the value of the square to which the piece moves.
  static std::vector<CandySwapInfo> PlainMatchesOf(std::span<const FittedHintTemplate> hints);

  // Makes one of the moves with the highest score. If the board refuses it, tries others at random. Returns whether a
  // move was made.
  static bool PerformBestMove(std::vector<CandySwapInfo> moves);
  static bool PerformMove(const CandySwapInfo& move);
  // Returns whether the board has accepted the swap. This includes combos of two power-ups.
  static bool Swap(SquarePos from, SquarePos to);

  static bool IsLastMovesAI();
  // In the last 5 moves, or always with `IgnoreLevel`, fires the power-up that is nearest to something that a goal
  // needs. Returns whether it has made a move.
  static bool IsPerformLastMovesAutoPlayAction(std::span<const SquarePos> PowerUp_pos, bool IgnoreLevel);

 private:
  static inline std::unordered_map<SquarePos, float> featureSquarePositionMap;
};
