#pragma once

#include <functional>
#include <map>

#include "game/meta/quests/engine/ActiveQuestData.h"

using QuestFilter = std::function<bool(const ActiveQuestData&)>;

// The quests in play, in the order of their loading and starting; each id once. Look-ups give none for a stranger.
class ActiveQuestList {
 public:
  explicit ActiveQuestList(Ref<MyQuestManager> manager) : _questManager(manager) {}

  ActiveQuestPtr FindQuestById(int qId) const;
  ActiveTaskPtr FindTaskById(int tId) const;
  ActiveQuestPtr FindQuestFromTaskId(int tId) const;
  const std::vector<ActiveQuestPtr>& GetActiveQuests() const { return activeQuestList; }
  std::vector<ActiveQuestPtr> GetActiveQuests(const QuestFilter& filter) const;

  // Gives every task its authored data and, unless it has one, its object.
  void PrepareTasks();
  void CreateTaskObjects(const ActiveQuestPtr& aQuest);
  // RefreshActiveTasks and CheckXML only check, and log what is wrong.
  void RefreshActiveTasks() const;
  bool CheckXML() const;

  // The quests that take a place of their type's limit.
  void RefreshQuestTypeDict(const QuestFilter& isActiveFilter);
  void UpdateQuestTypeDict(int questId, int questTypeId, bool isActive);
  int GetTotalActiveQuestForType(int questTypeId) const;

  std::vector<ActiveQuestPtr> activeQuestList;

 private:
  Ref<MyQuestManager> _questManager;
  std::map<int, std::vector<int>> questTypeDict;
};
