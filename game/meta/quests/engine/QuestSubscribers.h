#pragma once

#include "game/meta/quests/engine/ActiveQuestData.h"
#include "game/shell/localisation/I_LocalizationSub.h"

// Interfaces for objects that want to know when a quest or a task has changed. Register the object with
// MyQuestManager::AddDelegate. Its class must be Tracked.

class I_QuestSub : public virtual I_Subscriber {
 public:
  virtual void QuestRefreshed(const ActiveQuestPtr& quest) = 0;
};

class I_TaskSub : public virtual I_Subscriber {
 public:
  virtual void TaskRefreshed(const ActiveTaskPtr& task) = 0;
};
