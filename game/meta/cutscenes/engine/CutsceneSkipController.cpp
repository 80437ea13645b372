#include "game/meta/cutscenes/engine/CutsceneSkipController.h"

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
}

// The next scene must not inherit the speed.
void CutsceneSkipController::OnDestroyed() {
  if (isSkipRunning) Clock::SetScale(1);
}
