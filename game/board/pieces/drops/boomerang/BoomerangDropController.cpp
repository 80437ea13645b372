/*
 * Throws a boomerang when its piece is destroyed, then runs gravity for the squares where it
 * started and where it was sent. The flag isThrown lets one throw through per use of the object,
 * and OnUseEnded clears it for the next.
 */
#include "game/board/pieces/drops/boomerang/BoomerangDropController.h"

#include <utility>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/powerups/MyPowerBoostHandler.h"

REGISTER(BoomerangDropController);
REGISTER(BoomerangDropView);

void BoomerangDropController::Describe(Description<BoomerangDropController>& type) {
  type.Base<DropCandyItemController>()
      .Field("isHitByBoomerang", &BoomerangDropController::isHitByBoomerang)
      .Call("ConsumeBoomerang", &BoomerangDropController::ConsumeBoomerang);
}

void BoomerangDropController::ConsumeBoomerang() {
  MyPowerBoostHandler* const powerUps = MyPowerBoostHandler::Instance;
  // The order matters: without a handler the flag is not touched, so a later call can still throw.
  // With one, the flag is set before the throw begins, so a repeated call returns here.
  if (!powerUps || std::exchange(isThrown, true)) return;
  const SquarePos start = MyBoardManager::Instance->RealPositionToSquarePosition(Object().Position().XY());
  // The throw must come before the gravity call, since it returns the target square needed there.
  const SquarePos target =
      powerUps->PropellerConsumer.ConsumeSingleBoomerang(view->dropType(), start, isHitByBoomerang);
  BoardChores::RunGravity({start, target});
}

void BoomerangDropController::OnUseEnded() {
  DropCandyItemController::OnUseEnded();
  isThrown = false;
}

void BoomerangDropView::ResetAnimationOffset() { animator->Set("Random", 0); }
