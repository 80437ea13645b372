/*
 * Puts the player's level and the record of results behind one port, so that callers need to know
 * only LevelProgressPort. The constructor offers the object with Provide, and the overrides have
 * the score manager and the result tracker to draw on.
 */
#pragma once

#include "engine/objects/Description.h"
#include "game/ports/LevelProgressPort.h"

class MyMatch3LevelResultTracker;
class MyMockScoreManager;

// Tells lower layers the player's level, the results and the server's numbers of moves; see LevelProgressPort.
class LevelProgressProvider final : public Tracked, public LevelProgressPort {
 public:
  static void Describe(Description<LevelProgressProvider>& type);

  LevelProgressProvider() { Provide(this); }

  int GetLevel() override;
  void IncreaseAndCommitLevel() override;
  void CountTry() override;
  int GetTryCount() const override;
  int GetLevelCoins() const override;
  int GetCoinFactor() const override;
  void JumpToLevel(int level) override;
  bool IsLevelProgressReady() const override;

  std::string GetPlayPerformanceConclusion() override;
  bool IsEasyModeAvailable() override;
  bool IsHardModeAvailable() override;
  int GetHardnessFactor() override;

  bool HasServerMoves() const override;
  std::optional<int> GetLevelMoveData(int level) const override;

 private:
  // Both types are only declared above, so code that includes this header doesn't depend on
  // theirs.
  Ref<MyMockScoreManager> score;
  Ref<MyMatch3LevelResultTracker> results;
};
