#pragma once

#include <optional>
#include <string>

#include "game/ports/Port.h"

// The player's level, and the results of the last levels.
class LevelProgressPort : public Port<LevelProgressPort> {
 public:
  virtual int GetLevel() { return 1; }

  // Tells how the player's last levels went, as the name of a Match3LevelResultType. For example, it is "LosesInRow"
  // after three losses. Empty if no level has been played.
  virtual std::string GetPlayPerformanceConclusion() { return {}; }
  virtual void IncreaseAndCommitLevel() {}
  // These two count how often the player has started a level since the last win.
  virtual void CountTry() {}
  virtual int GetTryCount() const { return 0; }

  // The first returns the coins for winning the running level. The second returns the value of each coin that is
  // collected on its board.
  virtual int GetLevelCoins() const { return 0; }
  virtual int GetCoinFactor() const { return 1; }

  virtual bool IsLevelProgressReady() const { return true; }
  // Sets the player's level. For developers.
  virtual void JumpToLevel(int /*level*/) {}
  // These three adapt a level to the player. They tell whether its board should be easier or harder, and how much
  // harder.
  virtual bool IsEasyModeAvailable() { return false; }
  virtual bool IsHardModeAvailable() { return false; }
  virtual int GetHardnessFactor() { return 0; }
  // The remote configuration can have a table of moves, which replace those in the level files. The first tells whether
  // there is one, the second returns its entry for a level.
  virtual bool HasServerMoves() const { return false; }
  virtual std::optional<int> GetLevelMoveData(int /*level*/) const { return std::nullopt; }
};
