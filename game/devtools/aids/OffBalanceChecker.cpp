#include "game/devtools/aids/OffBalanceChecker.h"

#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/KovrinMainManager.h"
#include "game/core/store/DataManager.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/ports/StoryDebugPort.h"
#include "game/ports/StoryPort.h"

REGISTER(OffBalanceChecker);

namespace {

constexpr int kActive = 2;
constexpr int kFinished = 5;
constexpr int kAccepted = 6;
constexpr int kAutoAccepted = 10;

int SpentStars() {
  int spent = 0;
  for (const auto& [state, allTasks, completedTasks] : StoryDebugPort::Get().ActiveQuestCosts()) {
    if (state == kFinished || state == kAccepted || state == kAutoAccepted) spent += allTasks;
    if (state == kActive) spent += completedTasks;
  }
  return spent;
}

}  // namespace

void OffBalanceChecker::Describe(Description<OffBalanceChecker>& type) {
  type.Inject(&OffBalanceChecker::_mockScoreManager)
      .Inject(&OffBalanceChecker::_dataManager)
      .Inject(&OffBalanceChecker::_kovrManager);
}

void OffBalanceChecker::OnStart() {
  if (!_isChecked) Run(CheckWhenReady());
}

Routine OffBalanceChecker::CheckWhenReady() {
  co_await Until([&] {
    return _kovrManager->IsReady() && _dataManager->IsReady() && _mockScoreManager->IsReady() &&
           StoryPort::Get().AreQuestsReady() && StoryPort::Get().IsQuestControllerReady();
  });
  const int diff = _mockScoreManager->GetLevel() - DataStoreManager::GetAmount(ScoreTypeEnum::Star) - SpentStars() - 1;
  if (diff != 0 && System::IsInEditor()) Log::Info("Level and Used star is not matching. Diff -> ", diff);
  _isChecked = true;
}
