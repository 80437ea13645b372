/*
 * Compares the player's level with the stars held and spent, once the services that supply these
 * numbers are ready. OnStart launches a routine that waits for them, then SpentStars walks the
 * quest collection and the difference goes to the log. The static flag _isChecked is shared by all
 * instances, so components that start after a finished check do nothing.
 */
#include "game/devtools/aids/OffBalanceChecker.h"

#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/KovrinMainManager.h"
#include "game/core/store/DataManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"

REGISTER(OffBalanceChecker);

namespace {

// An active quest counts the price of its completed tasks that have a TaskInfo. A quest that is
// completed or accepted counts the price of all its tasks, taken from the quest's own definition.
// Quests in other states add 0.
int SpentStars(const MyQuestManager& quests) {
  using enum QuestStateTypeEnum;
  int spent = 0;
  for (const ActiveQuestPtr& quest : quests.activeQuestCollection->activeQuestList) {
    if (quest->QuestState == Active) {
      for (const ActiveTaskPtr& task : quest->ActiveTaskList)
        spent += task->IsCompleted() && task->TaskInfo ? task->TaskInfo->TaskPrice().Value : 0;
    } else if (const QuestPtr played = quest->questInfo();
               played && (quest->IsCompleted() || quest->QuestState == Accepted || quest->QuestState == AutoAccepted)) {
      for (const MyTaskPtr& task : played->Tasks) spent += task->TaskPrice().Value;
    }
  }
  return spent;
}

}  // namespace

void OffBalanceChecker::Describe(Description<OffBalanceChecker>& type) {
  type.Inject(&OffBalanceChecker::_mockScoreManager)
      .Inject(&OffBalanceChecker::_dataManager)
      .Inject(&OffBalanceChecker::_kovrManager)
      .Inject(&OffBalanceChecker::_questManager);
}

void OffBalanceChecker::OnStart() {
  if (!_isChecked) Run(CheckWhenReady());
}

Routine OffBalanceChecker::CheckWhenReady() {
  // Reading earlier could compare values that aren't loaded yet. QuestTaskController::Instance is
  // tested for null before it is asked whether it is ready.
  co_await Until([&] {
    return _kovrManager->IsReady() && _dataManager->IsReady() && _mockScoreManager->IsReady() &&
           _questManager->IsReady() && QuestTaskController::Instance && QuestTaskController::Instance->IsReady();
  });
  const int held = DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  // In level 10 with 4 stars held and 5 spent, this gives 10 - 4 - 5 - 1 = 0. With 6 held it gives
  // -2: a negative result means too many stars, a positive one too few.
  const int diff = _mockScoreManager->GetLevel() - held - SpentStars(*_questManager) - 1;
  if (diff != 0 && System::IsDevelopmentBuild()) Log::Info("Level and Used star is not matching. Diff -> ", diff);
  // Set after the comparison, so a wait that doesn't finish leaves the check open for the next
  // component.
  _isChecked = true;
}
