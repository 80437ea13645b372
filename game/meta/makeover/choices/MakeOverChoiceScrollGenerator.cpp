/*
 * Leads a task from its start to the moment its options are on screen, and does the same again
 * when the player changes tabs. PlayTask for cutscenes and PlayView for buttons both end in the
 * private PlayTask, which selects the task and then gives up, plays it directly or opens the
 * panel. The selected indices live in CurrentDataModel. LoadOptions builds the columns from them,
 * left to right, because the options of a column hang below the option selected in the column
 * before. CurrentSelectedMaintask has to be set before anything asks for options or for the guest.
 * LeaveEpisode drops this state.
 */
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"

#include "engine/inject/Signals.h"
#include "engine/objects/Template.h"
#include "engine/ui/Group.h"
#include "game/core/app/StartupSignals.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/CutsceneSkipController.h"
#include "game/meta/makeover/characters/CameraController.h"
#include "game/meta/makeover/characters/FadeEffectProvider.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/ChoiceSkinOption.h"
#include "game/meta/makeover/choices/MainChoiceSkinOption.h"
#include "game/meta/makeover/choices/VerticleScrollHandler.h"
#include "game/meta/makeover/episodes/EpisodeAllMainTaskHolder.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/story/OwedScenes.h"

REGISTER(MakeOverChoiceScrollGenerator);

namespace {

constexpr float kSubscriptionDelay = 1;
constexpr float kPanelFadeSeconds = 0.5f;
constexpr float kTaskSwitchSeconds = 1;

// An index outside the column gives an empty span instead of a read past the end. In a column of 3
// options, both -1 and 3 have nothing below them, so the next column isn't built.
std::span<const CharacterChoices> ChoicesBelow(std::span<const CharacterChoices> column, int index) {
  if (index < 0 || index >= int(column.size())) return {};
  return column[index].MyTaskChoices;
}

// Every kind except Decoration and DressUp gets the saloon tasks, and that includes None.
// GetCurrentViewTaskByID therefore handles None before it calls this.
const auto& TasksOfKind(const EpisodeAllMainTaskHolder& tasks, MakeoverTaskType kind) {
  if (kind == MakeoverTaskType::Decoration) return tasks.GetAllDecorationTask();
  return kind == MakeoverTaskType::DressUp ? tasks.GetAllCharacterDressUpTask() : tasks.GetAllCharacterSaloonTask();
}

// Null entries and things of other tasks are removed, so the caller can use each pointer
// unchecked. Without a map controller the list is empty.
std::vector<MyMapTask*> ThingsInRoom(int taskId) {
  if (!MyMapTaskController::instance) return {};
  std::vector<MyMapTask*> things = MyMapTaskController::instance->GetTaskOfCurrentArea();
  std::erase_if(things, [&](const MyMapTask* thing) { return !thing || thing->GetTaskID() != taskId; });
  return things;
}

}  // namespace

void MakeOverChoiceScrollGenerator::Describe(Description<MakeOverChoiceScrollGenerator>& type) {
  using Self = MakeOverChoiceScrollGenerator;
  // The cutscene manager is optional, so IsCutsceneRunning checks the pointer first.
  type.InjectOptional(&Self::_cutsceneManager)
      .Inject(&Self::_bus)
      .Field("EpisodeController", &Self::EpisodeController)
      .Field("CanvasGroup", &Self::CanvasGroup)
      .Field("VirticleScrollTemplate", &Self::VirticleScrollTemplate)
      .Field("MainVirticleScrollTemplate", &Self::MainVirticleScrollTemplate)
      .Field("ChoiceSkinTemplate", &Self::ChoiceSkinTemplate)
      .Field("MainChoiceSkinTemplate", &Self::MainChoiceSkinTemplate)
      .Field("CloseButton", &Self::CloseButton)
      .Field("OnCloseScroll", &Self::OnCloseScroll)
      .Field("OnOpenScroll", &Self::OnOpenScroll)
      .Field("TestOpenUnlockTaskId", &Self::TestOpenUnlockTaskId)
      .Call("OnPressOkClick", &Self::OnPressOkClick)
      .Call("OnPressClockClick", &Self::OnPressClockClick)
      .Call("TestOpenPlayMainTask", &Self::TestOpenPlayMainTask)
      .Call("TestOpenScroll", &Self::TestOpenScroll);
}

void MakeOverChoiceScrollGenerator::OnEnabled() {
  // Signals that are sent during the first second aren't handled here. If the panel is disabled
  // within that second, OnDisabled kills the wait and nothing is subscribed.
  subscription = Tween::After(this, kSubscriptionDelay, [this] {
    _bus->SubscribeWhileEnabled<CutsceneSignal>(this, &MakeOverChoiceScrollGenerator::OnCutsceneComplete);
    // Hide the panel when the main scene has loaded. If that takes long, a cutscene may have opened it already, and
    // waits for the player's choice.
    _bus->SubscribeWhileEnabled<MainSceneLoaderCompleteSignal>(this, [this] {
      if (!IsOpen()) TurnOffUI();
    });
  });
}

void MakeOverChoiceScrollGenerator::OnDisabled() {
  subscription.Kill();
  // Ends the waits that belong to the old object, such as the delayed OK in PlayWithScrollOptions,
  // so that they don't run on a disabled panel.
  playing = std::make_unique<Tracked>();
}

const MainTask* MakeOverChoiceScrollGenerator::FindTask(int TaskID) const {
  return EpisodeController ? EpisodeController->AllMainTasksHolder->GetMainTaskByID(TaskID) : nullptr;
}

// Once a task has been selected, the search covers only tasks of its kind. A task of another kind
// gives null, even if the episode has it. Unless `taskType` is None, an episode must be open.
const MainTask* MakeOverChoiceScrollGenerator::GetCurrentViewTaskByID(int MainTaskID) const {
  if (taskType == MakeoverTaskType::None) return FindTask(MainTaskID);
  const int* const index = TasksOfKind(*EpisodeController->AllMainTasksHolder, taskType).Find(MainTaskID);
  return index ? EpisodeController->GetMainTaskByIndex(*index) : nullptr;
}

void MakeOverChoiceScrollGenerator::PlayTask(int EpisodeID, int TaskID, const MainTask* mainTask,
                                             Callback<bool> IsSucess) {
  CloseButton->SetActive(false);
  // Stored before the first check, so that the callback is already in place if GiveUp has to run.
  IsTaskPlayedSuccess = std::move(IsSucess);
  const MainTask* const task = mainTask ? mainTask : FindTask(TaskID);
  if (!task || !EpisodeController) return GiveUp(Concat("the episode has no task ", TaskID));
  // This only notes which guest and background are in view and doesn't change the stage.
  // ShowViewOf compares these two ids later to choose between a smooth move and a cut. A task
  // without a view belongs to the room, so the camera goes there instead.
  if (const SpinePlayData* const view = task->GetSpinePlayerData()) {
    SpineID = view->SpineId;
    BackgroundID = view->BackgroundID;
  } else {
    MoveCameraTo(*task);
  }
  // The result becomes `MaxChoiceColumns`, from which BeginRecord decides which columns are open.
  const int columns = EpisodeController->mainTaskLockUnlockHandler->UnlockMainTaskAndAddColumnID(TaskID, false);
  PlayTask(EpisodeID, TaskID, columns, task);
}

void MakeOverChoiceScrollGenerator::PlayView(int EpisodeID, int TaskID, const MainTask* mainTask,
                                             Callback<bool> IsSucess) {
  TurnOnUI();
  CloseButton->SetActive(true);
  IsTaskPlayedSuccess = std::move(IsSucess);
  if (!EpisodeController) return GiveUp("no episode is open");
  // Asks for the present number of columns and unlocks nothing, because opening the panel from a
  // button is no progress in the story.
  PlayTask(EpisodeID, TaskID, EpisodeController->mainTaskLockUnlockHandler->GetMainTaskChoiceColumnID(TaskID),
           mainTask);
}

void MakeOverChoiceScrollGenerator::SetSpineAndView(const MainTask* mainTask) {
  SpinesViewHandler& stage = *EpisodeController->spinesViewHandler;
  const SpinePlayData* view = mainTask ? mainTask->GetSpinePlayerData() : nullptr;
  // Taken for a null task too. `SpineID` and `BackgroundID` keep their old values then.
  if (!view) return stage.SetRoomView(true);
  // Dressing room tasks start from one shared view instead of their own.
  if (mainTask->makeoverTaskType == MakeoverTaskType::DressUp) view = &stage.DressUpStartPlayerData;
  stage.SetCurrentSpineViewAndGetSpine(*view);
  SpineID = view->SpineId;
  BackgroundID = view->BackgroundID;
}

void MakeOverChoiceScrollGenerator::PlayTask(int EID, int TID, int MaxChoiceColumns, const MainTask* mainTask) {
  const MainTask* const task = mainTask ? mainTask : FindTask(TID);
  // Stop the fast-forward if the player has something to do. Tasks that play by themselves may go on fast.
  const bool needsPlayer = task && (!task->SpinePlayWithoutChoices || task->DirectSpinePlayData.IsInteractabletask);
  // Interrupt is called only if the player is needed. For a null task `needsPlayer` is false, so
  // the fast-forward goes on and the next line gives up.
  isSkipRunning = needsPlayer && CutsceneSkipController::Interrupt();
  if (!task) return GiveUp(Concat("the episode has no task ", TID));
  // Has to be set before the checks below, because Character, GetTaskChoices and
  // MapTaskChoicesCount all read it. The picks of the previous task are cleared along with it.
  CurrentSelectedMaintask = task;
  SelectedChoiceData = nullptr;
  SelectedMapChoiceData = nullptr;
  CurrentDataModel = nullptr;
  taskType = task->makeoverTaskType;
  // A furniture task that plays without choices doesn't count as a map object scroll. It therefore
  // needs a character in the next check, like a task for the guest.
  IsMapObjectScroll = task->IsMapObjectTask && !task->SpinePlayWithoutChoices;

  if (!IsMapObjectScroll && !Character()) return GiveUp(Concat("task ", task->MainTaskID, " has no guest"));
  if (task->SpinePlayWithoutChoices) return PlayDirectly();
  // Tasks that play directly have left by now, so an empty list means that the player would have
  // nothing to pick. BeginRecord relies on this check when it reads the first option with
  // `front()`.
  if (IsMapObjectScroll ? MapTaskChoicesCount() == 0 : GetTaskChoices(0).empty()) {
    return GiveUp(Concat("task ", task->MainTaskID, " has no choices"));
  }
  PlayWithScrollOptions(EID, TID, MaxChoiceColumns);
}

void MakeOverChoiceScrollGenerator::PlayWithScrollOptions(int EID, int TID, int MaxChoiceColumns) {
  TurnOnUI();
  GenerateMainObjectsScrollTemplate(TID);
  if (!IsMapObjectScroll) ChoiceTempSlotToggle(*CurrentSelectedMaintask, Character());
  // With the id -1 no record is made, and `CurrentDataModel` stays null until a tap on a tab loads
  // one.
  if (TID < 0) return;
  BeginRecord(EID, TID, MaxChoiceColumns);
  // In a cutscene the selection starts from the saved choice, not from what stands in the room.
  if (!IsCutsceneRunning()) FollowRoom();
  const bool isConfirmed = TakeConfirmed();
  const CharacterSelectedSkinDataModel record = *CurrentDataModel;
  LoadOptions(record.C1, record.C2.Item1, record.C3.Item1, false, false, kNoColumn);
  if (!isConfirmed) return;
  // Makes the panel invisible but leaves it open, since IsOpen asks whether the group is
  // interactable and not how visible it is.
  CanvasGroup->SetAlpha(0);
  // Wait a moment before confirming. Things that stand in front of the furniture, such as the cat, leave only while the
  // panel is open.
  Tween::After(*playing, kShortWait, Step(&MakeOverChoiceScrollGenerator::OnPressOkClick));
}

bool MakeOverChoiceScrollGenerator::TakeConfirmed() {
  const SavedChoicePtr confirmed = OwedScenes::ConfirmedChoice(PlayTaskID);
  // Only the flags for open columns are compared, not the picked indices. If the confirmed record
  // has just the second column open and the new record has the third one open too, the player has
  // something new to choose, and the old confirmation isn't used.
  const auto openColumns = [](const auto& record) { return std::pair(record.C2.Item2, record.C3.Item2); };
  if (!confirmed || openColumns(*confirmed) != openColumns(*CurrentDataModel)) return false;
  *CurrentDataModel = *confirmed;
  return true;
}

void MakeOverChoiceScrollGenerator::BeginRecord(int EID, int TID, int MaxChoiceColumns) {
  const auto saved = EpisodeController->SpineDataController->GetDataModelFor(EID, TID);
  PlayTaskID = TID;
  CurrentDataModel = std::make_shared<CharacterSelectedSkinDataModel>();
  CharacterSelectedSkinDataModel& record = *CurrentDataModel;
  record.E_ID = EID;
  record.T_ID = TID;
  record.C1 = saved->C1;
  // `Item1` is the selected index and `Item2` tells whether the column is open. The first column
  // needs no flag. A count of 1 opens nothing more, 2 opens the second column, and 3 opens the
  // second and the third.
  if (MaxChoiceColumns >= 2) record.C2 = {saved->C2.Item1, true};
  if (MaxChoiceColumns >= 3) record.C3 = {saved->C3.Item1, true};
  // If the first option has no name, it means "none of these". Begin with the second one.
  if (!IsMapObjectScroll && GetTaskChoices(0).front().ChoiceNameAndSprite.ChoiceName.empty()) record.C1 = 1;
}

// Selects the option that the room shows. It can differ from the stored choice, because furniture stays in the room
// even if the player doesn't press OK.
void MakeOverChoiceScrollGenerator::FollowRoom() {
  if (!IsMapObjectScroll) return;
  const std::vector<MapObjectTaskChoice>& choices = CurrentSelectedMaintask->MapObjectTask.AllTaskChoices;
  for (MyMapTask* const thing : ThingsInRoom(CurrentSelectedMaintask->MainTaskID)) {
    const auto shown = std::ranges::find(choices, thing->GeneratedIndex, &MapObjectTaskChoice::ElementID);
    // `C1` takes the position in the list, not the element id. If the room shows the element with
    // id 7 and that is the third choice, `C1` becomes 2. An element that isn't among the choices
    // leaves `C1` as it was, and if several things match, the last one counts.
    if (shown != choices.end()) CurrentDataModel->C1 = int(shown - choices.begin());
  }
}

void MakeOverChoiceScrollGenerator::GenerateMainObjectsScrollTemplate(int SelectedMainTaskFromScroll) {
  VerticleScrollHandler& view = *MainVirticleScrollTemplate;
  view.Object().SetActive(true);
  view.Show();
  // Tabs are destroyed and made anew each time, unlike the options in the columns, which are
  // reused. The exchange empties the list first, so it holds only new tabs afterwards.
  for (const auto& option : std::exchange(GeneratedMainChoiceOptions, {})) option->Object().Destroy();

  int position = 0;
  // `taskType` comes from the task that was opened, so the tabs lead only to tasks of the same
  // kind.
  for (const auto& [id, index] : TasksOfKind(*EpisodeController->AllMainTasksHolder, taskType)) {
    const MainTask& task = *EpisodeController->GetMainTaskByIndex(index);
    // A tab must lead to a choice. Tasks that play by themselves, locked tasks and, below,
    // furniture tasks without choices get none.
    if (task.SpinePlayWithoutChoices || !EpisodeController->mainTaskLockUnlockHandler->IsMainTaskUnlocked(id)) continue;
    if (task.IsMapObjectTask && task.MapObjectTask.AllTaskChoices.empty()) continue;
    auto* const option = MainChoiceSkinTemplate->Spawn<MainChoiceSkinOption>(view.GetChoiceSkinParentTransform());
    option->Object().SetName(Concat("task-", id));
    option->Object().SetActive(true);
    option->SetChoiceData(task);
    GeneratedMainChoiceOptions.push_back(option);
    if (id != SelectedMainTaskFromScroll) continue;
    option->SetSelected();
    position = int(GeneratedMainChoiceOptions.size());
  }
  ScrollSoon(view, position, int(GeneratedMainChoiceOptions.size()));
}

void MakeOverChoiceScrollGenerator::ScrollSoon(VerticleScrollHandler& view, int index, int count) {
  // The wait is tied to the view because the lambda holds a reference to it.
  Tween::After(view, kShortWait, [&view, index, count] { view.SetScrollValueByIndex(index, count); }).SetScaled();
}

void MakeOverChoiceScrollGenerator::LoadOptions(int _Scroll1Data, int _Scroll2Data, int _Scroll3Data,
                                                bool ignore2ndChoice, bool ignore3rdChoice, int scrollId) {
  // Drops a pick that is still waiting, because the selection it belongs to is being replaced. To
  // apply it instead, complete it before this call, as LeaveCharacterTask does.
  delayedPick.Kill();
  // `tempC2` and `tempC3` hold the last picks of these columns. If `tempC2` is 2, a call of
  // LoadOptions(1, 0, 0, true, true, 0) sets `C1` to 1 and leaves the second column at 2; the
  // zeros are ignored.
  if (!ignore2ndChoice) tempC2 = _Scroll2Data;
  if (!ignore3rdChoice) tempC3 = _Scroll3Data;
  CurrentDataModel->C1 = _Scroll1Data;
  CurrentDataModel->C2.Item1 = tempC2;
  CurrentDataModel->C3.Item1 = tempC3;
  for (int column = 0; column < kColumns; ++column) {
    // The order matters, because building a column can correct its index, and the next column's
    // options depend on that index. The first column that can't be built ends the loop, and it is
    // hidden with all columns to its right.
    if (!BuildColumn(column, column == scrollId)) return TurnOffNotInUseSubScrolls(column);
  }
}

void MakeOverChoiceScrollGenerator::Mark(const ChoiceSkinOption& option) {
  for (const auto& [column, options] : GeneratedScrollsChoiceObject) {
    // The option is found by its address. Marks change only in its own column, so the picks in the
    // other columns stay visible.
    if (std::ranges::find(options, &option, &Ref<ChoiceSkinOption>::Get) == options.end()) continue;
    for (const auto& neighbour : options) neighbour->ShowMark(neighbour.Get() == &option);
  }
}

bool MakeOverChoiceScrollGenerator::BuildColumn(int column, bool keepsPosition) {
  // Furniture has a single column, whatever the record says.
  if (column == 1 && (IsMapObjectScroll || !CurrentDataModel->C2.Item2)) return false;
  if (column == 2 && !CurrentDataModel->C3.Item2) return false;
  const std::span<const CharacterChoices> choices = GetTaskChoices(column);
  const int count = IsMapObjectScroll ? MapTaskChoicesCount() : int(choices.size());
  // Leaves before the view is touched, so that LoadOptions can hide the column.
  if (count == 0) return false;

  VerticleScrollHandler& view = GenerateVerticleScrollTemplateForSubObjects(column);
  view.Show();
  // For a new column this creates an empty list. GenerateChoiceSkin adds to the same list below,
  // and the reference stays valid because a map doesn't move its values.
  const auto& reserved = GeneratedScrollsChoiceObject[column];
  // Hides what is left over from a longer list. If 6 options exist and 4 are needed, those with
  // the indices 4 and 5 are hidden and kept for later.
  for (int i = count; i < int(reserved.size()); ++i) {
    reserved[i]->SetNotSelect();
    reserved[i]->Object().SetActive(false);
  }

  // Has to run before the next column is built, since it may correct the index that GetTaskChoices
  // follows.
  const int selected = SelectedIndexIn(column, count);
  for (int i = 0; i < count; ++i) {
    ChoiceSkinOption& option = GenerateChoiceSkin(column, i);
    if (IsMapObjectScroll) {
      option.SetChoiceTextAndImage(&CurrentSelectedMaintask->MapObjectTask.AllTaskChoices[i]);
    } else {
      option.SetChoiceTextAndImage(&choices[i]);
    }
    option.SetOptionID(i, column);
    option.SetSpineID(CurrentSelectedMaintask->SpineTaskChoices.SpinePlayData.SpineId);
    option.SetParentID(column);
    if (i == selected) currentChoiceSkinOption = &option;
    i == selected ? option.SetSelected() : option.SetNotSelect();
  }
  if (!keepsPosition) ScrollSoon(view, selected, count);
  return true;
}

// Returns the index of the selected option in a column. If the saved index is too large, selects the first option
// instead. The saved choice then changes too, so that the player gets what the panel shows.
int MakeOverChoiceScrollGenerator::SelectedIndexIn(int column, int count) {
  CharacterSelectedSkinDataModel& record = *CurrentDataModel;
  int& index = column == 0 ? record.C1 : column == 1 ? record.C2.Item1 : record.C3.Item1;
  // The index can be too large, for example if the first column has one option and that has no
  // name. BeginRecord sets `C1` to 1, but the count is 1 too, so the index falls back to 0.
  if (index >= 0 && index < count) return index;
  // `CurrentDataModel` has no index for the fourth column.
  return column == kColumns - 1 ? 0 : index = 0;
}

VerticleScrollHandler& MakeOverChoiceScrollGenerator::GenerateVerticleScrollTemplateForSubObjects(int column) {
  VerticleScrollHandler& view = *VirticleScrollTemplate.at(column);
  // GenerateChoiceSkin takes the parent of new options from this map, so the column must be
  // entered before its options are made. TurnOnUI and TurnOffUI also go through this map.
  GeneratedScrollsObject[column] = &view;
  view.Object().SetActive(true);
  return view;
}

ChoiceSkinOption& MakeOverChoiceScrollGenerator::GenerateChoiceSkin(int column, int index) {
  auto& reserved = GeneratedScrollsChoiceObject[column];
  // Creates at most one option per call, so the indices of a column must be asked for in order
  // from 0. With 3 options in reserve, index 3 adds one, but index 5 would read past the end.
  if (index == int(reserved.size())) {
    GameObject* const parent = GeneratedScrollsObject[column]->GetChoiceSkinParentTransform();
    reserved.push_back(ChoiceSkinTemplate->Spawn<ChoiceSkinOption>(parent));
    reserved.back()->Object().SetName(Concat("option-", index));
  }
  ChoiceSkinOption& option = *reserved[index];
  // A reused option still has the data of an earlier choice, so it is cleared before BuildColumn
  // fills it.
  option.ClearDataAndReset();
  option.Object().SetActive(true);
  return option;
}

void MakeOverChoiceScrollGenerator::TurnOffNotInUseSubScrolls(int StartID) {
  for (const auto& [column, view] : GeneratedScrollsObject) {
    // A `StartID` of 1 leaves the first column and hides the others that are still active.
    if (column >= StartID && view->Object().IsActive()) view->Hide();
  }
}

// Follows the selected indices down the tree by calling itself for the column before. With `C1` at
// 2 and `C2.Item1` at 0, the third column holds what lies below the first option of the third
// choice. The span points into the episode's tasks, so it must not be kept after LeaveEpisode.
std::span<const CharacterChoices> MakeOverChoiceScrollGenerator::GetTaskChoices(int ScrollId) const {
  if (!CurrentSelectedMaintask) return {};
  if (ScrollId == 0) return CurrentSelectedMaintask->SpineTaskChoices.SpineChoicesData;
  if (!CurrentDataModel) return {};
  const CharacterSelectedSkinDataModel& record = *CurrentDataModel;
  // Doesn't check whether the second column is open. BuildColumn does that, so other callers can
  // see what lies below the first pick while the column is still closed.
  if (ScrollId == 1) return ChoicesBelow(GetTaskChoices(0), record.C1);
  if (ScrollId == 2 && record.C2.Item2) return ChoicesBelow(GetTaskChoices(1), record.C2.Item1);
  if (ScrollId == 3 && record.C3.Item2) return ChoicesBelow(GetTaskChoices(2), record.C3.Item1);
  return {};
}

int MakeOverChoiceScrollGenerator::MapTaskChoicesCount() const {
  return CurrentSelectedMaintask ? int(CurrentSelectedMaintask->MapObjectTask.AllTaskChoices.size()) : 0;
}

bool MakeOverChoiceScrollGenerator::IsAnyChoiceScrollIsAvalible() const {
  return std::ranges::any_of(GeneratedScrollsObject,
                             [](const auto& column) { return column.second->Object().IsActiveInTree(); });
}

bool MakeOverChoiceScrollGenerator::IsCutsceneRunning() const {
  return _cutsceneManager && _cutsceneManager->IsAnyCutsceneRunning();
}

bool MakeOverChoiceScrollGenerator::IsCutsceneTaskPlaying() const {
  // The ids differ as soon as the player has moved to another tab, because GenerateNewDataModel
  // then loads that task's record.
  return IsCutsceneRunning() && CurrentDataModel && CurrentDataModel->T_ID == PlayTaskID;
}

int MakeOverChoiceScrollGenerator::CharacterId() const {
  const SpinePlayData* const view = CurrentSelectedMaintask->GetSpinePlayerData();
  // A task without a view gives 0, and Character looks up the guest with that id.
  return view ? view->SpineId : 0;
}

SpineTextureChange* MakeOverChoiceScrollGenerator::Character() const {
  return EpisodeController->spinesViewHandler->GetTargetSpine(CharacterId());
}

void MakeOverChoiceScrollGenerator::ChoiceTempSlotToggle(const MainTask& Task,
                                                         SpineTextureChange* spineTextureChange) const {
  ToggleTempSlots(Task, spineTextureChange, true);
}

void MakeOverChoiceScrollGenerator::ChoiceTempSlotToggleReset(const MainTask& Task,
                                                              SpineTextureChange* spineTextureChange) const {
  ToggleTempSlots(Task, spineTextureChange, false);
}

void MakeOverChoiceScrollGenerator::ToggleTempSlots(const MainTask& task, SpineTextureChange* character,
                                                    bool open) const {
  const SpinePlayData* const view = task.GetSpinePlayerData();
  if (!character || !view) return;
  const auto isWorn = [&](const std::string& slot) {
    return EpisodeController->episodesSpinesController->GetSpineSlotState(view->SpineId, slot);
  };
  // Slots that already are as the task wants them are skipped. Otherwise the reset would take off
  // an added slot that the guest really wears. If a removed slot is worn, opening toggles it to
  // false and the reset toggles it back to true. Both calls test what is worn, so the reset
  // reaches the same slots only if that hasn't changed in between.
  for (const auto& [removed, added] : task.SpineTaskChoices.CharSlotChangeOnStart) {
    if (!added.empty() && !isWorn(added)) character->ToggleAttachment(added, open);
    if (!removed.empty() && isWorn(removed)) character->ToggleAttachment(removed, !open);
  }
}

void MakeOverChoiceScrollGenerator::StopBlinking() {
  for (const auto& [column, options] : GeneratedScrollsChoiceObject) {
    for (const auto& option : options) option->FinishBlickPart();
  }
}

void MakeOverChoiceScrollGenerator::SetMainOptionSelected(int MainTaskID) {
  for (const auto& option : GeneratedMainChoiceOptions) {
    // If no tab has this id, all tabs end up unselected.
    option->MainTaskID == MainTaskID ? option->SetSelected() : option->SetNotSelect();
  }
}

void MakeOverChoiceScrollGenerator::ChangeMainTaskChoice(const MainTask* task) {
  if (!task || !CurrentSelectedMaintask) return;
  // Furniture needs no farewell to the old tab: there are no slots to put back and no guest to
  // change, so the new record is loaded and the camera moves.
  if (IsMapObjectScroll) {
    GenerateNewDataModel(*task);
    return MoveCameraTo(*task);
  }
  // Must come first, while `CurrentSelectedMaintask` and `CurrentDataModel` still belong to the
  // old tab. GenerateNewDataModel replaces both.
  LeaveCharacterTask();
  tempC2 = tempC3 = 0;
  ShowViewOf(*task);
  GenerateNewDataModel(*task);
}

// Leaves a tab with options for the guest. What happens to options that were picked there without an OK:
// - If a cutscene waits for this task, they are remembered, but not yet recorded as the guest's look.
// - If the panel had opened with this tab, they are dropped.
// - On a tab that was opened later, they stay in memory until OK stores them or the close button drops them.
void MakeOverChoiceScrollGenerator::LeaveCharacterTask() {
  const MainTask& task = *CurrentSelectedMaintask;
  // Applies a waiting pick now, while its own task is still selected. Later, LoadOptions would
  // drop it.
  delayedPick.Complete();
  StopBlinking();
  if (!IsCutsceneTaskPlaying()) {
    CurrentDataModel = EpisodeController->SpineDataController->GetDataModelFor(task.EpisodeID, task.MainTaskID);
    EpisodeController->SetSelectedSpineSlotDataToSpine(task.EpisodeID, task.MainTaskID);
  }
  ChoiceTempSlotToggleReset(task, Character());
  RememberChoice();
}

void MakeOverChoiceScrollGenerator::ShowViewOf(const MainTask& task) {
  SpinesViewHandler& stage = *EpisodeController->spinesViewHandler;
  const SpinePlayData* const view = task.GetSpinePlayerData();
  if (!view) return stage.SetRoomView(true);
  // The same guest in front of the same background allows a smooth move. Any other change is a
  // cut, hidden by a fade if there is a provider for it.
  if (view->SpineId == SpineID && view->BackgroundID == BackgroundID) {
    return stage.SetAnimatedCurrentSpineView(*view, kTaskSwitchSeconds);
  }
  // Noted at once and not inside `cut`, so that another change of tabs during the fade is compared
  // with the view that is about to appear.
  SpineID = view->SpineId;
  BackgroundID = view->BackgroundID;
  const Callback<> cut(&stage, [&stage, view] { stage.SetCurrentSpineViewAndGetSpine(*view); });
  FadeEffectProvider::Instance ? FadeEffectProvider::Instance->DoCustomSpeedFadeInOut(0, 0, cut, {}) : cut();
}

void MakeOverChoiceScrollGenerator::MoveCameraTo(const MainTask& task) {
  if (CameraController::instance) CameraController::instance->LookAt(task.MapObjectTask, kCameraSeconds);
}

void MakeOverChoiceScrollGenerator::GenerateNewDataModel(const MainTask& task) {
  CurrentDataModel = EpisodeController->SpineDataController->GetDataModelFor(task.EpisodeID, task.MainTaskID);
  // FollowRoom, Character and LoadOptions read the selected task, so it has to change before they
  // run.
  CurrentSelectedMaintask = &task;
  CharacterSelectedSkinDataModel& record = *CurrentDataModel;
  const int columns = EpisodeController->mainTaskLockUnlockHandler->GetMainTaskChoiceColumnID(task.MainTaskID);
  // The flags are only set here and not cleared, so a column that is open in the record stays open
  // even if the count is lower.
  if (columns >= 2) record.C2.Item2 = true;
  if (columns >= 3) record.C3.Item2 = true;
  IsMapObjectScroll ? FollowRoom() : ChoiceTempSlotToggle(task, Character());
  // `record` is the object that FollowRoom may just have changed, so for furniture `C1` is the
  // option that stands in the room.
  LoadOptions(record.C1, record.C2.Item1, record.C3.Item1, false, false, kNoColumn);
}

void MakeOverChoiceScrollGenerator::TurnOnUI() {
  // The panel may still be closing after the last choice. Stop that, or it would hide the choice that opens now.
  closing.Kill();
  fading.Kill();
  for (const auto& [column, view] : GeneratedScrollsObject) view->Show();
  CanvasGroup->SetShown(true);
  OnOpenScroll.Raise();
}

void MakeOverChoiceScrollGenerator::TurnOffUI() {
  delayedPick.Kill();
  OnCloseScroll.Raise();
  MainVirticleScrollTemplate->Hide();
  for (const auto& [column, view] : GeneratedScrollsObject) view->Hide();
  fading.Kill();
  fading = Tween::Fade(CanvasGroup, 0, kPanelFadeSeconds);
  // Taps stop at once, although the fade takes half a second. IsOpen is false from here on too, so
  // the panel counts as closed while it is still visible.
  CanvasGroup->SetInteractable(false);
  CanvasGroup->SetTakesTouches(false);
}

void MakeOverChoiceScrollGenerator::LeaveEpisode() {
  // Asked before anything else, because the steps below close the panel and give touches back,
  // which changes both answers.
  const bool isInUse = IsOpen() || IsPlaying();
  // Show the next episode's room as a whole, not zoomed in on a piece of furniture.
  if (CameraController::instance && isInUse) CameraController::instance->ResetData(0);
  // Comes before the pointers are cleared, so that no step of the old choice runs without its
  // task.
  playing = std::make_unique<Tracked>();
  SetInput(true);
  if (IsOpen()) TurnOffUI();
  if (isInUse && !IsCutsceneRunning()) ShowHudSoon();
  // Clear the hidden options. They would keep pointers to the episode's tasks, and its pictures in memory.
  for (const auto& [column, options] : GeneratedScrollsChoiceObject) {
    for (const auto& option : options) option->ClearDataAndReset();
  }
  for (const auto& option : std::exchange(GeneratedMainChoiceOptions, {})) option->Object().Destroy();
  CurrentSelectedMaintask = nullptr;
  SelectedChoiceData = nullptr;
  SelectedMapChoiceData = nullptr;
  CurrentDataModel = nullptr;
  // Call the callback a little later, when the next episode is open. It may start a task at once.
  if (!IsTaskPlayedSuccess) return;
  // The exchange empties the member before the wait begins, so the callback is answered once, and
  // a task that it starts can store its own. The wait belongs to the panel and not to `playing`,
  // so a new replacement of `playing` doesn't end it.
  Tween::After(this, kShortWait, [answer = std::exchange(IsTaskPlayedSuccess, {})] { answer(false); });
}

bool MakeOverChoiceScrollGenerator::IsOpen() const { return CanvasGroup->IsInteractable(); }

void MakeOverChoiceScrollGenerator::TestOpenPlayMainTask() {
  const MainTask* const task = FindTask(TestOpenUnlockTaskId);
  if (!task) return;
  // An episode is surely open here, because FindTask finds nothing without one.
  SpinesViewHandler& stage = *EpisodeController->spinesViewHandler;
  if (const SpinePlayData* const view = task->GetSpinePlayerData()) {
    stage.SetCurrentSpineViewAndGetSpine(*view);
  } else {
    stage.SetRoomView(true);
  }
  PlayTask(EpisodeController->EpisodeID, TestOpenUnlockTaskId, task, {});
}

void MakeOverChoiceScrollGenerator::TestOpenScroll() {
  // The task is null on purpose: the private PlayTask looks it up by its id and gives up if there
  // is none.
  if (EpisodeController) PlayView(EpisodeController->EpisodeID, TestOpenUnlockTaskId, nullptr);
}
