/*
 * Answers the cloud save's questions about the story and brings restored progress into the running
 * game. What is paid or unfinished is worked out from the quest tables, the saved record and the
 * list of owed scenes. The injected managers are used directly, whereas those reached through
 * `Instance` may be absent in the current scene, and their step is then skipped. After a merge of
 * owed scenes, a counter tells the caller whether the running cutscene has lost its place in the
 * list.
 */
#include "game/meta/saved/SavedStoryProvider.h"

#include "engine/files/Assets.h"
#include "engine/objects/Scenes.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/commands/SkinSetCollection.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/GuestPicture.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/EpisodeSpineAllTaskDataController.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/meta/mansion/episodes/AreaChangeRefreshController.h"
#include "game/meta/mansion/episodes/TasksUIManager.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/OwedScenes.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"

namespace {

// Returns 1 if the running cutscene is an owed one, otherwise 0. A scene is owed from the moment it is due until the
// player has watched it to the end.
int CountRunningOwedScenes() {
  const Ref<CutsceneManager> cutscenes = CutsceneManager::Instance;
  if (!cutscenes || !cutscenes->currentCutscene) return 0;
  return int(std::ranges::count(OwedScenes::All(), cutscenes->currentCutscene->CutsceneName, &OwedScenes::Entry::name));
}

}  // namespace

void SavedStoryProvider::Describe(Description<SavedStoryProvider>& type) {
  type.Inject(&SavedStoryProvider::quests)
      .Inject(&SavedStoryProvider::storyData)
      .Inject(&SavedStoryProvider::characters);
}

void SavedStoryProvider::StoreRooms() {
  for (const MyTaskDataSaveForArea* const room : Scenes::FindAll<MyTaskDataSaveForArea>()) {
    // A room with no entry or just one is skipped, so nothing is written for it.
    if (room->MyData.size() > 1) room->SaveData();
  }
}

void SavedStoryProvider::StoreChoices() {
  // While the player tries options on the guest, some of them are in memory already. The close button must still be
  // able to drop them.
  const Ref<MakeOverChoiceScrollGenerator> panel = MakeOverChoiceScrollGenerator::Instance;
  // A panel that is open for a map object doesn't hold up the saving.
  if (panel && panel->IsOpen() && !panel->IsMapObjectScroll) return;
  if (const Ref<EpisodeSpineAllTaskDataController> choices = EpisodeSpineAllTaskDataController::Instance) {
    choices->SaveAllModelToDatabase();
  }
}

std::vector<int> SavedStoryProvider::TasksOfArea(int area) const {
  std::vector<int> tasks;
  for (const StoryQuest& place : storyData->GetStoryQuestCollection()->StoryQuests) {
    // Only places of the wanted area are looked up. A place whose quest isn't in the collection
    // adds no tasks.
    const QuestPtr quest = place.AreaNo == area ? quests->questCollection->FindQuestById(place.QuestId) : nullptr;
    if (!quest) continue;
    for (const MyTaskPtr& task : quest->Tasks) tasks.push_back(task->Id);
  }
  return tasks;
}

std::map<int, int> SavedStoryProvider::PaidTasks(const KovrinQuestsData& record) const {
  std::map<int, int> paid;
  const auto pay = [&](int taskId) {
    // The price comes from the present quest collection, not from the record. Tasks that the
    // collection doesn't know are left out, and a task that is met twice still has one entry in
    // the map.
    if (const MyTaskPtr task = quests->questCollection->FindTask(taskId)) paid[taskId] = task->TaskPrice().Value;
  };
  for (const auto& [id, state] : record.CompletedQuests) {
    // A completed quest counts as paid in full, so all its tasks are taken from the collection. An
    // id that can't be read as a number is looked up as quest 0. If no quest is found, the empty
    // list ends the loop at once.
    const QuestPtr quest = quests->questCollection->FindQuestById(ReadTaskNumber(id).value_or(0));
    for (const MyTaskPtr& task : quest ? quest->Tasks : std::vector<MyTaskPtr>()) pay(task->Id);
  }
  for (const auto& [id, quest] : record.Quests) {
    for (const KovrinTaskItemData& task : quest.Tasks) {
      // This relies on the order of TaskStateEnum: each state after InProgress counts as paid.
      // Keep that in mind when adding a state.
      if (TaskStateEnum(task.TaskState) > TaskStateEnum::InProgress) pay(task.TaskId);
    }
  }
  return paid;
}

// In front of `::` the compiler ignores functions, so `OwedScenes::Share` refers to the scope from
// OwedScenes.h and not to this method of the same name.
std::string SavedStoryProvider::OwedScenes(const std::string& before) const { return OwedScenes::Share(before); }

bool SavedStoryProvider::IsChoiceUnfinished(const std::string& key) const {
  return std::ranges::any_of(OwedScenes::PaidTasks(), [&](int task) {
    // The prefix is compared together with the number. As long as the prefix doesn't end with a
    // digit, task 3 doesn't match a key that ends with the prefix and 13.
    return key.ends_with(Concat(EpisodeSpineAllTaskDataController::TaskPrefix, task));
  });
}

bool SavedStoryProvider::IsRoomUnfinished(int area) const {
  const std::vector<int> tasks = TasksOfArea(area);
  // One task in both lists is enough. The area's tasks need a named variable, because the search
  // returns an iterator into that list, which is then compared with the list's own end.
  return std::ranges::find_first_of(tasks, OwedScenes::PaidTasks()) != tasks.end();
}

void SavedStoryProvider::MergeInterruptedLook(const std::string& key,
                                              const std::function<std::string(const std::string&)>& merge) {
  OwedScenes::MergeLook(key, merge);
}

void SavedStoryProvider::MergeOwedScenes(const std::string& theirs, const std::string& before) {
  // Count before the merge, because the merge can change the list. If the running cutscene was
  // owed and no longer is, the count falls from 1 to 0 and the scene is outdated. A cutscene that
  // wasn't owed before gives 0 here and can't raise the counter.
  const int owed = CountRunningOwedScenes();
  OwedScenes::Merge(theirs, before);
  if (CountRunningOwedScenes() < owed) ++outdatedScenes;
}

void SavedStoryProvider::DropOwedScenes() { OwedScenes::DropAll(); }

void SavedStoryProvider::DropGuestPicture(const std::string& choiceKey) {
  const auto tasks = Assets::Load<SkinSetCollection>(SkinSetCollection::kPath);
  if (!tasks) return;
  for (const SkinSetData& task : tasks->skinSets) {
    // The key is built anew for each row and compared as a whole, so nothing here has to take a
    // key apart. A decoration task leaves the guest's picture alone.
    const bool isMeant = EpisodeSpineAllTaskDataController::GetSaveKey(task.areaNo, task.MainTaskID) == choiceKey;
    if (isMeant && task.TaskType != MakeOverTaskType::Decoration) GuestPicture::Forget(task.areaNo);
  }
}

void SavedStoryProvider::ShowRestoredRoom(int area) {
  // Include rooms that are switched off. Otherwise such a room would show its old states when the player enters it, and
  // overwrite the restored ones.
  for (const MyMapTaskController* const room : Scenes::FindAll<MyMapTaskController>(true)) {
    MyTaskDataSaveForArea& states = *room->GetDataSaveSystem();
    if (states.AreaIndex != area) continue;
    // Load first, so that the room is handed the restored states and not those it held in memory.
    states.LoadData();
    room->SaveAreaData(states.MyData);
  }
}

void SavedStoryProvider::SkipIntroduction() {
  for (const char* const mark : {DBKeys::GameStartFirstTime2, DBKeys::GameLongVideoKey, DBKeys::GameStartFirstTime}) {
    // Each mark is stored with its own name as the value.
    SPrefs::SetString(mark, mark);
  }
  TasksUIManager::SkipFirstTaskHint();
}

void SavedStoryProvider::RefreshActiveArea() {
  // In a scene without this controller there is nothing to refresh, and the call has no effect.
  if (const Ref<AreaChangeRefreshController> areas = AreaChangeRefreshController::Instance) {
    areas->OnAreaChanged(MyDB::GetIntData(DBKeys::ActiveAreaNo), true);
  }
}

void SavedStoryProvider::ForgetStory() {
  // The flag is static, so it is cleared even if there is no QuestTaskController at the moment.
  // This method doesn't set it again.
  QuestTaskController::canSyncData = false;
  characters->ClearUnlockCharacter();
  // This is a copy of the list. DeactivateQuest may change the original, which would upset a loop
  // that runs over it. The quests are deactivated from the last to the first.
  const auto inPlay = quests->activeQuestCollection->activeQuestList;
  for (auto quest = inPlay.rbegin(); quest != inPlay.rend(); ++quest) quests->DeactivateQuest((*quest)->Id, false);
  if (const Ref<QuestTaskController> story = QuestTaskController::Instance) {
    story->ActiveAreaNo = 1;
    story->SetActiveEpisodeNo(1);
  }
}
