#pragma once

#include "engine/objects/Component.h"
#include "game/meta/quests/engine/QuestSubscribers.h"

class MyQuestManager;

// Shows nothing. Only writes to the log whether new quests are waiting.
class NewQuestIcon final : public Component, public I_QuestSub {
 public:
  static void Describe(Description<NewQuestIcon>& type);

  void OnStart() override;
  void OnDestroyed() override { CancelSubscription(); }
  void Subscribe() override;
  void CancelSubscription() override;
  void QuestRefreshed(const ActiveQuestPtr& quest) override;

 private:
  Ref<MyQuestManager> _questManager;
};
