/*
 * Logs the number of new quests at the start and after each quest change that the manager reports.
 */
#include "game/meta/quests/screens/NewQuestIcon.h"

#include "game/core/services/DebugClass.h"
#include "game/meta/quests/engine/MyQuestManager.h"

REGISTER(NewQuestIcon);

void NewQuestIcon::Describe(Description<NewQuestIcon>& type) { type.Inject(&NewQuestIcon::_questManager); }

void NewQuestIcon::OnStart() {
  // Null is fine here, because QuestRefreshed ignores its argument and asks the manager.
  // Subscribing alone wouldn't report quests that are already waiting.
  QuestRefreshed(nullptr);
  Subscribe();
}

void NewQuestIcon::Subscribe() { _questManager->AddDelegate(this); }

void NewQuestIcon::CancelSubscription() {
  if (_questManager) _questManager->RemoveDelegate(this);
}

void NewQuestIcon::QuestRefreshed(const ActiveQuestPtr& /*quest*/) {
  const size_t waiting = _questManager->GetNewQuestIds().size();
  if (waiting == 0) return DebugClass::DebugNormalMessage("No Task To Do");
  DebugClass::DebugNormalMessage("WE have task to do", waiting);
}
