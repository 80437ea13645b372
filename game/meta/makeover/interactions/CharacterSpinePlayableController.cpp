/*
 * Runs one hands-on task from start to end and then calls the action given to ShowSpine. ShowSpine
 * poses the guest and, after an optional glide of the view, Arm prepares the parts. Each completed
 * part reports to OnPlayableSuspenseOver; when none is open, StopPlay cleans up, the closing
 * effects run and Answer calls the waiting caller. `showing` is true while the caller waits,
 * `inPlay` only while parts can be completed. A skip completes the open parts one after another
 * along the same path.
 */
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"
#include "game/meta/makeover/interactions/InteractionReport.h"
#include "game/meta/makeover/interactions/PickedChoice.h"
#include "game/meta/makeover/interactions/Rearmable.h"
#include "game/meta/makeover/interactions/props/EyeBallMoveScript.h"

REGISTER(CharacterSpinePlayableController);

namespace {

using PlayableSpine = CharacterSpinePlayableController::PlayableSpine;

constexpr float kGlideSeconds = 1;
constexpr float kSkipButtonDelay = 0.1f;
// Replaces the whole length of the closing effects after a skip, however long they are.
constexpr float kFinishDelayAfterSkip = 0.5f;

void InitEffects(const PlayableSpine::Parts& parts) {
  for (const auto& part : parts) {
    // Effects get no callback, so they add nothing to the progress bar and do not keep the task
    // open.
    if (part) part->AddSpineAction(nullptr);
  }
}

void PlayEffects(const PlayableSpine::Parts& parts) {
  for (const auto& part : parts) {
    if (!part) continue;
    // HideEffects switched the object off after the last play, so wake it before it plays.
    part->Object().SetActive(true);
    part->PlayAfterComplete();
  }
}

void HideEffects(const PlayableSpine::Parts& parts) {
  for (const auto& part : parts) {
    if (part) part->Object().SetActive(false);
  }
}

}  // namespace

void PlayableSpine::Describe(Description<PlayableSpine>& type) {
  type.Field("PlayableSpineId", &PlayableSpine::PlayableSpineId)
      .Field("isEyeBallMovement", &PlayableSpine::isEyeBallMovement)
      .Field("isCustomPosition", &PlayableSpine::isCustomPosition)
      .Field("SpinePlayData", &PlayableSpine::SpinePlayData)
      .Field("isCustomSpine", &PlayableSpine::isCustomSpine)
      .Field("isStopSpineAnim", &PlayableSpine::isStopSpineAnim)
      .Field("animationName", &PlayableSpine::animationName)
      .Field("PlayableSpineObjects", &PlayableSpine::PlayableSpineObjects)
      .Field("Interactable", &PlayableSpine::Interactable)
      .Field("isCompleteObjectsExist", &PlayableSpine::isCompleteObjectsExist)
      .Field("CompleteParticleDuration", &PlayableSpine::CompleteParticleDuration)
      .Field("CompleteObjects", &PlayableSpine::CompleteObjects)
      .Field("isOnFinishObjectsExist", &PlayableSpine::isOnFinishObjectsExist)
      .Field("FinishObjectsDuration", &PlayableSpine::FinishObjectsDuration)
      .Field("FinishObjects", &PlayableSpine::FinishObjects);
}

// Wakes each part before AddSpineAction, which runs its Init. Empty entries in the list are passed
// over.
void PlayableSpine::AssinSpineAction(const Callback<int>& callback) const {
  for (const auto& part : PlayableSpineObjects) {
    if (!part) continue;
    part->Object().SetActive(true);
    part->AddSpineAction(callback);
  }
}

void PlayableSpine::InitFinishedObjects() const { InitEffects(FinishObjects); }

void PlayableSpine::InitCompleteObjects() const { InitEffects(CompleteObjects); }

void PlayableSpine::ShowInteractableTask() const {
  for (const Ref<GameObject>& object : Interactable) {
    if (!object) continue;
    // Puts the props back to their start before they are shown, so a replay does not begin with
    // the state of the last play.
    for (Rearmable* const prop : object->GetBelow<Rearmable>(true)) prop->Rearm();
    object->SetActive(true);
  }
}

// The full length of the progress bar. Parts that count 1, 1 and 3 give 5, and as each adds its
// own count on completion, the bar is full when the last one is done.
int PlayableSpine::GetProgressCount() const {
  int total = 0;
  for (const auto& part : PlayableSpineObjects) total += part ? part->MyProgressCount : 0;
  return total;
}

// Returns the first part in list order that is not complete, or null. Null means that the task is
// done. A skip uses the same search to find its next part, so parts that the player has already
// completed are passed over.
BaseInteractableTaskController* PlayableSpine::FirstOpenPart() const {
  for (const auto& part : PlayableSpineObjects) {
    if (part && !part->isComplete) return part;
  }
  return nullptr;
}

void PlayableSpine::FinishPlayableSpineObjects() const {
  for (const auto& part : PlayableSpineObjects) {
    if (part) part->OnFinish();
  }
}

void PlayableSpine::HideInteractableObjects() const {
  for (const Ref<GameObject>& object : Interactable) {
    if (object) object->SetActive(false);
  }
}

void PlayableSpine::PlayFinishObjects() const { PlayEffects(FinishObjects); }

void PlayableSpine::HideFinishObjects() const { HideEffects(FinishObjects); }

void PlayableSpine::PlayCompleteObjects() const { PlayEffects(CompleteObjects); }

void PlayableSpine::HideCompleteObjects() const { HideEffects(CompleteObjects); }

void CharacterSpinePlayableController::Describe(Description<CharacterSpinePlayableController>& type) {
  type.Field("playableSpines", &CharacterSpinePlayableController::playableSpines)
      .Field("eyeBallMoveScript", &CharacterSpinePlayableController::eyeBallMoveScript);
}

void CharacterSpinePlayableController::OnEnabled() {
  GameDelegates::onInteractabeTaskSkip.AddWhileEnabled(this, &CharacterSpinePlayableController::OnSkipPressed);
}

void CharacterSpinePlayableController::OnDisabled() {
  // Reset the flag if the scene ends during a skip. Otherwise the whole game would stay without sound effects.
  if (inPlay) isSkipRunning = false;
  if (!IsAlive() || !showing) return;
  // The episode closes in the middle of a task. Hide the progress bar and the skip button, which don't belong to the
  // episode. Then tell the caller of ShowSpine, who is still waiting.
  glide.Kill();
  if (inPlay) StopPlay();
  Answer();
}

// The pointer leads into `playableSpines`, and later steps keep it in delayed calls. The list must
// not change while a task is running.
const PlayableSpine* CharacterSpinePlayableController::GetPlayableSpineOf(int MainTaskID) const {
  const auto found = std::ranges::find(playableSpines, MainTaskID, &PlayableSpine::PlayableSpineId);
  return found == playableSpines.end() ? nullptr : &*found;
}

void CharacterSpinePlayableController::ShowSpine(int PlayableSpineId, Callback<> finishAction) {
  CurrentSpineID = PlayableSpineId;
  const PlayableSpine* const record = GetPlayableSpineOf(PlayableSpineId);
  if (!record) {
    Log::Error("There is no hands-on task ", PlayableSpineId, " in ", NameOf(this));
    // Answer at once for an unknown id, or the caller would wait forever.
    return finishAction();
  }
  currentSpine = record;
  FinishAction = std::move(finishAction);
  showing = true;
  // Stays false until Arm has finished, so presses of the skip button during the glide do nothing.
  inPlay = false;
  PoseCharacter();
  // Without a glide the parts are armed within this call, and a task without open parts even
  // reaches its closing effects here.
  if (!record->isCustomPosition) return Arm();

  if (SpinesViewHandler* const view = PickedChoice::View()) {
    view->SetAnimatedCurrentSpineView(record->SpinePlayData, kGlideSeconds);
  }
  // The wait is as long as the movement of the view, so the player gets the parts only when the
  // view has had time to arrive.
  glide = Tween::After(this, kGlideSeconds, &CharacterSpinePlayableController::Arm).SetScaled();
}

void CharacterSpinePlayableController::PoseCharacter() {
  SpineTextureChange* const character = PickedChoice::Character();
  if (!character) return;
  // The task's own animation goes first: with both `isCustomSpine` and `isCustomPosition` set, the
  // guest plays it and is not stopped. With none of the three flags, the guest stays as it is.
  if (currentSpine->isCustomSpine) {
    character->PlayIdleSpineAnimation(currentSpine->animationName, nullptr);
  } else if (currentSpine->isCustomPosition || currentSpine->isStopSpineAnim) {
    character->StopAnimation();
  }
}

void CharacterSpinePlayableController::Arm() {
  showSkipButton = Tween::After(this, kSkipButtonDelay, [] { GameDelegates::Raise_OnInteractabeTaskShow(); });
  if (currentSpine->isEyeBallMovement && eyeBallMoveScript) eyeBallMoveScript->SetEnabled(true);
  currentSpine->AssinSpineAction({this, &CharacterSpinePlayableController::OnPlayableSuspenseOver});
  currentSpine->InitFinishedObjects();
  currentSpine->InitCompleteObjects();
  currentSpine->ShowInteractableTask();
  GameDelegates::Raise_OnAssignSlotSpineAnimationProgressBar(currentSpine->GetProgressCount());
  // Reports that arrive while the parts are being prepared are ignored, because the bar and the
  // props may not be ready. The check below catches the case that no part is open afterwards,
  // which includes a task without parts. Without it, such a task would never end.
  inPlay = true;
  if (!currentSpine->FirstOpenPart()) OnPlayableSuspenseOver(0);
}

void CharacterSpinePlayableController::OnPlayableSuspenseOver(int progress) {
  // Drops late reports, for example from a part that completes itself during the cleanup in
  // StopPlay. They would otherwise end the task twice.
  if (!inPlay) return;
  GameDelegates::Raise_OnIncreaseSpineAnimationProgressBar(float(progress));
  if (currentSpine->FirstOpenPart()) return;

  StopPlay();
  // Read this from the inside out; each call returns the time at which its effects end. With 1
  // second of finish effects and 2 of complete effects, the first play from 0 to 1, the second
  // from 1 to 3, and the caller is answered at 3.
  FinishInteractableTask(PlayCompleteObjectIfExist(PlayFinishedObjectIfExist(0)));
}

void CharacterSpinePlayableController::StopPlay() {
  // Clear this first, so that nothing the cleanup sets off counts as progress or as a skip.
  inPlay = false;
  if (currentSpine->isEyeBallMovement && eyeBallMoveScript) {
    eyeBallMoveScript->SetEnabled(false);
    eyeBallMoveScript->Reset();
  }
  GameDelegates::Raise_OnHideSpineAnimationProgressBar();
  // The skip button counts how often it is shown and hidden. If it is still to be shown, do that before hiding it.
  // Otherwise it would appear later, and stay.
  showSkipButton.Complete();
  GameDelegates::Raise_OnInteractabeTaskHide();
  currentSpine->FinishPlayableSpineObjects();
  currentSpine->HideInteractableObjects();
}

float CharacterSpinePlayableController::PlayFinishedObjectIfExist(float waitTime) {
  // The delayed calls hold on to this record and not to `currentSpine`. After a skip the caller is
  // answered early and may start another task before these effects are hidden.
  const PlayableSpine* const record = currentSpine;
  if (!record->isOnFinishObjectsExist) return waitTime;
  record->PlayFinishObjects();
  Tween::After(this, record->FinishObjectsDuration, [record] { record->HideFinishObjects(); });
  return waitTime + record->FinishObjectsDuration;
}

float CharacterSpinePlayableController::PlayCompleteObjectIfExist(float waitTime) {
  const PlayableSpine* const record = currentSpine;
  if (!record->isCompleteObjectsExist) return waitTime;
  const float end = waitTime + record->CompleteParticleDuration;
  // After a skip, play the final effects at once, not after `waitTime`. By then `isSkipRunning` would be false, so the
  // effects would play their animations, and the cutscene might already have gone on.
  if (isSkipRunning) {
    record->PlayCompleteObjects();
  } else {
    Tween::After(this, waitTime, [record] { record->PlayCompleteObjects(); });
  }
  // The hiding time is the same with and without a skip. With `waitTime` 1 and a duration of 2,
  // skipped effects start at 0 and are still hidden at 3.
  Tween::After(this, end, [record] { record->HideCompleteObjects(); });
  return end;
}

void CharacterSpinePlayableController::FinishInteractableTask(float waitTime) {
  // The flag is still true here after a skip, because ContinueSkip clears it only after the last
  // part has reported.
  Tween::After(this, isSkipRunning ? kFinishDelayAfterSkip : waitTime, &CharacterSpinePlayableController::Answer);
}

void CharacterSpinePlayableController::Answer() {
  showing = false;
  // Empty FinishAction before the call. The caller may start the next task from inside it, and
  // ShowSpine then stores a new action that must not be wiped out. `showing` is cleared first for
  // the same reason.
  std::exchange(FinishAction, nullptr)();
}

void CharacterSpinePlayableController::OnSkipPressed() {
  // A second press during a skip would skip the same part twice. Outside of play there is nothing
  // to skip.
  if (isSkipRunning || !inPlay) return;
  SpineTextureChange* const character = PickedChoice::Character();
  if (character && currentSpine->isCustomSpine) character->StopSpecialAnimation();
  SkipInteractableTask();
}

void CharacterSpinePlayableController::SkipInteractableTask() {
  GameDelegates::Raise_OnHideSpineAnimationProgressBar();
  BaseInteractableTaskController* const part = inPlay ? currentSpine->FirstOpenPart() : nullptr;
  // Set the flag before Skip, since parts ask for it through IsSkipRunning while they show their
  // result.
  isSkipRunning = part != nullptr;
  if (!part) return;
  const PlayableSpine::Parts& parts = currentSpine->PlayableSpineObjects;
  // The position is needed only for the message below.
  const auto index = std::ranges::find(parts, part, &Ref<BaseInteractableTaskController>::Get) - parts.begin();
  DebugClass::DebugNormalMessage("SkipInteractable TaskcurrentSpine.PlayableSpineObjects[", index,
                                 "] : ", NameOf(part));
  part->Skip({this, &CharacterSpinePlayableController::ContinueSkip});
  InteractionReport::Skipped();
}

// Each skipped part calls this when it is done, which starts the next one. With three open parts,
// SkipInteractableTask skips the first, and this function the second and third. Its last call
// finds `inPlay` false, because the third report has already stopped the play, and ends the skip.
void CharacterSpinePlayableController::ContinueSkip() {
  BaseInteractableTaskController* const part = inPlay ? currentSpine->FirstOpenPart() : nullptr;
  if (!part) {
    isSkipRunning = false;
    return;
  }
  DebugClass::DebugNormalMessage("ContinueSkip currentSpine.PlayableSpineObjects[i] : ", NameOf(part));
  part->Skip({this, &CharacterSpinePlayableController::ContinueSkip});
}
