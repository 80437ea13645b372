// This part of `MakeOverChoiceScrollGenerator` runs after OK or the close button has been pressed. It also plays tasks
// in which the player has nothing to choose.

#include "engine/inject/Container.h"
#include "engine/input/Input.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/ui/Group.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/ChoiceSkinOption.h"
#include "game/meta/makeover/choices/MainChoiceSkinOption.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MainTaskParticles.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/PickedChoice.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/shell/audio/AudioManager.h"

namespace {

constexpr float kZoomSeconds = 0.7f;
constexpr float kEndZoomWait = 1.5f;
constexpr float kStartZoomWait = 1;
constexpr float kInteractableWait = 0.4f;
constexpr float kSecondsAfterRedirect = 0.3f;

// Plays a guest's voice. An empty name stands for a random one.
void Speak(std::string_view soundData) {
  if (AudioManager::Instance) AudioManager::Instance->PlaySFX(soundData, soundData.empty(), 1);
}

void ResetCamera(float seconds) {
  if (!CameraController::instance) return;
  CameraController::instance->ResetData(seconds);
  CameraController::instance->SetEase(Ease::InOutQuad);
}

// Writes the looks of room and guest to the cloud save now. Otherwise the player's other devices would go on showing
// the old looks.
void SaveLooksToCloud() { Container::Process().Get<IFirebaseDataSave>()->WriteLooksToServer(); }

}  // namespace

Callback<> MakeOverChoiceScrollGenerator::Step(void (MakeOverChoiceScrollGenerator::*step)()) {
  return {playing.get(), [this, step] { (this->*step)(); }};
}

void MakeOverChoiceScrollGenerator::OnPressOkClick() {
  if (!IsOpen() || !CurrentDataModel) return;
  delayedPick.Complete();
  SetInput(false);
  if (IsMapObjectScroll) return MapTaskOperation();
  StopBlinking();
  SpineTaskOperation();
}

void MakeOverChoiceScrollGenerator::SpineTaskOperation() {
  if (!SelectedChoiceData || !Character()) return GiveUp("nothing is chosen for the guest");
  KeepConfirmed();
  OnOffChoiceSlots();
  if (IsCutsceneTaskPlaying() && ChoiceSkinOption::HasName(SelectedChoiceData->ChoiceNameAndSprite)) {
    CloseSoon();
    BeginShow();
    return CheckForBeforeTaskZoom(Step(&MakeOverChoiceScrollGenerator::PlayChoice));
  }
  RememberChoice();
  Speak(SelectedChoiceData->soundData);
  SetChoiceSelectionData();
  OnChoiceSelectionComplete();
}

// Remembers what the player has confirmed for the cutscene. If the game is killed while the choice plays, the next
// start plays it again without asking the player. Changes on other tabs are kept too.
void MakeOverChoiceScrollGenerator::KeepConfirmed() {
  if (!IsCutsceneTaskPlaying()) return;
  KeepOtherLooks();
  OwedScenes::Confirm(*CurrentDataModel);
}

void MakeOverChoiceScrollGenerator::KeepOtherLooks() {
  if (!OwedScenes::IsAnyRunning()) return;
  // Store everything except the number of open columns. Each time a cutscene asks for a choice, it opens one more
  // column. If the game is killed now, the cutscene asks again, and the task would have one column too many.
  EpisodeController->SaveAllModelToDatabase();
  EpisodeController->SaveEpisodeSpineData();
  OwedScenes::KeepOtherLooks(PlayTaskID);
}

// Keeps a piece of furniture that the player has just picked, even if they never press OK. MyMapTask::TryState has
// stored it on this device, and this function also sends it to the cloud save. If a cutscene waits for this very
// choice, nothing is kept, because after a kill the player is asked again.
void MakeOverChoiceScrollGenerator::KeepPickedFurniture() {
  if (IsCutsceneTaskPlaying()) return;
  if (IsCutsceneRunning()) OwedScenes::KeepOtherLooks(PlayTaskID);
  SaveLooksToCloud();
}

// Hides the option that the player was trying, if its data says so. The animation that follows brings it back.
void MakeOverChoiceScrollGenerator::OnOffChoiceSlots() {
  SpineTextureChange& character = *Character();
  if (SelectedChoiceData->IsChangeSpineBeforeAnimation) {
    for (const SpineSlotAction& action : SelectedChoiceData->SpineSlotActions) {
      character.ToggleAttachment(action.SlotName, !action.State);
    }
  }
  for (const SpineSlotDetails& slot : SelectedChoiceData->SpineSlotDetails) {
    if (slot.canEnableObject) character.ToggleAttachment(slot.SlotName, 0);
  }
}

void MakeOverChoiceScrollGenerator::CheckForBeforeTaskZoom(Callback<> action) {
  if (!CurrentSelectedMaintask->IsBeforeAnimationZoomAvalible()) return action();
  if (const SpinePlayData* const view = CurrentSelectedMaintask->GetBeforeSpinePlayerData()) {
    EpisodeController->spinesViewHandler->SetAnimatedCurrentSpineView(*view, kZoomSeconds);
  }
  Tween::After(*playing, kZoomSeconds, std::move(action)).SetScaled();
}

void MakeOverChoiceScrollGenerator::PlayChoice() {
  RememberChoice();
  SpineTextureChange& character = *Character();
  const Callback<> played(playing.get(), [this] {
    SetChoiceSelectionData();
    Applaud(false);
  });
  const std::optional<int> interactable = InteractableOfChoice();
  if (!interactable) return character.PlaySpineAnimation(SelectedChoiceData->SpineAnimationName, played);

  for (const SpineSlotDetails& slot : SelectedChoiceData->SpineSlotDetails) {
    if (slot.IsColorChange) character.ChangeColor(slot.SlotName, PickedChoice::kBleached);
  }
  SetInput(true);
  ShowInteractable(*interactable, Step(&MakeOverChoiceScrollGenerator::OnShowSpineOver));
}

std::optional<int> MakeOverChoiceScrollGenerator::InteractableOfChoice() const {
  const ChoicesOfTask& task = CurrentSelectedMaintask->SpineTaskChoices;
  if (!task.IsInteractabletask) return {};
  int depth = 0;
  if (CurrentDataModel->C2.Item2 && !GetTaskChoices(1).empty()) depth = 1;
  if (CurrentDataModel->C3.Item2 && !GetTaskChoices(2).empty()) depth = 2;

  std::optional<int> id;
  const auto& ids = task.interactableTaskPlayChoiceTaskId;
  for (size_t i = 0; i < task.interactableTaskPlayChoiceIndex.size(); ++i) {
    if (task.interactableTaskPlayChoiceIndex[i] != depth) continue;
    id = i < ids.size() ? ids[i] : id.value_or(task.InteractableTaskId);
  }
  return id;
}

void MakeOverChoiceScrollGenerator::ShowInteractable(int id, Callback<> finished) {
  show.Release();
  CharacterSpinePlayableController* const hands = EpisodeController->characterSpinePlayableController;
  if (hands) return hands->ShowSpine(id, std::move(finished));
  Log::Error("The episode has no hands-on tasks");
  finished();
}

void MakeOverChoiceScrollGenerator::OnShowSpineOver() {
  BeginShow();
  SetChoiceSelectionData();
  Applaud(true);
}

void MakeOverChoiceScrollGenerator::Applaud(bool wasHandsOn) {
  if (wasHandsOn || CurrentSelectedMaintask->CanPlayParticle) AudioManager::Play(UIAudioClipEnum::TaskComplete);
  Speak(SelectedChoiceData->soundData);
  Sparkle({playing.get(), [this] {
             const Callback<> done = Step(&MakeOverChoiceScrollGenerator::OnChoiceSelectionComplete);
             if (CurrentSelectedMaintask->SpineTaskChoices.canignoreHappyAnimation) return done();
             Character()->PlayRandomHappyAnimation(done);
           }});
}

void MakeOverChoiceScrollGenerator::Sparkle(Callback<> then) {
  const MainTask& task = *CurrentSelectedMaintask;
  if (!task.CanPlayParticle || !task.CompleteParticle) return then();
  auto* const sparkles = task.CompleteParticle->Spawn<MainTaskParticles>(Character()->rootbone);
  sparkles ? sparkles->PlayAfterComplete(std::move(then)) : then();
}

void MakeOverChoiceScrollGenerator::SetChoiceSelectionData() {
  SpineTextureChange& character = *Character();
  MakeoverEpisodesSpinesController& looks = *EpisodeController->episodesSpinesController;
  for (const SpineSlotDetails& slot : SelectedChoiceData->SpineSlotDetails) {
    // A hands-on task bleaches the hair first, and can end before the hair has its new colour.
    if (slot.IsColorChange) character.ChangeColor(slot.SlotName, slot.SlotColor);
    if (!slot.canEnableObject) continue;
    character.ToggleAttachment(slot.SlotName, 1);
    looks.ChangeSpineSlotState(CharacterId(), slot.SlotName, 1, false);
  }
  const auto& actions = SelectedChoiceData->SpineSlotActions;
  for (const SpineSlotAction& action : actions) {
    character.ToggleAttachment(action.SlotName, action.State);
    looks.ChangeSpineSlotState(CharacterId(), action.SlotName, action.State, &action == &actions.back());
  }
  ChangeIdle();
}

void MakeOverChoiceScrollGenerator::ChangeIdle() {
  MakeoverEpisodesSpinesController& looks = *EpisodeController->episodesSpinesController;
  if (CurrentSelectedMaintask->CanChangeIdle) {
    looks.ChangeSpineIdleAnimation(CharacterId(), CurrentSelectedMaintask->SpineIdleAnimationName, true);
  }
  looks.PlayIdleAnimation(CharacterId());
}

void MakeOverChoiceScrollGenerator::OnChoiceSelectionComplete() {
  SetInput(true);
  show.Release();
  const Callback<> undoTempSlots(EpisodeController,
                                 [this, task = CurrentSelectedMaintask, guest = Ref<SpineTextureChange>(Character())] {
                                   ChoiceTempSlotToggleReset(*task, guest);
                                 });
  if (IsCutsceneRunning()) {
    OnCutsceneCompleteAction = undoTempSlots;
    if (!IsCutsceneTaskPlaying()) return Redirect();
    CloseSoon();
    return FinishPlay(true);
  }
  EpisodeController->SaveAllModelToDatabase();
  EpisodeController->SaveEpisodeSpineData();
  SaveLooksToCloud();
  TurnOffUI();
  CheckForCompleteZoomOut({this, [this, undoTempSlots] {
                             undoTempSlots();
                             EpisodeController->spinesViewHandler->SetDefault();
                             ShowHudSoon();
                           }});
  FinishPlay(true);
}

void MakeOverChoiceScrollGenerator::CheckForCompleteZoomOut(Callback<> action) {
  const MainTask& task = *CurrentSelectedMaintask;
  if (task.makeoverTaskType != MakeoverTaskType::DressUp || !task.IsEndUpZoomAvalible()) return action();
  SpinesViewHandler& stage = *EpisodeController->spinesViewHandler;
  stage.SetAnimatedCurrentSpineView(stage.DressUpStartPlayerData, kZoomSeconds);
  // This wait doesn't belong to `playing`, which LeaveEpisode ends. The HUD must also come back if another episode has
  // opened.
  Tween::After(this, kEndZoomWait, std::move(action)).SetScaled();
}

void MakeOverChoiceScrollGenerator::MapTaskOperation() {
  RememberChoice();
  const MainTask& task = *CurrentSelectedMaintask;
  std::vector<MyMapTask*> spots;
  if (MyMapTaskController::instance) spots = MyMapTaskController::instance->GetTaskOfCurrentArea();
  std::erase_if(spots, [&](MyMapTask* spot) { return !spot || spot->GetTaskID() != task.MainTaskID; });
  if (spots.empty() || !SelectedMapChoiceData)
    return GiveUp(Concat("the room has no place for task ", task.MainTaskID));

  // Only the first call of `played` for this confirmation counts. If the task has several things in the room, each of
  // them calls it. It may also still be called for an earlier confirmation.
  const bool changesEarlierChoice = IsCutsceneRunning() && !IsCutsceneTaskPlaying();
  if (!changesEarlierChoice) KeepConfirmed();
  const int confirmation = ++roomConfirmations;
  isCurrentChoice = changesEarlierChoice ? 0 : confirmation;
  const Callback<bool> played(playing.get(),
                              [this, confirmation, delay = task.MapObjectTask.DelayTimeToComplete](bool done) {
                                if (isCurrentChoice != confirmation) return;
                                isCurrentChoice = 0;
                                MyMapTaskController::instance->LookAround(
                                    playing.get(), delay, [this, done] { OnMapObjectAnimationComplete(done); });
                              });
  for (MyMapTask* const spot : spots)
    spot->PlayAnimation(SelectedMapChoiceData->ElementID, played, !IsCutsceneRunning());
  // Store the choice in the same frame as the room's state. Both are then written together.
  if (!IsCutsceneRunning() && CurrentDataModel)
    EpisodeController->SaveModelToDatabase(CurrentDataModel->T_ID, CurrentDataModel->E_ID);

  if (changesEarlierChoice) {
    SetInput(true);
    return Redirect();
  }
  if (!IsCutsceneRunning()) DebugClass::DebugNormalMessage("Change Main Object Play Task");
  TurnOffUI();
}

void MakeOverChoiceScrollGenerator::OnMapObjectAnimationComplete(bool played) {
  SetInput(true);
  if (!played) Log::Error("The room could not play the choice");
  if (IsCutsceneRunning()) {
    ResetCamera(kCameraSeconds);
    return FinishPlay(played);
  }
  if (EpisodeController) {
    SaveLooksToCloud();
    EpisodeController->spinesViewHandler->SetDefault();
  }
  ResetCamera(kCameraSeconds);
  if (CloseButton->IsActive()) ShowHudSoon();
  FinishPlay(played);
}

void MakeOverChoiceScrollGenerator::OnPressClockClick() {
  if (!IsOpen()) return;
  const MainTask& task = *CurrentSelectedMaintask;
  MakeoverEpisodesSpinesController& looks = *EpisodeController->episodesSpinesController;
  StopBlinking();
  if (!IsMapObjectScroll) {
    looks.PlayIdleAnimation(CharacterId());
    ChoiceTempSlotToggleReset(task, Character());
    // Read all of the guest's choices from the local store, not only this one. Otherwise a look that was tried on
    // another tab would stay in memory, and be stored with the next choice.
    EpisodeController->LoadSavedSpineStates();
    if (const auto* const slots = looks.GetSpine(CharacterId())) slots->Init();
    // The guest's picture for lists may have been drawn while the panel was open. Then it shows options that the player
    // has only tried on.
    EpisodeController->KeepGuestPictureSoon();
  }
  TurnOffUI();
  CheckForCompleteZoomOut({this, [this] {
                             EpisodeController->spinesViewHandler->SetDefault();
                             ResetCamera(kCameraSeconds);
                             ShowHudSoon();
                           }});
  FinishPlay(false);
}

void MakeOverChoiceScrollGenerator::PlayDirectly() {
  const DirectSpinePlay& play = CurrentSelectedMaintask->DirectSpinePlayData;
  if (!play.IsInteractabletask) SetInput(false);
  BeginShow();
  OnOffSlot(*CurrentSelectedMaintask, true);
  const float wait = (CurrentSelectedMaintask->IsStartUpZoomAvalible() ? kStartZoomWait : 0) +
                     (play.IsInteractabletask ? kInteractableWait : 0);
  Tween::After(*playing, wait, [this, &play] {
    const Callback<> over = Step(&MakeOverChoiceScrollGenerator::OnDirectPlayOver);
    if (play.IsInteractabletask) return ShowInteractable(play.InteractableTaskId, over);
    Character()->PlaySpineAnimation(play.SpineAnimationName, over);
  }).SetScaled();
}

void MakeOverChoiceScrollGenerator::OnOffSlot(const MainTask& task, bool on) {
  const DirectSpinePlay& play = task.DirectSpinePlayData;
  if (!play.IsChangeMainSpineInStart) return;
  SpineTextureChange* const character =
      EpisodeController->spinesViewHandler->GetTargetSpine(play.SpinePlayData.SpineId);
  if (!character) return;
  const auto& [removed, added] = play.CharSlotChangeOnStart;
  if (!added.empty()) character->ToggleAttachment(added, on);
  if (!removed.empty()) character->ToggleAttachment(removed, !on);
}

void MakeOverChoiceScrollGenerator::OnDirectPlayOver() {
  if (!show.IsHeld()) BeginShow();
  Speak(CurrentSelectedMaintask->DirectSpinePlayData.soundData);
  ChangeIdle();
  if (CurrentSelectedMaintask->CanPlayParticle) AudioManager::Play(UIAudioClipEnum::TaskComplete);
  Sparkle({playing.get(), [this] {
             Character()->PlayRandomHappyAnimation(Step(&MakeOverChoiceScrollGenerator::OnAnimationComplete));
           }});
}

void MakeOverChoiceScrollGenerator::OnAnimationComplete() {
  SetInput(true);
  show.Release();
  const MainTask* const task = CurrentSelectedMaintask;
  const DirectSpinePlay& play = task->DirectSpinePlayData;
  if (play.IsChangeMainSpineByThis) {
    MakeoverEpisodesSpinesController& looks = *EpisodeController->episodesSpinesController;
    SpineTextureChange* const character = EpisodeController->spinesViewHandler->GetTargetSpine(play.mainSpineId);
    const auto change = [&](const std::string& slot, int state) {
      if (slot.empty() || !character) return;
      character->ToggleAttachment(slot, float(state));
      looks.ChangeSpineSlotState(play.mainSpineId, slot, state, false);
    };
    for (const auto& [removed, added] : play.MainCharSlotChangeDetails) {
      change(added, 1);
      change(removed, 0);
    }
  }
  OnCutsceneCompleteAction = {EpisodeController, [this, task] { OnOffSlot(*task, false); }};
  EpisodeController->SaveEpisodeSpineData();
  FinishPlay(true);
}

void MakeOverChoiceScrollGenerator::OnCutsceneComplete(const CutsceneSignal& signal) {
  if (signal.IsStarted || !EpisodeController) return;
  EpisodeController->StoreLook();
  std::exchange(OnCutsceneCompleteAction, {})();
}

// Puts the present choice into the episode's list in memory. There is no choice if the panel has opened with its tabs
// only, and no tab has been pressed.
void MakeOverChoiceScrollGenerator::RememberChoice() {
  if (!CurrentDataModel) return;
  EpisodeController->SpineDataController->AddOrUpdateCharacterSelectedSkinData(CurrentDataModel);
}

void MakeOverChoiceScrollGenerator::Redirect() {
  EpisodeController->SaveModelToDatabase(CurrentDataModel->T_ID, CurrentDataModel->E_ID);
  KeepOtherLooks();
  DebugClass::DebugNormalMessage("Redirect To Playing Task");
  SetMainOptionSelected(PlayTaskID);
  ChangeMainTaskChoice(GetCurrentViewTaskByID(PlayTaskID));
  // Ignore touches for a moment. Otherwise the second half of a double tap on OK would confirm the choice that the
  // cutscene asks for.
  Input::Block(this, kSecondsAfterRedirect).Keep();
}

// Calls the callback of PlayTask or PlayView. That comes last, because the callback may open the next task at once.
void MakeOverChoiceScrollGenerator::FinishPlay(bool played) {
  CutsceneSkipController::ResumeIf(std::exchange(isSkipRunning, false));
  std::exchange(IsTaskPlayedSuccess, {})(played);
}

void MakeOverChoiceScrollGenerator::GiveUp(std::string_view reason) {
  Log::Error("The choice cannot be played: ", reason);
  const bool wasOpen = IsOpen();
  SetInput(true);
  show.Release();
  TurnOffUI();
  ResetCamera(0);
  if (!IsCutsceneRunning()) {
    if (EpisodeController) EpisodeController->spinesViewHandler->SetDefault();
    if (wasOpen) ShowHudSoon();
  }
  FinishPlay(false);
}

void MakeOverChoiceScrollGenerator::CloseSoon() {
  CanvasGroup->SetInteractable(false);
  closing.Kill();
  closing = Tween::After(this, kShortWait, &MakeOverChoiceScrollGenerator::TurnOffUI);
}

void MakeOverChoiceScrollGenerator::ShowHudSoon() {
  Tween::After(this, kShortWait, [] { HudHideShowController::Show.Raise(false); });
}

void MakeOverChoiceScrollGenerator::BeginShow() { show = CutsceneSkipController::LetTouchHurry(playing.get()); }

void MakeOverChoiceScrollGenerator::SetInput(bool on) { _eventSystem = on ? Lock() : Input::Block(this); }
