#include "game/liveops/dailytasks/DailyTaskDataHandler.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/DailyTaskMaster.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/UserPanelNotifications.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(DailyTaskDataHandler);

void DailyTaskDataHandler::Describe(Description<DailyTaskDataHandler>& type) {
  type.Field("achievementTemplates", &DailyTaskDataHandler::achievementTemplates);
}

void DailyTaskDataHandler::OnCreated() {
  if (Instance) return;
  Instance = this;
  BridgeSignals::OnPieceDestroyed.Add(this, [this](DropItemType piece) { counter.IncreaseScore(piece); });
  BridgeSignals::OnBoosterUsed.Add(this, [this](Match3BoosterType booster) { counter.IncreaseScore(booster); });
  BridgeSignals::OnLevelWon.Add(this, [this](bool isFirstTry) { counter.IncreaseScore(isFirstTry); });
  BridgeSignals::OnCoinsUsed.Add(this, [this](int coins) { counter.IncreaseScore(DailyTaskType::Coin, coins); });
  BridgeSignals::OnMapTaskDone.Add(this, [this] { counter.IncreaseScore(DailyTaskType::MapTasks, 1); });
  BridgeSignals::OnAdWatched.Add(this, [this] { counter.IncreaseScore(DailyTaskType::WatchAds, 1); });
  BridgeSignals::OnDayChecked.Add(this, [] { CheckForDailyTask(); });
  Scenes::OnLoaded.Add(this, [](const std::string& scene) {
    if (scene == SceneNames::kMain) CheckForDailyTask();
  });
  DataDeletion::OnWipe.Add(this, [] { IncreaseDailyTaskProgress::ResetActiveTask(); });
}

bool DailyTaskDataHandler::IsAnyRewardCalimable() const {
  using Task = DailyTaskSO::AchievementTaskData;
  return std::ranges::any_of(achievementTemplates, [](const DailyTaskTemplate& task) {
    return task.TaskData.HasMark(Task::Completed) && !task.TaskData.HasMark(Task::Claimed);
  });
}

void DailyTaskDataHandler::CheckForDailyTask() {
  // If the board is open at midnight, it draws the new tasks itself. Before that it pays the completed tasks that it
  // still shows.
  const bool isBoardOpen = PopupManager::Instance && PopupManager::Instance->IsOpen<DailyTaskMaster>();
  if (DailyTaskMaster::IsDailyTaskAvailable() && !isBoardOpen && !TimeCheck::IsTimeMismatchFound()) {
    DailyTaskDraw::CheckForTodaysTasks();
  }
  DailyTaskDraw::Activate();
  if (IncreaseDailyTaskProgress::CanClaimReward())
    UserPanelNotifications::NewNotificationAdded(UserPanelButtonKind::DailyQuest, 1);
}
