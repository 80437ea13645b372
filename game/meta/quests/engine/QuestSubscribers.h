#pragma once

#include "game/meta/quests/engine/ActiveQuestData.h"
#include "game/shell/localisation/I_LocalizationSub.h"

// Trackeds that follow the quests or the tasks; see MyQuestManager::AddDelegate.

class I_QuestSub : public virtual I_Subscriber {
 public:
  virtual void QuestRefreshed(const ActiveQuestPtr& quest) = 0;
};

class I_TaskSub : public virtual I_Subscriber {
 public:
  virtual void TaskRefreshed(const ActiveTaskPtr& task) = 0;
};
