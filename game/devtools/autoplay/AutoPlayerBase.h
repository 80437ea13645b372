#pragma once

#include <span>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/board/core/input/CandySwapInfo.h"
#include "game/devtools/autoplay/IAutoPlayAI_Player.h"

// What the four kinds of automatic player share. A kind is a pace (Play) and a way to choose (PerformMove); its
// priorities are the relative weights of a draw.
class AutoPlayerBase : public Component, public IAutoPlayAI_Player {
 public:
  // Raised before every move, for whoever watches that play goes on.
  static inline Event<> OnAboutToMove;

  static void Describe(Description<AutoPlayerBase>& type);

  void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<> onAboutToLose) override;
  void TerminateAutoPlayAIModule() override { playRoutine.Stop(); }
  bool IsRunning() const override { return playRoutine.IsRunning(); }
  virtual void PerformMove() = 0;

  static int GetPowerupScoreValue(DropItemType type);
  static int GetPowerupScoreValue(SquarePos position);
  static int GetComboScoreValue(const ComboHint& hint);

  float LastBestMovePriority = 1000;
  // After so many steps without progress the player shuffles.
  int MaxShufflePoint = 40;

 protected:
  virtual Routine Play() = 0;
  Routine FinishAfter(float seconds);

  static bool HasEnded();
  // With one move left, if somebody has asked to be told: tells him.
  bool StopsBeforeLastMove() const;
  static void FollowTutorial();
  bool TryLastMoves(bool ignoreLevel) const;
  // The swaps that make a power-up: the stronger one first, then the better square.
  static std::vector<CandySwapInfo> MergesOf(std::span<const FittedHintTemplate> hints);
  // False when it is too early for one.
  bool TryForcedShuffle();

  int ShuffleCounter = 0;

 private:
  Callback<> onComplete;
  Callback<> onAboutToFail;
  Running playRoutine;
  double LastTime = 0;
};
