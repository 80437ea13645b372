#include "game/liveops/dailytasks/DailyTaskDraw.h"

#include <algorithm>

#include "engine/inject/Container.h"
#include "engine/objects/Log.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/AllEvents.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/liveops/common/PlayersLot.h"
#include "game/liveops/dailytasks/DailyTaskDataHandler.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/shell/payouts/Payouts.h"

namespace DailyTaskDraw {

namespace {

constexpr DailyTaskGroup kGroups[kSlots] = {DailyTaskGroup::Candies, DailyTaskGroup::Boosters, DailyTaskGroup::Others};
// The number of levels that must be left for a task that collects candies or uses boosters.
constexpr int kUsualLevels = 3;

const std::vector<DailyTaskTemplate>& TaskTemplates() { return DailyTaskDataHandler::Instance->achievementTemplates; }

std::string SlotKey(int slot) { return Concat(kSlotKey, slot); }

std::string Today() { return GameUtilities::Now().ToText("yyyy-MM-dd"); }

// Returns the tasks that were drawn for the stored day. Leaves out those that the game no longer has.
std::vector<const DailyTaskTemplate*> StoredTasks() {
  std::vector<const DailyTaskTemplate*> tasks;
  for (int slot = 0; slot < kSlots; ++slot) {
    const auto task = std::ranges::find(TaskTemplates(), SPrefs::GetString(SlotKey(slot)), &DailyTaskTemplate::name);
    if (task != TaskTemplates().end()) tasks.push_back(&*task);
  }
  return tasks;
}

std::string GiftOf(int slot) { return Concat("DailyTask ", slot); }

int LevelsFor(const DailyTaskSO::MultiDailyTask& part) {
  using enum DailyTaskType;
  constexpr DailyTaskType kWithoutLevels[] = {Coin, MapTasks, WatchAds, StayInGame};
  if (std::ranges::count(kWithoutLevels, part.taskType) > 0) return 0;
  return part.taskType == CompleteLevels ? part.TargetValue : kUsualLevels;
}

// Whether the player has enough levels and story left for the task, and can watch videos if it asks for that.
bool CanBeFinished(const DailyTaskTemplate& task) {
  const MyQuestManager* const story = Container::Process().Get<MyQuestManager>();
  return std::ranges::all_of(task.TaskData.MultiTaskType, [story](const DailyTaskSO::MultiDailyTask& part) {
    if (const int levels = LevelsFor(part); levels > 0) return LevelCatalogue::HasLevelsLeft(levels);
    if (part.taskType == DailyTaskType::WatchAds) return GameUtilities::HasAdProvider();
    return part.taskType != DailyTaskType::MapTasks || !story || story->CountTasksLeft() >= part.TargetValue;
  });
}

std::vector<const DailyTaskTemplate*> ChoiceFor(int slot, const DailyTaskTemplate* notThis = nullptr) {
  std::vector<const DailyTaskTemplate*> choice;
  for (const DailyTaskTemplate& task : TaskTemplates()) {
    if (task.group == kGroups[slot] && &task != notThis && CanBeFinished(task)) choice.push_back(&task);
  }
  return choice;
}

// Picks a task at random. If the player has an account, the result depends only on the player and the date. So all
// their devices have the same tasks, even without a network. Otherwise one device would lose its tasks and their
// progress in the next sync.
// A swap picks freely.
const DailyTaskTemplate* Draw(const std::vector<const DailyTaskTemplate*>& choice, bool isSwap) {
  const auto lotOf = [today = Today()](const DailyTaskTemplate* task) {
    return PlayersLot::HashFor(Concat(today, " ", task->name));
  };
  if (isSwap || !lotOf(choice.front())) return choice[Random::Range(0, int(choice.size()))];
  return *std::ranges::max_element(choice, {}, lotOf);
}

// Draws and stores a task for the slot. Returns null and leaves the slot empty if the player can finish no task of its
// group.
const DailyTaskTemplate* DrawFor(int slot, const DailyTaskTemplate* notThis = nullptr) {
  const std::vector<const DailyTaskTemplate*> choice = ChoiceFor(slot, notThis);
  const DailyTaskTemplate* const drawn = choice.empty() ? nullptr : Draw(choice, notThis);
  SPrefs::SetString(SlotKey(slot), drawn ? drawn->name : "");
  return drawn;
}

const DailyTaskTemplate* TaskIn(int slot) {
  const std::vector<const DailyTaskTemplate*> tasks = TodaysTasks();
  const auto task = std::ranges::find(tasks, slot, [](const DailyTaskTemplate* one) { return SlotOf(*one); });
  return task == tasks.end() ? nullptr : *task;
}

void ResetAllKey() {
  for (const DailyTaskTemplate& task : TaskTemplates()) task.TaskData.DeleteKeys();
  SPrefs::SetInt(kClaimCountKey, 0);
  SPrefs::DeleteKey(kSwapCountKey);
  SPrefs::DeleteKey("TaskClaimCompleted");
  SPrefs::DeleteKey("TotalDailyTask");
}

}  // namespace

std::vector<const DailyTaskTemplate*> TodaysTasks() {
  if (!DailyTaskDataHandler::Instance || Rounds::IsOver(AllEvents::Daily_Quest)) return {};
  int drawn = 0;
  for (int slot = 0; slot < kSlots; ++slot) drawn += SPrefs::GetString(SlotKey(slot)).empty() ? 0 : 1;
  std::vector<const DailyTaskTemplate*> tasks = StoredTasks();
  return int(tasks.size()) == drawn ? tasks : std::vector<const DailyTaskTemplate*>();
}

int SlotOf(const DailyTaskTemplate& task) { return int(std::ranges::find(kGroups, task.group) - kGroups); }

void MarkClaimsOfOtherDevices() {
  using Task = DailyTaskSO::AchievementTaskData;
  if (!DailyTaskDataHandler::Instance) return;
  for (const DailyTaskTemplate* const task : StoredTasks()) {
    if (task->TaskData.HasMark(Task::Claimed) || !Rounds::IsPaid(AllEvents::Daily_Quest, GiftOf(SlotOf(*task))))
      continue;
    task->TaskData.Mark(Task::Claimed);
    SPrefs::SetInt(kClaimCountKey, SPrefs::GetInt(kClaimCountKey) + 1);
  }
}

LiveEvent::Rewards TakeCompleted() {
  using Task = DailyTaskSO::AchievementTaskData;
  if (!DailyTaskDataHandler::Instance) return {};
  MarkClaimsOfOtherDevices();
  LiveEvent::Rewards rewards;
  for (const DailyTaskTemplate* const task : StoredTasks()) {
    const Task& data = task->TaskData;
    const bool isReached = IncreaseDailyTaskProgress::GetcalculatedTaskProgress(data).fraction >= 1;
    if (!isReached || data.HasMark(Task::Claimed)) continue;
    data.Mark(Task::Claimed);
    NoteClaim(SlotOf(*task), data.TaskRewards.front());
    EventReset::Add(rewards, {data.TaskRewards.front()});
  }
  return rewards;
}

bool AreAllClaimed() {
  return std::ranges::all_of(StoredTasks(), [](const DailyTaskTemplate* task) {
    return task->TaskData.HasMark(DailyTaskSO::AchievementTaskData::Claimed);
  });
}

void NoteClaim(int slot, const ItemAmountPair& reward) {
  Rounds::NoteClaimed(AllEvents::Daily_Quest, GiftOf(slot), {reward});
}

// If two devices have both paid for the day's swap, the next sync gives back the coins of one.
void NoteSwap(const ItemAmountPair& price) { Rounds::NoteClaimed(AllEvents::Daily_Quest, "DailyTaskSwap", {price}); }

void Activate() {
  IncreaseDailyTaskProgress::ResetActiveTask();
  for (const DailyTaskTemplate* const task : TodaysTasks()) IncreaseDailyTaskProgress::FillActiveTasks(task->TaskData);
}

void DrawForToday() {
  SPrefs::SetString(kCoinRefreshKey, kCoinRefreshKey);
  ResetAllKey();
  for (int slot = 0; slot < kSlots; ++slot) DrawFor(slot);
  SPrefs::SetString(DayStringForDailyTask, Concat(GameUtilities::Now().Day()));
}

void CheckForTodaysTasks() {
  Rounds::BeginIfOver(AllEvents::Daily_Quest);
  if (!TodaysTasks().empty()) return MarkClaimsOfOtherDevices();
  Log::Info("The stored daily tasks are unknown; new ones are drawn.");
  EventReset::PayAndRestart(AllEvents::Daily_Quest, &DrawForToday);
}

bool CanReplace(int slot) {
  const DailyTaskTemplate* const task = TaskIn(slot);
  return task && !ChoiceFor(slot, task).empty();
}

const DailyTaskTemplate* Replace(int slot) {
  if (!CanReplace(slot)) return nullptr;
  const DailyTaskTemplate* const replaced = TaskIn(slot);
  IncreaseDailyTaskProgress::RemoveFromActiveTask(replaced->TaskData);
  const DailyTaskTemplate* const drawn = DrawFor(slot, replaced);
  SPrefs::SetInt(kSwapCountKey, SPrefs::GetInt(kSwapCountKey) + 1);
  IncreaseDailyTaskProgress::FillActiveTasks(drawn->TaskData);
  return drawn;
}

}  // namespace DailyTaskDraw
