#include "tests/driver/LevelRoad.h"

#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/startup/loading/LoadingManager.h"

namespace {

constexpr double kLimit = 30;

}  // namespace

void LevelRoad::Ads::WatchAdToGetReward(AdProvider provider, Ref<IAdRewardProvider> receiver, WatchAdTypes /*kind*/,
                                        Callback<bool> shown) {
  shown(Exists(provider));
  if (Exists(provider)) receiver->GiveAdWatchReward();
}

void LevelRoad::GoHome(Game& game) {
  GameSteps::GoHome(game);
  game.Advance(2);
  if (game.IsPopupOpen("NotificationAllowPopup")) game.Tap("NotificationAllowPopup/close");
}

void LevelRoad::OpenDoor(Game& game) {
  game.Tap("play");
  game.UntilPopup("LevelEnterPopup");
}

void LevelRoad::UntilPlaying(Game& game) {
  const auto isPlaying = [] {
    const Ref<Match3GameplayStateManager> state = Match3GameplayStateManager::Instance;
    return !LoadingManager::Instance->IsLoading() && state && !state->IsUserInterActionLocked();
  };
  game.Until("the board takes input", isPlaying, kLimit);
}

void LevelRoad::LeaveOneGoal(int left) {
  Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  for (const GoalModelPtr& goal : goals.GetUnfinishedTargets())
    goals.AddToTargetItem(goal->match3targetItemType, goal->Remaining() - std::exchange(left, 0));
}

void LevelRoad::Win(Game& game, int collectedCoins) {
  Match3LimitsDataManager::Instance->SetMovesLeft(0);
  Match3GameplayStateManager::Instance->CompleteLevel();
  const auto isShown = [&] {
    Match3MyTargetItemManager::Instance->targetsItemView->extraCoinAmount = collectedCoins;
    return game.IsPopupOpen("LevelSuccessPopup");
  };
  game.Until("the success popup is open", isShown, kLimit);
  game.Step(2);
}

void LevelRoad::RunOutOfMoves(Game& game) {
  Match3LimitsDataManager::Instance->SetMovesLeft(0);
  Match3GameplayStateManager::Instance->FailLevel();
  game.UntilPopup("OutOfMovePopUp");
  game.Step(2);
}
