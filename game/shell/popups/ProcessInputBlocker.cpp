/*
 * Fades the loading overlay in and out, and separately holds a lock on widget input; closing one
 * doesn't end the other. Open activates the overlay and starts a safety timer, which ends in
 * CloseProcessLoader like the other ways to close. The object is deactivated only after the
 * fade-out, and `closing` marks the time from that call until the next Open.
 */
#include "game/shell/popups/ProcessInputBlocker.h"

#include "engine/input/Input.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "engine/ui/Group.h"
#include "game/core/services/DebugClass.h"
#include "game/shell/popups/SceneInstance.h"

REGISTER(ProcessInputBlocker);

namespace {

constexpr float kFadeSeconds = 0.2f;
constexpr float kSafetySeconds = 12;

Routine CloseAfter(ProcessInputBlocker& blocker, float seconds) {
  co_await UnscaledSeconds(seconds);
  blocker.CloseProcessLoader();
}

}  // namespace

void ProcessInputBlocker::Describe(Description<ProcessInputBlocker>& type) {
  type.Field("LoaderObject", &ProcessInputBlocker::LoaderObject)
      .Field("MyCanvasGroup", &ProcessInputBlocker::MyCanvasGroup);
}

void ProcessInputBlocker::OnCreated() {
  Instance = this;
  ClaimWhenFree(Instance, this);
}

void ProcessInputBlocker::OpenProcessLoader(int BlackValue) { Open("OpenProcessLoader ", BlackValue); }

void ProcessInputBlocker::OpenProcessLoaderSometime(int BlackValue, float stayTime) {
  if (Open("OpenProcessLoaderSometime ", BlackValue)) Run(CloseAfter(*this, stayTime));
}

bool ProcessInputBlocker::Open(std::string_view operation, int alpha) {
  // Built before the check, so that the error shows which of the two objects is missing: its side
  // of the dashes is empty.
  const std::string names =
      Concat(LoaderObject ? NameOf(LoaderObject.Get()) : "", "----", MyCanvasGroup ? NameOf(MyCanvasGroup.Get()) : "");
  if (!LoaderObject || !MyCanvasGroup) {
    Log::Error(operation, names);
    return false;
  }
  DebugClass::DebugNormalMessage(operation, names);
  // `closing` stays true after a fade-out. Without this reset CloseProcessLoader would return
  // early and the reopened overlay would stay.
  closing = false;
  LoaderObject->SetActive(true);
  FadeTo(float(alpha));
  safetyClose.Kill();
  safetyClose = Tween::After(this, kSafetySeconds, &ProcessInputBlocker::CloseProcessLoader);
  return true;
}

void ProcessInputBlocker::CloseProcessLoader() {
  // The exchange comes last, so `closing` is set only if a fade-out really starts. A second call
  // during the fade-out stops here.
  if (!IsProcessLoadingOpen() || !MyCanvasGroup || std::exchange(closing, true)) return;
  safetyClose.Kill();
  FadeTo(0).OnComplete(this, [this] { LoaderObject->SetActive(false); });
}

bool ProcessInputBlocker::IsProcessLoadingOpen() const { return LoaderObject && LoaderObject->IsActive(); }

Tween ProcessInputBlocker::FadeTo(float alpha) {
  // Ends the fade that is still running, so that two fades don't set the same alpha.
  Tween::KillAll(MyCanvasGroup);
  return Tween::Fade(MyCanvasGroup, alpha, kFadeSeconds).SetUnscaled();
}

// An overlay that is open when the game pauses is closed and marked, and opens again on return
// with alpha 1, whatever alpha it had before. One that was already fading out isn't marked and
// stays closed.
void ProcessInputBlocker::OnPause(bool paused) {
  if (!paused) {
    if (std::exchange(isForceStop, false)) OpenProcessLoader(1);
    return;
  }
  StopAll();
  if (!IsProcessLoadingOpen() || closing) return;
  CloseProcessLoader();
  isForceStop = true;
}

void ProcessInputBlocker::BlockUiInteraction(bool value, float SecondsToTurnOn) {
  // Otherwise the timer of an earlier call could end the new block: after a call with 5 seconds
  // and then one without a limit, input would return when the 5 seconds are over.
  BlockTween.Kill();
  inputBlock = value ? Input::Block(this) : Lock();
  if (value && SecondsToTurnOn != 0) BlockTween = TurnBackOnIfNotActivatedWithinGivenSecond(SecondsToTurnOn);
}

Tween ProcessInputBlocker::TurnBackOnIfNotActivatedWithinGivenSecond(float seconds) {
  return Tween::After(this, seconds, [this] { inputBlock.Release(); });
}
