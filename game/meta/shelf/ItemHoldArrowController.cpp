/*
 * Plays the filling of the arrow and tells the caller when it is full.
 */
#include "game/meta/shelf/ItemHoldArrowController.h"

#include "engine/motion/Tween.h"

REGISTER(ItemHoldArrowController);

Promise<> ItemHoldArrowController::StartAnimation() {
  constexpr float kPartSeconds = 0.15f;
  constexpr float kLingerSeconds = 0.2f;
  const auto full = Promise<>::OwnedBy(this);
  // The promise is resolved before the pause, so the caller can go on while the arrow lingers for
  // 0.2 seconds.
  Fill(kPartSeconds).Call([full] { full.Resolve(); }).Interval(kLingerSeconds).OnComplete([this] { EndAnimation(); });
  return full;
}
