#include "game/liveops/lava/FrozenQuestAnimationPlayer.h"

#include "engine/objects/Description.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestEventTimer.h"
#include "game/liveops/panel/EventOutcomes.h"
#include "game/shell/turns/Greeting.h"

REGISTER(FrozenQuestAnimationPlayer);

namespace {

using enum FrozenQuestEventState;

bool IsToTell(FrozenQuestEventState state) {
  return FrozenQuestEventTimer::instance && FrozenQuestEvent::Instance->frozenQuestEventState == state &&
         FrozenQuestAnimationPlayer::CheckForAnimationPlay() && !FrozenQuestEventTimer::NeedsSignIn() &&
         !TimeCheck::IsTimeMismatchFound();
}

const Greetings::Row kResult({.window = "LavaQuestResult",
                              .rank = Greeting::Rank::Outcome,
                              .isDue = [] { return IsToTell(EVENT_RESULT_DECLARED); },
                              .show = &FrozenQuestAnimationPlayer::OnPlayAnimation});
const Greetings::Row kStep({.window = "LavaQuestStep",
                            .rank = Greeting::Rank::News,
                            .isDue = [] { return IsToTell(EVENT_ONGOING); },
                            .show = &FrozenQuestAnimationPlayer::OnPlayAnimation});
const Greetings::Row kInvitation({.window = "LavaQuestInvitation",
                                  .rank = Greeting::Rank::Invitation,
                                  .isDue = [] { return IsToTell(READY_TO_START_EVENT); },
                                  .show = &FrozenQuestAnimationPlayer::OnPlayAnimation});

}  // namespace

// A run's time may end under his eyes.
void FrozenQuestAnimationPlayer::OnCreated() {
  FrozenQuestEvent::onFrozenQuestTimerFinished.Add(this, [] {
    EventOutcomes::Instance->TellHere([] { return IsToTell(EVENT_RESULT_DECLARED); }, &OnPlayAnimation);
  });
}

bool FrozenQuestAnimationPlayer::CheckForAnimationPlay() {
  switch (FrozenQuestEvent::Instance->frozenQuestEventState) {
    case READY_TO_START_EVENT: return offeredCycle != FrozenQuestEvent::Record().frozenQuestStartTime;
    case EVENT_ONGOING: return FrozenQuestEvent::CanPlayLevelProgressAnimation(false);
    case EVENT_RESULT_DECLARED: return true;
    default: return false;
  }
}

void FrozenQuestAnimationPlayer::OnPlayAnimation() {
  offeredCycle = FrozenQuestEvent::Record().frozenQuestStartTime;
  FrozenQuestController::Instance->OnButtonClick_Play();
}
