#include "game/meta/makeover/episodes/MainTaskLockUnlockHandler.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/makeover/episodes/CollectionExtensions.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

REGISTER(MainTaskLockUnlockHandler);

namespace {

auto* UnlockOf(auto& unlocks, int task) {
  return CollectionExtensions::Find(unlocks, [task](const auto& unlock) { return unlock.MainTaskID == task; });
}

bool OffersChoices(int id) {
  const Ref<MakeoverEpisodeController> episode = MakeoverEpisodeController::Instance;
  if (!episode || !episode->AllMainTasksHolder) return false;
  const EpisodeAllMainTaskHolder& tasks = *episode->AllMainTasksHolder;
  const MainTask* const ofRoom = tasks.GetDecorationTaskByID(id);
  if (ofRoom && !ofRoom->MapObjectTask.AllTaskChoices.empty()) return true;
  const auto hasOptions = [](const MainTask* task) { return task && !task->SpineTaskChoices.SpineChoicesData.empty(); };
  return hasOptions(tasks.GetCharacterDressUpTaskByID(id)) || hasOptions(tasks.GetCharacterSaloonTaskByID(id));
}

}  // namespace

void MainTaskLockUnlockHandler::MainTaskUnlockDetails::Describe(
    Description<MainTaskLockUnlockHandler::MainTaskUnlockDetails>& type) {
  type.Field("MainTaskID", &MainTaskLockUnlockHandler::MainTaskUnlockDetails::MainTaskID)
      .Field("MaxColumnUnlocked", &MainTaskLockUnlockHandler::MainTaskUnlockDetails::MaxColumnUnlocked);
}

void MainTaskLockUnlockHandler::Describe(Description<MainTaskLockUnlockHandler>& type) {
  type.Field("EpisodeID", &MainTaskLockUnlockHandler::EpisodeID)
      .Call("PrintData", &MainTaskLockUnlockHandler::PrintData);
}

std::string MainTaskLockUnlockHandler::GetSaveKey(int EpisodeID) {
  return Concat(EpisodePrefix, EpisodeID, EndTaskPrefix);
}

void MainTaskLockUnlockHandler::OnEnabled() {
  GameDelegates::OnLockUnlockUpdate.AddWhileEnabled(this, &MainTaskLockUnlockHandler::FillUnlockedListOnStart);
}

void MainTaskLockUnlockHandler::FillUnlockedListOnStart() {
  UnlockedMainTaskIds.clear();
  const std::string stored = MyDB::GetStringData(GetSaveKey());
  if (stored.empty() || Json::ReadInto(UnlockedMainTaskIds, stored)) return;
  UnlockedMainTaskIds.clear();
  DebugClass::DebugErrorMessage(Json::Error());
}

void MainTaskLockUnlockHandler::Save() const {
  MyDB::SETDATA(GetSaveKey(), Json::Write(UnlockedMainTaskIds), GetTypeClass::StringType());
}

void MainTaskLockUnlockHandler::PrintData() const { DebugClass::DebugErrorMessage(MyDB::GetStringData(GetSaveKey())); }

bool MainTaskLockUnlockHandler::IsPreviousArea() const { return EpisodeID < MyDB::GetIntData(DBKeys::ActiveEpisodeNo); }

int MainTaskLockUnlockHandler::GetMainTaskChoiceColumnID(int MainTaskID) const {
  if (const auto* const unlock = UnlockOf(UnlockedMainTaskIds, MainTaskID)) return unlock->MaxColumnUnlocked;
  return IsPreviousArea() && OffersChoices(MainTaskID) ? 1 : 0;
}

bool MainTaskLockUnlockHandler::IsMainTaskUnlocked(int MainTaskID) const {
  return UnlockOf(UnlockedMainTaskIds, MainTaskID) || GetMainTaskChoiceColumnID(MainTaskID) != 0;
}

void MainTaskLockUnlockHandler::CloseColumns(int MainTaskID) {
  std::erase_if(UnlockedMainTaskIds, [&](const auto& unlock) { return unlock.MainTaskID == MainTaskID; });
}

int MainTaskLockUnlockHandler::UnlockMainTaskAndAddColumnID(int MainTaskID, bool SaveImidiate) {
  const auto* const unlock = UnlockOf(UnlockedMainTaskIds, MainTaskID);
  const int columns = unlock ? std::min(unlock->MaxColumnUnlocked, kMaxColumns) : 0;
  return UnlockMainTaskAndAddColumnIDForMaintainer(MainTaskID, columns + 1, SaveImidiate);
}

int MainTaskLockUnlockHandler::UnlockMainTaskAndAddColumnIDForMaintainer(int MainTaskID, int columnCount,
                                                                         bool SaveImidiate) {
  int answer = 1;
  if (auto* const unlock = UnlockOf(UnlockedMainTaskIds, MainTaskID)) {
    answer = unlock->MaxColumnUnlocked = std::min(columnCount, kMaxColumns);
  } else {
    UnlockedMainTaskIds.push_back(CreateAndGetNewMainTaskUnlockDetailsForMaintainer(MainTaskID, columnCount));
  }
  if (SaveImidiate) Save();
  return answer;
}
