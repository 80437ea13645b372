#pragma once

#include <functional>
#include <map>

#include "game/meta/quests/engine/ActiveQuestData.h"

using QuestFilter = std::function<bool(const ActiveQuestData&)>;

// Holds all quests that have started, even those that have ended. Each quest is in it once, in the order in which they
// were loaded or started. The `Find` functions return null if there is no such quest or task.
class ActiveQuestList {
 public:
  explicit ActiveQuestList(Ref<MyQuestManager> manager) : _questManager(manager) {}

  ActiveQuestPtr FindQuestById(int qId) const;
  ActiveTaskPtr FindTaskById(int tId) const;
  ActiveQuestPtr FindQuestFromTaskId(int tId) const;
  const std::vector<ActiveQuestPtr>& GetActiveQuests() const { return activeQuestList; }
  std::vector<ActiveQuestPtr> GetActiveQuests(const QuestFilter& filter) const;

  // These two look up the definition of each task in the content, and create the MyTaskBase objects that are missing.
  // PrepareTasks does this for all quests that haven't ended.
  void PrepareTasks();
  void CreateTaskObjects(const ActiveQuestPtr& aQuest);
  // These two change nothing. They only check the quests, and log what is wrong.
  void RefreshActiveTasks() const;
  bool CheckXML() const;

  // These three count the quests of each type, because a type has a limit (ObjectiveBaseType::Limit).
  // RefreshQuestTypeDict counts again from zero, and only the quests for which the filter returns true.
  void RefreshQuestTypeDict(const QuestFilter& isActiveFilter);
  void UpdateQuestTypeDict(int questId, int questTypeId, bool isActive);
  int GetTotalActiveQuestForType(int questTypeId) const;

  std::vector<ActiveQuestPtr> activeQuestList;

 private:
  Ref<MyQuestManager> _questManager;
  std::map<int, std::vector<int>> questTypeDict;
};
