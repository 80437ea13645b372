/*
 * Keeps the player's choices in memory, one for each episode and task, and copies them to and from
 * the local store as JSON. LoadAllSavedModel fills the memory, GetDataModelFor hands out the
 * shared object for a task, and the Save functions write such objects back. As they are shared, a
 * change made through one pointer is seen by everyone who holds the object. After a cloud restore,
 * TakeRestoredChoices refreshes the same objects and lets the episode controller load its states
 * again.
 */
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

REGISTER(EpisodeSpineAllTaskDataController);

namespace {

void StoreChoice(const CharacterSelectedSkinDataModel& choice) {
  Preferences::SetText(EpisodeSpineAllTaskDataController::GetSaveKey(choice.E_ID, choice.T_ID), Json::Write(choice));
}

}  // namespace

void EpisodeSpineAllTaskDataController::Describe(Description<EpisodeSpineAllTaskDataController>& type) {
  type.Field("EpisodeController", &EpisodeSpineAllTaskDataController::EpisodeController);
}

std::string EpisodeSpineAllTaskDataController::GetSaveKey(int EpisodeID, int MainTaskID) {
  // Episode 3 and task 7 give "E_3_T_7". The text between the numbers keeps pairs such as 1, 23
  // and 12, 3 apart.
  return Concat(EpisodePrefix, EpisodeID, TaskPrefix, MainTaskID);
}

SavedChoicePtr EpisodeSpineAllTaskDataController::LoadModelFromDatabase(int EpisodeID, int MainTaskID) {
  const auto stored =
      Json::Read<CharacterSelectedSkinDataModel>(Preferences::GetText(GetSaveKey(EpisodeID, MainTaskID)));
  return stored ? std::make_shared<CharacterSelectedSkinDataModel>(*stored) : nullptr;
}

void EpisodeSpineAllTaskDataController::OnCreated() {
  GameDelegates::OnLockUnlockUpdate.Add(this, &EpisodeSpineAllTaskDataController::TakeRestoredChoices);
}

// The cloud save has just written choices to the local store. Reads them into memory, or the next save would replace
// them with the old ones.
void EpisodeSpineAllTaskDataController::TakeRestoredChoices() {
  for (const SavedChoicePtr& choice : AllMainTaskSelectedScrollSkinData) {
    // Copies the values into the existing object instead of replacing the pointer, so that others
    // who hold it get the restored choice too. If nothing readable is stored, the choice in memory
    // stays.
    if (const SavedChoicePtr stored = LoadModelFromDatabase(choice->E_ID, choice->T_ID)) *choice = *stored;
  }
  // The choices in memory are refreshed even if this returns. Only the reload of the controller's
  // states depends on IsRestored.
  if (!EpisodeController || !EpisodeController->IsRestored()) return;
  EpisodeController->LoadSavedSpineStates();
  EpisodeController->LoadSavedMapStates();
}

SavedChoicePtr EpisodeSpineAllTaskDataController::FindLoaded(int episode, int task) const {
  for (const SavedChoicePtr& choice : AllMainTaskSelectedScrollSkinData) {
    if (choice->E_ID == episode && choice->T_ID == task) return choice;
  }
  return nullptr;
}

SavedChoicePtr EpisodeSpineAllTaskDataController::GetDataModelFor(int EpisodeID, int MainTaskID) {
  if (SavedChoicePtr known = FindLoaded(EpisodeID, MainTaskID)) return known;
  auto choice = std::make_shared<CharacterSelectedSkinDataModel>();
  // Returns before the ids are set and the list is extended, so the caller gets a default choice
  // that no Save function writes.
  if (MainTaskID == -1) return choice;
  choice->E_ID = EpisodeID;
  choice->T_ID = MainTaskID;
  AllMainTaskSelectedScrollSkinData.push_back(choice);
  return choice;
}

void EpisodeSpineAllTaskDataController::AddOrUpdateCharacterSelectedSkinData(SavedChoicePtr DataModel,
                                                                             const Callback<>& callback) {
  // FindLoaded gives null for a new choice, and then nothing is erased. This must come before the
  // next line, which moves DataModel away. A replaced choice goes to the end of the list.
  std::erase(AllMainTaskSelectedScrollSkinData, FindLoaded(DataModel->E_ID, DataModel->T_ID));
  AllMainTaskSelectedScrollSkinData.push_back(std::move(DataModel));
  callback();
}

std::vector<SavedChoicePtr> EpisodeSpineAllTaskDataController::LoadAllSavedModel(
    int EpisodeID, const TaskIndex& keyValuePairs, const std::function<const MainTask*(int)>& GetMainTaskByIndex) {
  std::vector<SavedChoicePtr> loaded;
  for (const auto& [id, index] : keyValuePairs) {
    const MainTask* const task = GetMainTaskByIndex(index);
    // Tasks without a readable choice are skipped, so the result can be shorter than
    // `keyValuePairs`.
    const SavedChoicePtr stored = task ? LoadModelFromDatabase(EpisodeID, task->MainTaskID) : nullptr;
    if (!stored) continue;
    AddOrUpdateCharacterSelectedSkinData(stored);
    loaded.push_back(stored);
  }
  return loaded;
}

void EpisodeSpineAllTaskDataController::SaveModelToDatabase(int MainTaskID, int EpisodeID) const {
  // Does nothing for a task whose choice isn't in memory.
  if (const SavedChoicePtr choice = FindLoaded(EpisodeID, MainTaskID)) StoreChoice(*choice);
}

void EpisodeSpineAllTaskDataController::SaveAllModelToDatabase() const {
  for (const SavedChoicePtr& choice : AllMainTaskSelectedScrollSkinData) StoreChoice(*choice);
}

void EpisodeSpineAllTaskDataController::DeleteAllLoadedData() const {
  // The keys come from the choices in memory, so stored choices that weren't loaded remain.
  // Calling SaveAllModelToDatabase later writes the deleted ones again.
  for (const SavedChoicePtr& choice : AllMainTaskSelectedScrollSkinData) {
    Preferences::Delete(GetSaveKey(choice->E_ID, choice->T_ID));
  }
}
