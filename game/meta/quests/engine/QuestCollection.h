#pragma once

#include <map>

#include "game/meta/quests/engine/Quest.h"

// All quests of the game. Loaded from the collection "Quests"; see Lookup::Collection. The `Find` functions return the
// first match, or null.
struct QuestCollection {
  static void Describe(Description<QuestCollection>& type);
  void AfterLoad();

  QuestPtr FindQuestById(int qId) const;
  QuestPtr FindQuestByName(std::string_view qName) const;
  QuestPtr FindActiveQuestByType(int qType) const;
  QuestPtr FindQuestByTaskId(int taskId) const;
  MyTaskPtr FindTask(int taskId) const;

  // For developers. The first logs the names of all quests. The second logs the id of each quest's first timed task.
  void PrintAll() const;
  void MyTimedTaskName() const;

  std::vector<QuestPtr> QuestList;
  std::map<int, QuestPtr> QuestDictById;
  std::map<std::string, QuestPtr, std::less<>> QuestDictByName;
};
