#include "game/liveops/dailytasks/DailyTask.h"

#include "game/board/core/kinds/DropItemType.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"

void DailyTask::IncreaseScore(DropItemType dropItemType) {
  switch (dropItemType) {
    case DropItemType::BlueColor: return IncreaseScore(DailyTaskType::BlueCandy, 1);
    case DropItemType::GreenColor: return IncreaseScore(DailyTaskType::GreenCandy, 1);
    case DropItemType::YellowColor: return IncreaseScore(DailyTaskType::YellowCandy, 1);
    case DropItemType::RedColor: return IncreaseScore(DailyTaskType::RedCandy, 1);
    default: return;
  }
}

void DailyTask::IncreaseScore(Match3BoosterType type) {
  switch (type) {
    case Match3BoosterType::CrossBooster: return IncreaseScore(DailyTaskType::Multirocket, 1);
    case Match3BoosterType::BombAndRocket: return IncreaseScore(DailyTaskType::BombRocket, 1);
    case Match3BoosterType::DoublePropellers: return IncreaseScore(DailyTaskType::Propeller, 1);
    case Match3BoosterType::Mallet: return IncreaseScore(DailyTaskType::Mallet, 1);
    case Match3BoosterType::MagicWand: return IncreaseScore(DailyTaskType::MagicWand, 1);
    default: return;
  }
}

void DailyTask::IncreaseScore(bool isWinStreakContined) {
  levelWinInSequnce = isWinStreakContined ? levelWinInSequnce + 1 : 1;
  if (levelWinInSequnce == kWinsOfARun) IncreaseScore(DailyTaskType::CompleteLevelsWithoutFail, 1);
  IncreaseScore(DailyTaskType::CompleteLevels, 1);
}

void DailyTask::IncreaseScore(DailyTaskType taskType, int scoreToIncrease) {
  IncreaseDailyTaskProgress::DailyTaskProgress(taskType, scoreToIncrease);
}
