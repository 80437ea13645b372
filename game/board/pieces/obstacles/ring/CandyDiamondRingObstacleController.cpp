/*
 * Opens and closes a ring box around the player's moves. Animate notes the frame in which a closed
 * box is hit, and RegisterMove uses the waiting flag and that frame to tell the opening move from
 * a later one. A later move starts a timer that ends in CloseDiamondRing, which checks the type
 * again because a hit may have taken the ring by then.
 */
#include "game/board/pieces/obstacles/ring/CandyDiamondRingObstacleController.h"

#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/core/services/DebugClass.h"

REGISTER(CandyDiamondRingObstacleController);
REGISTER(CandyDiamondRingObstacleView);

namespace {

constexpr ObstacleItemType kOpen = ObstacleItemType::DiamondRing1;
constexpr ObstacleItemType kClosed = ObstacleItemType::DiamondRing2;
constexpr float kGreetingDelay = 0.1f;
constexpr float kHurriedClosingDelay = 0.25f;

// Returns a random delay in seconds, so that the boxes do not all close in the same frame.
float Stagger() { return Random::Range(0.0f, 0.1f); }

}  // namespace

void CandyDiamondRingObstacleController::Describe(Description<CandyDiamondRingObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>().Field("DiamondRingParticleTemplate",
                                                      &CandyDiamondRingObstacleController::DiamondRingParticleTemplate);
}

void CandyDiamondRingObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  waiting = false;
  // ItemType() is still the layer that was hit, so kClosed means that the box is opening now.
  if (ItemType() == kClosed) StartWaiting();
  PlayParticle(DiamondRingParticleTemplate, StateName());
  PerMoveObstacleController::Animate(nearEnd, startFall, onComplete);
}

void CandyDiamondRingObstacleController::RegisterMove() {
  if (ItemType() != kOpen) {
    waiting = false;
    return;
  }
  if (!waiting) return StartWaiting();
  // The move that opened the box can be registered in the frame of the hit and must not close it
  // again.
  if (waitingStartFrame == Clock::Frame()) return;
  // Must be read before StopAll ends the timer. A cooldown that still runs belongs to an earlier
  // move, so the box now closes after 0.25 to 0.35 seconds without waiting for an idle board.
  const bool isOverdue = timerRoutine.IsRunning();
  StopAll();
  if (isOverdue) {
    Run(StartMoveTimer());
  } else {
    timerRoutine = Run(StartCooldownTimer());
  }
}

void CandyDiamondRingObstacleController::CloseDiamondRing() {
  waiting = false;
  if (ItemType() != kOpen || !IsOnItsSquare()) return;
  PlayOwnState("OpenToClosed");
  SwitchTo(kClosed);
}

void CandyDiamondRingObstacleController::PrintCurrentObstacleType() const {
  DebugClass::DebugNormalMessage(StateName());
}

void CandyDiamondRingObstacleController::OnEnabled() {
  Tween::After(this, kGreetingDelay, &CandyDiamondRingObstacleController::OnClickAnimationPlay);
}

void CandyDiamondRingObstacleController::OnUseEnded() {
  PerMoveObstacleController::OnUseEnded();
  // Restores the initial value, so that a reused box that is placed open closes on the first move.
  waiting = true;
}

Routine CandyDiamondRingObstacleController::StartCooldownTimer() {
  co_await BoardChores::PollUntilIdle();
  co_await Seconds(Stagger());
  CloseDiamondRing();
}

Routine CandyDiamondRingObstacleController::StartMoveTimer() {
  co_await Seconds(kHurriedClosingDelay + Stagger());
  CloseDiamondRing();
}

void CandyDiamondRingObstacleController::StartWaiting() {
  waiting = true;
  waitingStartFrame = Clock::Frame();
}
