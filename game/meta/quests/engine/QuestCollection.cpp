/*
 * Holds the quests of the content and finds them by id, name, type or task. AfterLoad builds the
 * two maps from QuestList, and the searches by id and name use only these, so they find nothing
 * before it has run. The other searches go through the list itself.
 */
#include "game/meta/quests/engine/QuestCollection.h"

#include "engine/objects/Log.h"
#include "game/meta/quests/engine/Lookup.h"

CHECK_CONTENT("collections/Quests", QuestCollection);

void QuestCollection::Describe(Description<QuestCollection>& type) {
  type.Field("QuestList", &QuestCollection::QuestList);
}

void QuestCollection::AfterLoad() {
  QuestDictById.clear();
  QuestDictByName.clear();
  for (const QuestPtr& quest : QuestList) {
    // The first quest with a key keeps it. A repeated id also skips the name, so that quest is in
    // neither map. A repeated name with a new id can still be found by id. Both stay in QuestList,
    // where the searches by type and task see them.
    if (QuestDictById.emplace(quest->Id, quest).second && QuestDictByName.emplace(quest->Name, quest).second) continue;
    Log::Error("QuestCollection --> Same Key -->", quest->Name);
  }
}

QuestPtr QuestCollection::FindQuestById(int qId) const {
  const auto found = QuestDictById.find(qId);
  return found == QuestDictById.end() ? nullptr : found->second;
}

QuestPtr QuestCollection::FindQuestByName(std::string_view qName) const {
  const auto found = QuestDictByName.find(qName);
  return found == QuestDictByName.end() ? nullptr : found->second;
}

QuestPtr QuestCollection::FindActiveQuestByType(int qType) const {
  // IsActive is the flag from the content, not the player's progress.
  return Lookup::First(QuestList, true,
                       [&](const QuestPtr& quest) { return quest->TypeId == qType && quest->IsActive; });
}

QuestPtr QuestCollection::FindQuestByTaskId(int taskId) const {
  // Task ids are unique across quests, so the first quest that has the task is the only one.
  return Lookup::First(QuestList, true,
                       [&](const QuestPtr& quest) { return bool(Lookup::First(quest->Tasks, taskId, &MyTask::Id)); });
}

MyTaskPtr QuestCollection::FindTask(int taskId) const {
  const QuestPtr quest = FindQuestByTaskId(taskId);
  return quest ? Lookup::First(quest->Tasks, taskId, &MyTask::Id) : nullptr;
}

void QuestCollection::PrintAll() const {
  std::string names = "QuestNames : \n";
  for (const QuestPtr& quest : QuestList) names += quest->Name + "\n";
  Log::Info(names);
}

void QuestCollection::MyTimedTaskName() const {
  for (const QuestPtr& quest : QuestList) {
    if (const MyTaskPtr task = Lookup::First(quest->Tasks, true, &MyTask::IsTimed)) Log::Error(task->Id);
  }
}
