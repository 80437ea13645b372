#pragma once

#include <optional>
#include <string>

#include "game/ports/Port.h"

// The level number and the results of played levels.
class LevelProgressPort : public Port<LevelProgressPort> {
 public:
  virtual int GetLevel() { return 1; }

  // The name of the verdict on all stored results; empty for none.
  virtual std::string GetPlayPerformanceConclusion() { return {}; }
  virtual void IncreaseAndCommitLevel() {}
  // The tries at the player's level.
  virtual void CountTry() {}
  virtual int GetTryCount() const { return 0; }

  // For winning the running level, and the worth of each coin that its board gives.
  virtual int GetLevelCoins() const { return 0; }
  virtual int GetCoinFactor() const { return 1; }

  virtual bool IsLevelProgressReady() const { return true; }
  // For developers.
  virtual void JumpToLevel(int /*level*/) {}
  // Whether the next board is made easier or harder, and by how much.
  virtual bool IsEasyModeAvailable() { return false; }
  virtual bool IsHardModeAvailable() { return false; }
  virtual int GetHardnessFactor() { return 0; }
  // Whether the server's table of moves is in use and loaded, and what it says of a level.
  virtual bool HasServerMoves() const { return false; }
  virtual std::optional<int> GetLevelMoveData(int /*level*/) const { return std::nullopt; }
};
