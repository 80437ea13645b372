#pragma once

#include <map>

#include "game/meta/quests/engine/Quest.h"

// The collection "Quests". Look-ups give the first match, or none.
struct QuestCollection {
  static void Describe(Description<QuestCollection>& type);
  void AfterLoad();

  QuestPtr FindQuestById(int qId) const;
  QuestPtr FindQuestByName(std::string_view qName) const;
  QuestPtr FindActiveQuestByType(int qType) const;
  QuestPtr FindQuestByTaskId(int taskId) const;
  MyTaskPtr FindTask(int taskId) const;

  // For developers: the log gets all names, and the ids of the timed tasks.
  void PrintAll() const;
  void MyTimedTaskName() const;

  std::vector<QuestPtr> QuestList;
  std::map<int, QuestPtr> QuestDictById;
  std::map<std::string, QuestPtr, std::less<>> QuestDictByName;
};
