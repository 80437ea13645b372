/*
 * Brings back an episode's saved look when its object is enabled, switches between its views and
 * stores the player's choices. Enabling only starts a timer. When it fires, Restore loads the
 * saved data, catches up with the story, dresses the characters and sets the main screen's
 * buttons, in that order. Choices come from SpineDataController or straight from the database, and
 * Dress hands them to SpineDataLoader. The flag isRestored is true only between the end of Restore
 * and the next disabling, and StoreLook relies on it.
 */
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

#include "engine/draw/Screen.h"
#include "engine/inject/Container.h"
#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"
#include "game/meta/cutscenes/engine/GuestPicture.h"
#include "game/meta/makeover/characters/MakeoverCharSpineDataLoader.h"
#include "game/meta/makeover/characters/MakeoverEpisodesSpinesController.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/DirectSpinePlayDataSave.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"
#include "game/meta/makeover/episodes/MakeOverRoomManager.h"
#include "game/meta/makeover/episodes/MakeOverUIButtonsManager.h"
#include "game/meta/makeover/episodes/MakeoverTaskProgressMaintaner.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/StoryQuestCollection.h"

REGISTER(MakeOverSalonManager);
REGISTER(MakeOverDressUpManager);
REGISTER(MakeoverEpisodeController);

namespace {

// How many seconds after a change the guest's picture is drawn. By then the view has zoomed out, and slots that were
// hidden only during a choice are back.
constexpr float kPictureDelay = 2;

}  // namespace

void MakeoverEpisodeController::Describe(Description<MakeoverEpisodeController>& type) {
  using Self = MakeoverEpisodeController;
  type.Field("salon", &Self::salon)
      .Field("dressUp", &Self::dressUp)
      .Field("room", &Self::room)
      .Field("characterView", &Self::characterView)
      .Field("_salonManager", &Self::_salonManager)
      .Field("_roomManager", &Self::_roomManager)
      .Field("_dressUpManager", &Self::_dressUpManager)
      .Field("AllMainTasksHolder", &Self::AllMainTasksHolder)
      .Field("SpineDataController", &Self::SpineDataController)
      .Field("SpineDataLoader", &Self::SpineDataLoader)
      .Field("episodesSpinesController", &Self::episodesSpinesController)
      .Field("characterSpinePlayableController", &Self::characterSpinePlayableController)
      .Field("spinesViewHandler", &Self::spinesViewHandler)
      .Field("makeoverTaskProgressMaintaner", &Self::makeoverTaskProgressMaintaner)
      .Field("directSpinePlayDataController", &Self::directSpinePlayDataController)
      .Field("mainTaskLockUnlockHandler", &Self::mainTaskLockUnlockHandler)
      .Field("EpisodeID", &Self::EpisodeID)
      .Inject(&Self::_extendedQuestManager)
      .Inject(&Self::signalBus);
}

void MakeoverEpisodeController::OnEnabled() {
  AllMainTasksHolder->FillData();
  Instance = this;
  restoring = Tween::After(this, kRestoreDelay, &MakeoverEpisodeController::Restore);
}

// Stops a restore that is still waiting, so an episode hidden within the delay isn't restored
// while hidden. Clearing the flag makes StoreLook do nothing until the next Restore has finished.
void MakeoverEpisodeController::OnDisabled() {
  restoring.Kill();
  isRestored = false;
  // Once another episode has put itself into the choice panel, this one must leave the panel
  // alone.
  const auto scroll = MakeOverChoiceScrollGenerator::Instance;
  // If this episode is being destroyed, the choice panel's reference to it already reads as null.
  if (scroll && (!scroll->EpisodeController || scroll->EpisodeController.Get() == this)) scroll->LeaveEpisode();
}

// The order matters. CatchUpWithStory asks mainTaskLockUnlockHandler whether this is an earlier
// area, so the handler gets its number and data first. SetButtonState reads the chosen columns
// from the same handler, so it comes after both.
void MakeoverEpisodeController::Restore() {
  if (const auto scroll = MakeOverChoiceScrollGenerator::Instance) scroll->EpisodeController = this;
  directSpinePlayDataController->SetEpisodeID(EpisodeID);
  mainTaskLockUnlockHandler->EpisodeID = EpisodeID;
  if (episodesSpinesController) episodesSpinesController->LoadDatas();
  mainTaskLockUnlockHandler->LoadData();
  CatchUpWithStory();
  LoadSavedSpineStates();
  LoadSavedMapStates();
  if (episodesSpinesController) episodesSpinesController->Init();
  if (spinesViewHandler) spinesViewHandler->SetDefault();
  SetButtonState();
  signalBus->SubscribeWhileEnabled<CutsceneSignal>(this, &MakeoverEpisodeController::OnCutscene);
  isRestored = true;
  KeepGuestPictureSoon();
}

void MakeoverEpisodeController::KeepGuestPictureSoon() const {
  duePicture.Kill();
  if (Screen::IsStarted()) duePicture = Tween::After(this, kPictureDelay, &GuestPicture::Keep);
}

void MakeoverEpisodeController::CatchUpWithStory() {
  const std::vector<StoryQuest> quests = _extendedQuestManager->GetAllAvailableQuests(EpisodeID);
  // minmax below needs at least one quest.
  if (quests.empty()) return;
  // These tasks are paid, but the cutscenes that carry them out are still to be played.
  const std::vector<int> owed = OwedScenes::PaidTasks();
  // An owed task counts as not done, even in an earlier area. The other tasks of an earlier area
  // count as done without asking the quest manager.
  const auto isDone = [&](int task) {
    if (std::ranges::count(owed, task) > 0) return false;
    return mainTaskLockUnlockHandler->IsPreviousArea() || Container::Process().Get<MyQuestManager>()->IsTaskDone(task);
  };
  // The quests may come in any order. IDs 12, 10 and 15 give the range 10 to 15.
  const auto [first, last] = std::ranges::minmax(quests, {}, &StoryQuest::QuestId);
  makeoverTaskProgressMaintaner->GenerateData(first.QuestId, last.QuestId, EpisodeID, isDone);
}

// Reacts only to the end of a cutscene. The buttons are then worked out again, and a new picture
// becomes due.
void MakeoverEpisodeController::OnCutscene(const CutsceneSignal& signal) {
  if (signal.IsStarted) return;
  SetButtonState();
  KeepGuestPictureSoon();
}

void MakeoverEpisodeController::SetEpisodeView(MakeOverSceneViewType view) {
  using enum MakeOverSceneViewType;
  // The room view keeps the salon object active too, while the dressing room is shown alone. Any
  // other value leaves the three objects as they are, but is still stored below.
  if (view == Salon || view == DressUp || view == Room) {
    salon->SetActive(view != DressUp);
    dressUp->SetActive(view == DressUp);
    room->SetActive(view == Room);
  }
  CurrentView = view;
  // MakeoverAllEpisodeManager::GenerateInitialEpisode reads this pair to return to the last view.
  // It uses the view only if the episode matches the story's, so write both together.
  MyDB::SETDATA(DBKeys::SelectedEpisode, EpisodeID);
  MyDB::SETDATA(DBKeys::SelectedEpisodeView, int(view));
}

// Also true in the room view, because SetEpisodeView keeps the salon active there. False while a
// parent object is inactive.
bool MakeoverEpisodeController::IsSaloonActive() const { return salon->IsActiveInTree(); }

TaskIndex MakeoverEpisodeController::GetChoiceSelectionSaloonTasksOfSpine() const {
  return AllMainTasksHolder->GetChoiceSelectionCharacterSaloonTask();
}

TaskIndex MakeoverEpisodeController::GetChoiceSelectionDressUpTasksOfSpine() const {
  return AllMainTasksHolder->GetChoiceSelectionCharacterDressUpTask();
}

TaskIndex MakeoverEpisodeController::GetChoiceSelectionDecorationsTasks() const {
  return AllMainTasksHolder->GetChoiceSelectionDecorationTask();
}

// Returns the first task, in the order of the index, whose chosen column isn't 0, or -1 if there
// is none. With columns 0, 0 and 3, that is the third task.
int MakeoverEpisodeController::GetChoiceTaskId(const TaskIndex& TasksIndex) const {
  for (const auto& [id, index] : TasksIndex) {
    if (mainTaskLockUnlockHandler->GetMainTaskChoiceColumnID(id) != 0) return id;
  }
  return -1;
}

// A view counts as unlocked when its choice task ID is 0 or more. The setters only store the
// flags, so InitializeUIButtons must come last.
void MakeoverEpisodeController::SetButtonState() {
  const Ref<MakeOverUIButtonsManager> buttons = MakeOverUIButtonsManager::instance;
  if (!buttons) return;
  buttons->SetSalonButtonState(GetSaloonChoiceTaskID() >= 0);
  buttons->SetDressupButtonState(GetDressUpChoiceTaskID() >= 0);
  buttons->SetDecorationButtonState(GetDecorationChoiceTaskID() >= 0);
  buttons->InitializeUIButtons();
}

void MakeoverEpisodeController::LoadSavedSpineStates() {
  LoadSavedChoices(GetAllSaloonTasksOfSpine());
  LoadSavedChoices(GetAllDressUpTasksOfSpine());
}

// Dress skips tasks that are map objects, so their choices are loaded here but not put on a
// character.
void MakeoverEpisodeController::LoadSavedMapStates() { LoadSavedChoices(GetAllDecorationsTasks()); }

void MakeoverEpisodeController::LoadSavedChoices(const TaskIndex& tasks) {
  const auto taskAt = [this](int index) { return GetMainTaskByIndex(index); };
  for (const SavedChoicePtr& choice : SpineDataController->LoadAllSavedModel(EpisodeID, tasks, taskAt)) {
    SetSavedSpineSlotDataToSpine(EpisodeID, choice->T_ID);
  }
}

// Applies the choice stored in the database. The parameter EpisodeID hides the member of the same
// name, here and in the next method.
void MakeoverEpisodeController::SetSavedSpineSlotDataToSpine(int EpisodeID, int MainTaskID) {
  const SavedChoicePtr choice = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(EpisodeID, MainTaskID);
  Dress(choice.get(), choice ? choice->T_ID : MainTaskID);
}

// Takes the choice from SpineDataController instead of reading the database.
void MakeoverEpisodeController::SetSelectedSpineSlotDataToSpine(int EpisodeID, int MainTaskID) {
  Dress(SpineDataController->GetDataModelFor(EpisodeID, MainTaskID).get(), MainTaskID);
}

// A null choice is passed on to the loader. Unknown tasks and map objects are ignored.
void MakeoverEpisodeController::Dress(const CharacterSelectedSkinDataModel* choice, int taskId) {
  const MainTask* const task = AllMainTasksHolder->GetMainTaskByID(taskId);
  if (!task || task->IsMapObjectTask || !SpineDataLoader) return;
  SpineDataLoader->LoadDataOfGivenMainObject(choice, task->SpineTaskChoices);
}

void MakeoverEpisodeController::LoadSavedSpineStatesForChatCharacter(SpineTextureChange* spineTextureChange,
                                                                     int spineId) {
  for (const TaskIndex* const tasks : {&GetAllSaloonTasksOfSpine(), &GetAllDressUpTasksOfSpine()}) {
    for (const auto& [id, index] : *tasks) {
      const SavedChoicePtr choice = EpisodeSpineAllTaskDataController::LoadModelFromDatabase(EpisodeID, id);
      // Unlike Dress, this skips a task without a saved choice.
      if (!choice || !SpineDataLoader) continue;
      SpineDataLoader->LoadDataOfGivenMainObjectTOChatSpine(choice.get(), GetMainTaskByIndex(index)->SpineTaskChoices,
                                                            spineTextureChange, spineId);
    }
  }
}

// Takes the task first and the episode second, the reverse of the two Set methods above. Both are
// ints, so the compiler won't notice a swap.
void MakeoverEpisodeController::SaveModelToDatabase(int MainTaskID, int EpisodeID) const {
  SpineDataController->SaveModelToDatabase(MainTaskID, EpisodeID);
}

void MakeoverEpisodeController::SaveAllModelToDatabase() const {
  SpineDataController->SaveAllModelToDatabase();
  KeepGuestPictureSoon();
}

void MakeoverEpisodeController::SaveEpisodeSpineData() const {
  if (episodesSpinesController) episodesSpinesController->SaveDatas();
}

// Before Restore has finished, the saved look isn't fully loaded, and storing could overwrite it
// with incomplete data.
void MakeoverEpisodeController::StoreLook() const {
  if (!isRestored) return;
  SaveAllModelToDatabase();
  SaveEpisodeSpineData();
  mainTaskLockUnlockHandler->Save();
}

// Stores the choices of the decoration tasks only, and doesn't make a new guest picture due.
// Unlike StoreLook, it doesn't check isRestored.
void MakeoverEpisodeController::SaveCurrentEpisodeSpineProgress() const {
  for (const auto& [id, index] : GetAllDecorationsTasks()) SaveModelToDatabase(id, EpisodeID);
  SaveEpisodeSpineData();
}

// Doesn't refresh the characters or the buttons itself.
void MakeoverEpisodeController::DeleteCurrentEpisodeSavedData() const { SpineDataController->DeleteAllLoadedData(); }
