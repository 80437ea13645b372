/*
 * Shows a clock when the timer event is raised, fills it over the given seconds and hides it when
 * the fill completes. The clock object's own active flag doubles as the busy state. OnEnabled also
 * sets `Instance`, through which other code can reach the running clock.
 */
#include "game/meta/makeover/interactions/MakeOverUiTimerAnimationController.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/TaskEffects.h"

REGISTER(MakeOverUiTimerAnimationController);

void MakeOverUiTimerAnimationController::Describe(Description<MakeOverUiTimerAnimationController>& type) {
  type.Field("Timer", &MakeOverUiTimerAnimationController::Timer)
      .Field("TimerFill", &MakeOverUiTimerAnimationController::TimerFill)
      .Field("TimerFillSound", &MakeOverUiTimerAnimationController::TimerFillSound)
      .Call("HideTimer", &MakeOverUiTimerAnimationController::HideTimer);
}

void MakeOverUiTimerAnimationController::OnEnabled() {
  Instance = this;
  // ShowTimer ignores requests while the clock is active, so a clock left switched on would block
  // the first one.
  HideTimer();
  GameDelegates::onShowSpineAnimationTimer.AddWhileEnabled(this, &MakeOverUiTimerAnimationController::ShowTimer);
}

void MakeOverUiTimerAnimationController::ShowTimer(float duration) {
  // A request during a running fill is dropped, so that fill keeps its duration.
  if (Timer->IsActive()) return;
  TimerFill->SetFill(0);
  Timer->SetActive(true);
  TimerTweener = Tween::Fill(TimerFill, 1, duration).OnComplete(this, &MakeOverUiTimerAnimationController::HideTimer);
  if (!TimerFillSound) return;
  const float tick = TimerFillSound->length;
  TaskEffects::Repeat(*this, TimerFillSound, duration / tick - tick);
}

void MakeOverUiTimerAnimationController::CompleteTimerTweener() {
  if (Timer->IsActiveInTree()) TimerTweener.Complete();
}

void MakeOverUiTimerAnimationController::HideTimer() { Timer->SetActive(false); }
