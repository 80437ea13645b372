/*
 * Uses the quest's last settled state to decide whether it opens unasked, and opens it along the
 * same path as the play button.
 */
#include "game/liveops/lava/FrozenQuestAnimationPlayer.h"

#include "engine/objects/Description.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"

REGISTER(FrozenQuestAnimationPlayer);

bool FrozenQuestAnimationPlayer::CheckForAnimationPlay() {
  if (!FrozenQuestEventTimer::instance || FrozenQuestEventTimer::NeedsSignIn() || TimeCheck::IsTimeMismatchFound())
    return false;
  using enum FrozenQuestEventState;
  switch (FrozenQuestEvent::Instance->frozenQuestEventState) {
    case READY_TO_START_EVENT: return offeredCycle != FrozenQuestEvent::Record().frozenQuestStartTime;
    // Passing false only reads the flag. Passing true would clear it, and the climb would count as
    // already shown.
    case EVENT_ONGOING: return FrozenQuestEvent::CanPlayLevelProgressAnimation(false);
    case EVENT_RESULT_DECLARED: return true;
    default: return false;
  }
}

void FrozenQuestAnimationPlayer::OnPlayAnimation() {
  // This is kept in memory only, so the same cycle can be offered again after the game restarts.
  offeredCycle = FrozenQuestEvent::Record().frozenQuestStartTime;
  FrozenQuestController::Instance->OnButtonClick_Play();
}
