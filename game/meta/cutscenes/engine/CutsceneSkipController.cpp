#include "game/meta/cutscenes/engine/CutsceneSkipController.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/services/DebugClass.h"

REGISTER(CutsceneSkipController);

void CutsceneSkipController::Describe(Description<CutsceneSkipController>& type) {
  type.Field("SkipEffectObject", &CutsceneSkipController::SkipEffectObject);
}

bool CutsceneSkipController::Interrupt() {
  const bool wasRunning = IsSkipping();
  if (Instance) Instance->StopSkipCutscene();
  return wasRunning;
}

void CutsceneSkipController::ResumeIf(bool wasRunning) {
  if (wasRunning && Instance) Instance->StartSkipCutscene();
}

Lock CutsceneSkipController::LetTouchHurry(Owner owner) {
  if (!Instance) return {};
  Instance->showBegan = Clock::Unscaled();
  return Instance->shows.Take("show", owner);
}

void CutsceneSkipController::OnUpdate() {
  constexpr float kHurryTimeScale = 6;
  // Ignore taps in the first moments. The tap that has started the show is often a double tap.
  constexpr float kIgnoreTapsSeconds = 0.3f;
  if (isHurried || isSkipRunning || shows.IsFree() || !Input::TouchBegan()) return;
  if (Clock::Unscaled() < showBegan + kIgnoreTapsSeconds) return;
  isHurried = true;
  Clock::SetScale(kHurryTimeScale);
}

void CutsceneSkipController::EndHurry() {
  if (std::exchange(isHurried, false) && !isSkipRunning) Clock::SetScale(1);
}

void CutsceneSkipController::StartSkipCutscene() {
  constexpr float kSkipTimeScale = 3;
  DebugClass::DebugErrorMessage("CutsceneSkipController.StartSkipCutscene ");
  isSkipRunning = true;
  SkipEffectObject->SetActive(true);
  Clock::SetScale(kSkipTimeScale);
}

void CutsceneSkipController::StopSkipCutscene() {
  isSkipRunning = false;
  SkipEffectObject->SetActive(false);
  Clock::SetScale(1);
}

void CutsceneSkipController::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  shows.OnFreed.Add(this, &CutsceneSkipController::EndHurry);
}

// Resets the speed of the game. Otherwise the next scene would run too fast.
void CutsceneSkipController::OnDestroyed() {
  if (isSkipRunning || isHurried) Clock::SetScale(1);
}
