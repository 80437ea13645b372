/*
 * Plays an episode's tasks when the story asks for them, and reports the result through a
 * callback. PlayTask waits until the episode is restored and then chooses by task type. Guest
 * tasks go to the choice panel with moves of the view around them. Room tasks open the panel too
 * if the next state is one of the options; otherwise the thing or group changes directly, with a
 * camera move if the task wants one. The rest gives access to the area's things and saves their
 * states.
 */
#include "game/meta/mansion/maptasks/MyMapTaskController.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyAreaTaskGroup.h"
#include "game/meta/mansion/maptasks/MyMapAreaAnimationsController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/quests/story/OwedScenes.h"

REGISTER(MyMapTaskController);

namespace {

// The result is null if the episode doesn't know the id, so callers must check it. Types other
// than the two guest types use the general lookup.
const MainTask* GuestTaskOf(const SkinSetData& skinSet, const EpisodeAllMainTaskHolder& tasks) {
  if (skinSet.TaskType == MakeOverTaskType::Saloon) return tasks.GetCharacterSaloonTaskByID(skinSet.MainTaskID);
  if (skinSet.TaskType == MakeOverTaskType::DressUp) return tasks.GetCharacterDressUpTaskByID(skinSet.MainTaskID);
  return tasks.GetMainTaskByID(skinSet.MainTaskID);
}

}  // namespace

void MyMapTaskController::Describe(Description<MyMapTaskController>& type) {
  type.Field("AreaAnimationsController", &MyMapTaskController::AreaAnimationsController);
}

void MyMapTaskController::OnEnabled() {
  instance = this;
  GameDelegates::onCompleteTask.AddWhileEnabled(this, &MyMapTaskController::SaveDataOnCutsceneCompleted);
}

void MyMapTaskController::PlayTask(const SkinSetData& SkinSet, Callback<bool> isPlaySuccess) {
  MakeoverEpisodeController* const episode = MakeoverEpisodeController::Instance;
  if (!episode) return Refuse(SkinSet, isPlaySuccess);
  // PlayWhenRestored calls this method again later, so the task goes through the same checks then.
  if (!episode->IsRestored()) return void(RunAlways(PlayWhenRestored(SkinSet, episode, std::move(isPlaySuccess))));
  switch (SkinSet.TaskType) {
    case MakeOverTaskType::Saloon:
    case MakeOverTaskType::DressUp: return PlayCharacterTask(SkinSet, episode, std::move(isPlaySuccess));
    case MakeOverTaskType::Decoration: return PlayRoomTask(SkinSet, *episode, std::move(isPlaySuccess));
  }
  // Reached only by a value that the switch doesn't list. The caller still needs an answer.
  Refuse(SkinSet, isPlaySuccess);
}

// Waits until the episode has restored its look, then plays the task. A scene may open an episode and start its first
// task in the same frame.
Routine MyMapTaskController::PlayWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode,
                                              Callback<bool> done) {
  // The wait also ends if the episode goes away or stops running, and the task is then refused
  // instead of leaving the caller waiting. The routine has its own copies of the arguments,
  // because it can outlive the call that started it.
  co_await While([&] { return episode && episode->IsRunning() && !episode->IsRestored(); });
  if (episode && episode->IsRestored()) {
    PlayTask(skinSet, done);
  } else {
    Refuse(skinSet, done);
  }
}

void MyMapTaskController::SetStageOf(const SkinSetData& skinSet) {
  RunAlways(SetStageWhenRestored(skinSet, MakeoverEpisodeController::Instance));
}

Routine MyMapTaskController::SetStageWhenRestored(SkinSetData skinSet, Ref<MakeoverEpisodeController> episode) {
  if (episode && !episode->IsRestored()) co_await While([&] { return episode && !episode->IsRestored(); });
  // Read after the wait, when the episode may be gone.
  const Ref<SpinesViewHandler> view = episode ? episode->spinesViewHandler : nullptr;
  if (!view) co_return;
  if (skinSet.TaskType == MakeOverTaskType::Decoration) co_return view->SetRoomView(true);
  const MainTask* const task = GuestTaskOf(skinSet, *episode->AllMainTasksHolder);
  if (!task || !task->GetSpinePlayerData()) co_return;
  view->SetCurrentSpineViewAndGetSpine(*task->GetSpinePlayerData());
  // This is the same end view to which PlayCharacterTask moves when a task is done.
  if (task->IsEndUpZoomAvalible()) view->SetAnimatedCurrentSpineView(*task->GetEndSpinePlayerData(), kZoomSeconds);
}

void MyMapTaskController::Refuse(const SkinSetData& skinSet, const Callback<bool>& done) {
  Log::Error("Task ", skinSet.MainTaskID, " of episode ", skinSet.areaNo, " cannot be played");
  done(false);
}

void MyMapTaskController::PlayRoomTask(const SkinSetData& skinSet, MakeoverEpisodeController& episode,
                                       Callback<bool> done) {
  const MainTask* const task = episode.AllMainTasksHolder->GetDecorationTaskByID(skinSet.MainTaskID);
  IAreaAnimPlayble* const playable = GetPlayable(skinSet.MainTaskID);
  MyMapTask* const thing = playable ? playable->GetTask() : nullptr;
  if (!task || !thing) return Refuse(skinSet, done);

  const std::vector<MapObjectTaskChoice>& choices = task->MapObjectTask.AllTaskChoices;
  // If the first option is state 3 and state 2 is saved, the player is asked. If state 1 is saved,
  // state 2 plays without a question.
  const bool asks = !choices.empty() && thing->IDBeforeAnimPlay() + 1 >= choices.front().ElementID;
  if (asks && !MakeOverChoiceScrollGenerator::Instance) return Refuse(skinSet, done);
  // Comes after the checks, so that a refused task doesn't switch the view.
  if (episode.spinesViewHandler) episode.spinesViewHandler->SetRoomView(true);
  if (!asks)
    return PlayMapTask(skinSet.areaNo, skinSet.MainTaskID, task, IAreaAnimPlayble::kNextState, std::move(done));
  const SavedChoicePtr confirmed = OwedScenes::ConfirmedChoice(skinSet.MainTaskID);
  const size_t option = confirmed ? size_t(confirmed->C1) : 0;
  // An index outside the list falls back to the first option. With 3 options, 2 is kept and 5
  // becomes 0. A negative number turns into a huge one as size_t and falls back too.
  thing->BeginChoice(choices[option < choices.size() ? option : 0].ElementID);
  MakeOverChoiceScrollGenerator::Instance->PlayTask(skinSet.areaNo, skinSet.MainTaskID, task, std::move(done));
}

void MyMapTaskController::PlayCharacterTask(const SkinSetData& SkinSet,
                                            MakeoverEpisodeController* makeoverEpisodeController,
                                            Callback<bool> isPlaySuccess) {
  const MainTask* const task = GuestTaskOf(SkinSet, *makeoverEpisodeController->AllMainTasksHolder);
  const Ref<SpinesViewHandler> view = makeoverEpisodeController->spinesViewHandler;
  if (!task || !view || !MakeOverChoiceScrollGenerator::Instance) return Refuse(SkinSet, isPlaySuccess);

  // Runs when the panel has finished. With an end view, the story hears of it only after the view
  // has had `kEndViewSeconds` to be seen.
  const auto done = [this, task, view, isPlaySuccess](bool state) {
    if (!task->IsEndUpZoomAvalible()) return isPlaySuccess(state);
    view->SetAnimatedCurrentSpineView(*task->GetEndSpinePlayerData(), kZoomSeconds);
    Tween::After(this, kEndViewSeconds, [=] { isPlaySuccess(state); }).SetScaled();
  };
  // Another device may have begun this scene and opened some columns of the choice. Close them, because the task starts
  // from its beginning here.
  if (SkinSet.isBegunAnew && OwedScenes::IsAnyRunning())
    makeoverEpisodeController->mainTaskLockUnlockHandler->CloseColumns(SkinSet.MainTaskID);
  // The view starts from the start-up view if the task has one. Once the panel has been told to
  // play, the last line below moves it on to the normal view.
  const SpinePlayData* const first =
      task->IsStartUpZoomAvalible() ? task->GetStartUpSpinePlayerData() : task->GetSpinePlayerData();
  if (first) view->SetCurrentSpineViewAndGetSpine(*first);
  MakeOverChoiceScrollGenerator::Instance->PlayTask(SkinSet.areaNo, SkinSet.MainTaskID, task, {this, done});
  if (task->IsStartUpZoomAvalible()) view->SetAnimatedCurrentSpineView(*task->GetSpinePlayerData(), kZoomSeconds);
}

void MyMapTaskController::PlayMapTask(int areaID, int taskID, const MainTask* mainTask, int subTaskID,
                                      Callback<bool> isPlaySuccess) {
  IAreaAnimPlayble* const playable = GetPlayable(taskID);
  if (!playable || !mainTask) {
    DebugClass::DebugMessageWithColor("Cant Play This Animation Errror", "blue");
    return isPlaySuccess(false);
  }
  const MapObjectTasks& work = mainTask->MapObjectTask;
  // Stays null if the task wants no zoom, and the camera steps below are then skipped.
  const Ref<CameraController> camera = work.isCameraZoomAvalible ? CameraController::instance : nullptr;
  const Tween approach =
      camera ? Tween::After(this, kCameraDelay, [camera, &work] { camera->LookAt(work, kCameraSeconds); }).SetScaled()
             : Tween();
  // Kills the approach first. If the animation fails or ends before `kCameraDelay` has passed, the
  // camera would otherwise still move in after it was sent back.
  const auto stepBack = [camera, approach] {
    approach.Kill();
    if (!camera) return;
    camera->ResetData(kZoomSeconds);
    camera->SetEase(Ease::InOutQuad);
  };
  const auto complete = [=] {
    // Set before the callback, so that whatever the story does next already finds this task as the
    // last one played.
    LastPlayed = {areaID, taskID};
    stepBack();
    isPlaySuccess(true);
  };
  // A group calls back once for each of its members, but the story must go on only once.
  const auto played = [=, this, delay = work.DelayTimeToComplete, heard = std::make_shared<bool>()](bool success) {
    // Copies of this callback share the flag through the pointer. In a group of three, the first
    // answer decides, be it success or failure, and the other two end here.
    if (std::exchange(*heard, true)) return;
    if (!success) {
      Log::Info("Animation Not Played..");
      stepBack();
      return isPlaySuccess(false);
    }
    DebugClass::DebugMessageWithColor("Animation Play Success", "yellow");
    LookAround(this, delay, complete);
  };
  playable->PlayAnimation(subTaskID, {this, played}, false);
}

// Gives the player `seconds` to look at the result before `then` runs. A touch ends the pause
// early.
void MyMapTaskController::LookAround(Owner owner, float seconds, Tween::Action then) {
  RunAlways(EndByTouch(Tween::After(owner, seconds, std::move(then)).SetScaled()));
}

Routine MyMapTaskController::EndByTouch(Tween wait) {
  while (wait.IsRunning()) {
    co_await NextFrame();
    // Completes the tween rather than killing it, because `then` still has to run: it carries the
    // answer to the story.
    if (Input::TouchBegan()) wait.Complete();
  }
}

// A group wins over a single thing with the same id, so that its members change together. Returns
// null for an unknown id.
IAreaAnimPlayble* MyMapTaskController::GetPlayable(int taskID) const {
  if (const auto* const group = AreaAnimationsController->AreaAnimInfo.Find(taskID)) return group->Get();
  const auto* const task = AreaAnimationsController->AreaTaskInfo.Find(taskID);
  return task ? task->Get() : nullptr;
}

// A thing that belongs to a group and also has its own entry appears twice in the result.
std::vector<MyMapTask*> MyMapTaskController::GetTaskOfCurrentArea() const {
  std::vector<MyMapTask*> tasks;
  for (const auto& [id, group] : AreaAnimationsController->AreaAnimInfo) {
    if (group) tasks.insert(tasks.end(), group->TaskGroup.begin(), group->TaskGroup.end());
  }
  for (const auto& [id, task] : AreaAnimationsController->AreaTaskInfo) tasks.push_back(task);
  // References to things that no longer exist come out as null, and callers use the pointers
  // without a check.
  std::erase(tasks, nullptr);
  return tasks;
}

MyTaskDataSaveForArea* MyMapTaskController::GetDataSaveSystem() const {
  return AreaAnimationsController->GetSaveSystem();
}

// Needs a MyTaskDataSaveForArea on the same object as the area's animations controller.
void MyMapTaskController::SaveAreaData() const { GetDataSaveSystem()->SaveData(); }

void MyMapTaskController::SaveAreaData(MyTaskDataSaveForArea::States data) const {
  // The new states have to be in the store before the loop, because GenerateCurrentState reads
  // them from there.
  GetDataSaveSystem()->SaveData(std::move(data));
  for (MyMapTask* const task : GetTaskOfCurrentArea()) {
    if (!task->IsOnTrial()) task->GenerateCurrentState();
  }
}
