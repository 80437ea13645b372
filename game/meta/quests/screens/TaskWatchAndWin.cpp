#include "game/meta/quests/screens/TaskWatchAndWin.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/meta/quests/StoryProvider.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TaskWatchAndWin);

namespace {

Routine PlayOnceClosed(SceneButtonsUI& home, PopupManager& popups, Ref<TasksPopup> list) {
  co_await While([&] { return list && popups.GetActivePopup() == list.Get(); });
  home.PlayButtonClick();
}

}  // namespace

void TaskWatchAndWin::Describe(Description<TaskWatchAndWin>& type) {
  type.Inject(&TaskWatchAndWin::popups).Inject(&TaskWatchAndWin::story).Field("Button", &TaskWatchAndWin::Button);
}

void TaskWatchAndWin::OnStart() {
  Button->OnClick.Add(this, &TaskWatchAndWin::Click);
  // A gift box, an ad or the end of a wait may make a task payable while the list is open.
  DataStoreManager::ScoreTypeAmountChange.Add(this, &TaskWatchAndWin::StartCheck);
  QuestTaskController::Instance->OnTimedTaskComplete.Add(this, &TaskWatchAndWin::StartCheck);
}

void TaskWatchAndWin::StartCheck() {
  const int stars = DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  const std::vector<std::optional<int>> costs = story->ActiveTaskCosts();
  const auto isTooDear = [&](std::optional<int> cost) { return !cost || *cost > stars; };
  Object().SetActive(!costs.empty() && std::ranges::all_of(costs, isTooDear));
}

void TaskWatchAndWin::Click() {
  // Through the list itself, which refuses while stars fly.
  TasksPopup* const list = popups->GetActivePopup<TasksPopup>();
  if (!list) return;
  list->Close();
  SceneButtonsUI* const home = SceneButtonsUI::Instance.Get();
  // The row goes with its list.
  if (list->IsClosing() && home) home->Run(PlayOnceClosed(*home, *popups, list));
}
