/*
 * Passes pauses and quits on to ClosedByPhone, but holds back a pause once play is over.
 */
#include "game/level/leave/LevelInBackground.h"

#include "engine/objects/Description.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/shell/helpers/ClosedByPhone.h"
#include "game/shell/helpers/UnusedPayment.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(LevelInBackground);

namespace {

bool HasMovesToCome() {
  const auto* const offer = PopupManager::Instance->GetActivePopup<OutOfMovePopUp>();
  // Either a noted payment or moves earned from ads in the open offer keeps the level alive.
  return UnusedPayment::IsNoted() || (offer && offer->MovesOfAds() > 0);
}

}  // namespace

void LevelInBackground::Describe(Description<LevelInBackground>& /*type*/) {}

void LevelInBackground::OnPause(bool paused) {
  const auto& level = *Match3GameplayStateManager::Instance;
  const bool isOver = level.IsLeft() || level.IsComplete() || (level.HasEnded() && !HasMovesToCome());
  // The return from a pause is passed on even when the level is over.
  if (!paused || !isOver) ClosedByPhone::OnPause(paused);
}

void LevelInBackground::OnQuit() { ClosedByPhone::OnQuit(); }
