/*
 * Keeps the alert mark on the task list's button up to date and opens the list on a click. OnStart
 * subscribes CheckAnimation to wallet changes and to the quests' refresh and reload events.
 * CheckAnimation works the mark out afresh on each call and keeps no state between calls, so
 * neither the order nor the number of events matters.
 */
#include "game/meta/quests/screens/TaskButton.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(TaskButton);

void TaskButton::Describe(Description<TaskButton>& type) {
  type.Inject(&TaskButton::popups)
      .InjectOptional(&TaskButton::story)
      .Inject(&TaskButton::quests)
      .Field("AlertIcon", &TaskButton::AlertIcon)
      .Call("TasksButtonClick", &TaskButton::TasksButtonClick);
}

void TaskButton::OnStart() {
  DataStoreManager::ScoreTypeAmountChange.Add(this, [this](const DataAmountChangeArgs<ScoreTypeEnum>& change) {
    if (change.ItemType == ScoreTypeEnum::Star || change.ItemType == ScoreTypeEnum::Life) CheckAnimation();
  });
  quests->QuestRefreshed.Add(this, &TaskButton::CheckAnimation);
  quests->OnReloaded.Add(this, &TaskButton::CheckAnimation);
  // The quests may not be loaded yet. Check again when they are.
  if (story) Run(story->WaitForActivation({this, &TaskButton::CheckAnimation}));
}

void TaskButton::TasksButtonClick() {
  // A click does nothing while another popup is open, so the list never opens on top of one.
  if (!popups->IsAnyPopupOpen()) TasksPopup::Open();
}

void TaskButton::CheckAnimation() {
  // The order of the tests matters: story is optional, and CanPayATask uses it without a check of
  // its own.
  const bool isShown = story && CanPayATask() &&
                       MyAssetBundleManager::instance->IsAreaAvailableInAssetBundle(MyAssetBundleManager::ActiveArea());
  AlertIcon->SetActive(isShown);
}

// Compares the player's stars with the prices of all tasks of the open quests, even of tasks that are already done.
bool TaskButton::CanPayATask() const {
  const int stars = DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  const auto isPayable = [stars](const ActiveTaskPtr& task) {
    // A price equal to the stars is enough: with 2 stars, a task for 2 counts and a task for 3
    // doesn't.
    return task->TaskInfo && task->TaskInfo->TaskPrice().Value <= stars;
  };
  return std::ranges::any_of(
      story->GetActiveQuests({QuestStateTypeEnum::Active, QuestStateTypeEnum::New}),
      [&](const ActiveQuestPtr& quest) { return std::ranges::any_of(quest->ActiveTaskList, isPayable); });
}
