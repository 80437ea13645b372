#pragma once

#include <cstdint>

#include "engine/time/Routine.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// A box with a ring. The first hit opens the box (DiamondRing2 becomes DiamondRing1), the next one takes the ring. If
// the player makes a move in between that does not hit the open box, it closes again.
class CandyDiamondRingObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<CandyDiamondRingObstacleController>& type);

  using PerMoveObstacleController::Animate;
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  void RegisterMove() override;
  // Does nothing if the box is already closed or the ring has been taken.
  void CloseDiamondRing();
  void OnClickAnimationPlay() { AnimateClick(); }
  void PrintCurrentObstacleType() const;

  void OnEnabled() override;
  void OnUseEnded() override;

  TemplatePtr DiamondRingParticleTemplate;

 private:
  // These two close the box. The first waits until the board is idle. The second waits only a moment, because the
  // player has made another move before that.
  Routine StartCooldownTimer();
  Routine StartMoveTimer();
  void StartWaiting();

  Running timerRoutine;
  // True if the next move closes the box.
  bool waiting = true;
  int64_t waitingStartFrame = -1;
};

class CandyDiamondRingObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<CandyDiamondRingObstacleView>& type) { type.Base<AnimatedObstacleView>(); }
};
