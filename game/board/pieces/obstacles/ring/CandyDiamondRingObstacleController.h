#pragma once

#include <cstdint>

#include "engine/time/Routine.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// One hit opens the box (DiamondRing2 to DiamondRing1) and the next takes the ring. It shuts again after a move that
// has missed it.
class CandyDiamondRingObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<CandyDiamondRingObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void RegisterMove() override;
  // Nothing for one that is closed or collected.
  void CloseDiamondRing();
  void OnClickAnimationPlay() { AnimateClick(); }
  void PrintCurrentObstacleType() const;

  void OnEnabled() override;
  void OnUseEnded() override;

  TemplatePtr DiamondRingParticleTemplate;

 private:
  // The first waits for an idle board; the second, for a move that comes before then, does not.
  Routine StartCooldownTimer();
  Routine StartMoveTimer();
  void StartWaiting();

  Running timerRoutine;
  // The next move closes it.
  bool waiting = true;
  int64_t waitingStartFrame = -1;
};

class CandyDiamondRingObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<CandyDiamondRingObstacleView>& type) { type.Base<AnimatedObstacleView>(); }
};
