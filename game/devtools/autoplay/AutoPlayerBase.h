#pragma once

#include <span>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/time/Routine.h"
#include "game/board/core/input/CandySwapInfo.h"
#include "game/devtools/autoplay/IAutoPlayAI_Player.h"

// The base of all automatic players. A derived class has its own pace (Play) and its own way to choose a move
// (PerformMove). Most of them choose a kind of move at random. Their priorities, such as `comboPriority`, are the
// weights of these kinds: 50 is chosen twice as often as 25.
class AutoPlayerBase : public Component, public IAutoPlayAI_Player {
 public:
  // Raised before every move. OnlyLevelAutoPlay uses it to notice when a player is stuck.
  static inline Event<> OnAboutToMove;

  static void Describe(Description<AutoPlayerBase>& type);

  void StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<> onAboutToLose) override;
  void TerminateAutoPlayAIModule() override { playRoutine.Stop(); }
  bool IsRunning() const override { return playRoutine.IsRunning(); }
  virtual void PerformMove() = 0;

  static int GetPowerupScoreValue(DropItemType type);
  static int GetPowerupScoreValue(SquarePos position);
  static int GetComboScoreValue(const ComboHint& hint);

  // Applies to each of the last 5 moves. This is the chance, in percent, that the player then fires the power-up that
  // is nearest to something that a goal needs. From 100 on, it always does.
  float LastBestMovePriority = 1000;
  // After this many attempts without a move, the player shuffles the board.
  int MaxShufflePoint = 40;

 protected:
  virtual Routine Play() = 0;
  Routine FinishAfter(float seconds);

  static bool HasEnded();
  // Returns true if one move is left and the caller of StartAutoPlayAIAgentModule has given `onAboutToLose`. Calls that
  // callback first. The player must then stop.
  bool WarnBeforeLastMove() const;
  static void FollowTutorial();
  bool TryLastMoves(bool ignoreLevel) const;
  // Returns the swaps that create a power-up. The strongest power-up has the highest score. Between equal scores,
  // `subScore` decides: the value of the square to which the piece moves (Match3AIUtilityTools::GetValue).
  static std::vector<CandySwapInfo> MergesOf(std::span<const FittedHintTemplate> hints);
  // Shuffles the board if there have been more than MaxShufflePoint attempts without a move. Waits at least 10 seconds
  // between two shuffles. Returns whether the board was shuffled.
  bool TryForcedShuffle();

  int ShuffleCounter = 0;

 private:
  Callback<> onComplete;
  Callback<> onAboutToFail;
  Running playRoutine;
  double LastTime = 0;
};
