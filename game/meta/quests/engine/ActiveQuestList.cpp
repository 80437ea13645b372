/*
 * Keeps the started quests and answers questions about them: which quest owns a task, which quests
 * pass a filter, and how many of a type count towards the limit. Tasks are matched through
 * TaskInfo, which a task read from a save lacks until PrepareTasks or CreateTaskObjects sets it,
 * so searches by task id only work after that. The counts per type are kept apart from the quests,
 * and change only through RefreshQuestTypeDict and UpdateQuestTypeDict.
 */
#include "game/meta/quests/engine/ActiveQuestList.h"

#include "engine/objects/Log.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/engine/MyTaskFactory.h"

namespace {

ActiveTaskPtr AuthoredTaskIn(const ActiveQuestData& quest, int taskId) {
  // The condition's result is compared with true, so First works as a search by condition. A task
  // without a definition isn't found, even if its TaskId matches.
  return Lookup::First(quest.ActiveTaskList, true, [&](const ActiveTaskPtr& task) {
    return task && task->TaskInfo && task->TaskInfo->Id == taskId;
  });
}

}  // namespace

ActiveQuestPtr ActiveQuestList::FindQuestById(int qId) const {
  return Lookup::First(activeQuestList, qId, &ActiveQuestData::Id);
}

ActiveTaskPtr ActiveQuestList::FindTaskById(int tId) const {
  const ActiveQuestPtr quest = FindQuestFromTaskId(tId);
  return quest ? AuthoredTaskIn(*quest, tId) : nullptr;
}

ActiveQuestPtr ActiveQuestList::FindQuestFromTaskId(int tId) const {
  return Lookup::First(activeQuestList, true,
                       [&](const ActiveQuestPtr& quest) { return bool(AuthoredTaskIn(*quest, tId)); });
}

std::vector<ActiveQuestPtr> ActiveQuestList::GetActiveQuests(const QuestFilter& filter) const {
  std::vector<ActiveQuestPtr> quests;
  for (const ActiveQuestPtr& quest : activeQuestList) {
    if (!filter || filter(*quest)) quests.push_back(quest);
  }
  return quests;
}

void ActiveQuestList::PrepareTasks() {
  for (const ActiveQuestPtr& quest : activeQuestList) {
    if (!quest->IsEndedCompletely()) CreateTaskObjects(quest);
  }
}

void ActiveQuestList::CreateTaskObjects(const ActiveQuestPtr& aQuest) {
  for (const ActiveTaskPtr& task : aQuest->ActiveTaskList) {
    if (!task) {
      Log::Error("ActiveTask is null");
      continue;
    }
    task->activeObjective = aQuest;
    task->TaskInfo = _questManager->questCollection->FindTask(task->TaskId);
    if (!task->TaskInfo) {
      Log::Error("ActiveTask --> Couldn't find task data");
    } else if (!aQuest->TaskObject(task->TaskId)) {
      // Reached only if the quest has no object for this task yet, so a second call adds no
      // duplicates. If the factory returns null, the task stays without an object.
      if (auto object = MyTaskFactory::CreateTask(task)) aQuest->TaskDetails.push_back(std::move(object));
    }
  }
}

void ActiveQuestList::RefreshActiveTasks() const {
  for (const ActiveQuestPtr& quest : activeQuestList) {
    for (const auto& object : quest->TaskDetails) {
      if (AuthoredTaskIn(*quest, object->ActiveTaskInfo->TaskId)) continue;
      Log::Warning("ActiveQuestCollection --> RefreshActiveTasks --> TaskId Not Found");
    }
  }
}

bool ActiveQuestList::CheckXML() const {
  if (std::ranges::all_of(activeQuestList, &ActiveQuestData::CheckXML)) return true;
  Log::Error("ActiveQuestCollection -->  CheckXML --> CheckXML failed");
  return false;
}

void ActiveQuestList::RefreshQuestTypeDict(const QuestFilter& isActiveFilter) {
  questTypeDict.clear();
  for (const ActiveQuestPtr& quest : GetActiveQuests(isActiveFilter)) questTypeDict[quest->TypeId].push_back(quest->Id);
}

// Can be called after every change of state: a quest that is already counted isn't added twice,
// and removing one that isn't counted does nothing.
void ActiveQuestList::UpdateQuestTypeDict(int questId, int questTypeId, bool isActive) {
  std::vector<int>& ids = questTypeDict[questTypeId];
  if (!isActive) {
    std::erase(ids, questId);
  } else if (std::ranges::count(ids, questId) == 0) {
    ids.push_back(questId);
  }
}

int ActiveQuestList::GetTotalActiveQuestForType(int questTypeId) const {
  const auto found = questTypeDict.find(questTypeId);
  return found == questTypeDict.end() ? 0 : int(found->second.size());
}
