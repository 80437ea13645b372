#include "game/devtools/DevToolsProvider.h"

#include <algorithm>

#include "engine/objects/Scenes.h"
#include "game/board/core/views/MyBoardItemSquareView.h"
#include "game/core/services/KovrinMainManager.h"
#include "game/devtools/aids/MyBoardItemSquareDebugView.h"
#include "game/devtools/aids/TestGroupUtility.h"
#include "game/devtools/board/MyBoardItemSquareDebugActionCompo.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/devtools/leveltools/CandyTestLevelGenerator.h"
#include "game/devtools/leveltools/GoalSupply.h"
#include "game/devtools/leveltools/Match3LevelAnalysisManager.h"
#include "game/devtools/runner/OnlyLevelAutoPlay.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/level/debug/Match3CandyDebugManager.h"

void DevToolsProvider::Describe(Description<DevToolsProvider>& type) {
  type.Inject(&DevToolsProvider::mainManager).Inject(&DevToolsProvider::cheats);
}

bool DevToolsProvider::CanCheat() const { return cheats && cheats->CanCheat(); }

std::shared_ptr<CandyLevelData> DevToolsProvider::GenerateTestLevelData() {
  return std::make_shared<CandyLevelData>(CandyTestLevelGenerator::GenerateTestLevelData());
}

std::shared_ptr<CandyLevelData> DevToolsProvider::GenerateRandomLevelData() {
  const auto level = std::make_shared<CandyLevelData>(CandyTestLevelGenerator::GenerateRandomLevelData(0, 0));
  CandyTestLevelGenerator::GenerateLimitData(*level);
  const auto isShort = [&](const Match3DropTargetItemData& goal) {
    return goal.targetItemAmount > GoalSupply::MaxItemsFor(*level, goal.type);
  };
  // Draws the goals again until the board can provide enough for them.
  do {
    level->targetItems.clear();
    CandyTestLevelGenerator::GenerateTargetData(*level);
  } while (std::ranges::any_of(level->targetItems, isShort));
  return level;
}

void DevToolsProvider::OnSquareViewCreated(MyBoardItemSquareView& view) {
  if (CanCheat()) view.Object().GetOrAdd<MyBoardItemSquareDebugActionCompo>().SetSquare(*view.squareModel);
  const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance;
  if (panel)
    MyBoardItemSquareDebugView::ShowOn(view, panel->enableCandySquareDebug || panel->enablePropellerTargetDebug);
}

void DevToolsProvider::ShowSquareDebugViews(bool shown) {
  for (auto* const tile : Scenes::FindAll<MyBoardItemSquareView>()) MyBoardItemSquareDebugView::ShowOn(*tile, shown);
}

TestGroupEnum DevToolsProvider::GetActiveTestGroup() const {
  return TestGroupUtility::GetActiveTestGroup(*mainManager);
}

bool DevToolsProvider::IsAutoPlaying() const { return OnlyLevelAutoPlay::IsOn(); }

int DevToolsProvider::AutoPlayExtraChances() const { return OnlyLevelAutoPlay::Instance->ExtraChanceTakenCounter; }

void DevToolsProvider::CountAutoPlayExtraChance() { OnlyLevelAutoPlay::Instance->TakenExtraChance(); }

void DevToolsProvider::AutoPlayNextLevel(bool isCompleted) {
  OnlyLevelAutoPlay::Instance->MoveToNextLevel(isCompleted, false);
}

void DevToolsProvider::AutoPlayNextStep() { OnlyLevelAutoPlay::Instance->CheckForAutoPlayModule(true); }

bool DevToolsProvider::IsStoryPlayingLevels() const { return GameAutoPlayer::RunWithMatch3; }

int DevToolsProvider::AutoPlaySkinIndex() const { return GameAutoPlayer::GetItemIndex(); }

void DevToolsProvider::StartLevelTest(const MatchLevelCheckSettings& settings) {
  Match3LevelAnalysisManager::Instance->StartLevelTest(settings);
}

void DevToolsProvider::FinishLevelTest() { Match3LevelAnalysisManager::Instance->OnLevelEvaluationFinish(true); }

bool DevToolsProvider::IsLevelTestRunning() const {
  return Match3LevelAnalysisManager::Instance && Match3LevelAnalysisManager::Instance->IsTestActive();
}

void DevToolsProvider::OnMatch3LevelComplete() {
  if (IsLevelTestRunning()) Match3LevelAnalysisManager::Instance->OnMatch3LevelComplete();
}

void DevToolsProvider::OnMatch3LevelFail() {
  if (IsLevelTestRunning()) Match3LevelAnalysisManager::Instance->OnMatch3LevelFail();
}
