/*
 * Shows the bar above a level, its start panel, praise and hints on a board made for the purpose.
 * LoadBoard builds the level from a text picture and a list of goals, and each screen then changes
 * the goals or moves, or opens a panel. No stored level is loaded, so the level's number has to be
 * filled in by hand.
 */
#include "engine/time/Clock.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/state/Match3Appreciations.h"
#include "game/board/core/views/CandyLevelNameView.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/goals/LevelGoalsStartPanel.h"
#include "tests/driver/BoosterPlay.h"
#include "tools/driver/Screens.h"

namespace {

using Goal = Match3TargetItemEnum;

Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }

void LoadBoard(Game& game, std::initializer_list<Goal> goals) {
  std::string picture;
  // Nine rows of nine "?" cells leave the candies open.
  for (int row = 0; row < 9; ++row) picture += "? ? ? ? ? ? ? ? ?\n";
  LevelPicture level(picture);
  // Each goal asks for 24. Screens that add 24 to a goal rely on this number to fill it in one go,
  // so the two must change together.
  for (const Goal goal : goals) level.Goal(goal, 24);
  Board(game, level.Moves(18).Refilled());
  // The number is set twice, for the game's logic and for the label, because the label doesn't
  // follow the first by itself here.
  MyCandyLevelMaster::Instance->currentLevelNo = 32;
  Goals().levelNameView->Set("32");
}

void ShowStartPanel(Game& game) {
  // The search starts one level above the state manager, because the panel isn't below the
  // manager's own object. The panel is switched on before Init and Show, as it may still be
  // inactive.
  LevelGoalsStartPanel& panel =
      *game.Get<Match3GameplayStateManager>()->Object().Parent()->GetFirstBelow<LevelGoalsStartPanel>(true);
  panel.Object().SetActive(true);
  panel.Init();
  panel.Show();
}

}  // namespace

SCREEN("LevelHud/goals", [](Game& game) {
  LoadBoard(game, {Goal::SimpleBox, Goal::PinkJelly, Goal::WhiteCream});
  Goals().AddToTargetItem(Goal::WhiteCream, 24);
  GameplayCandyHintsManager::Instance->IsShowHint();
});

SCREEN("LevelHud/settings", [](Game& game) {
  LoadBoard(game, {Goal::RedColor, Goal::HoneyBee, Goal::BlueCup, Goal::MilkBottle});
  // Brings the 18 moves of LoadBoard down to 4, so the bar shows a level that is nearly over.
  Match3LimitsDataManager::Instance->SetMovesLeft(4);
  game.Tap("Settings/gear");
});

SCREEN("LevelHud/start", [](Game& game) {
  LoadBoard(game, {Goal::RedColor, Goal::SunFlower, Goal::ChocoKulfi, Goal::JarRedBug});
  ShowStartPanel(game);
});

SCREEN("LevelHud/many-goals", [](Game& game) {
  // Six goals at once, the most in these screens, to see how the panel makes room for them.
  LoadBoard(game, {Goal::RedColor, Goal::SunFlower, Goal::BlueCup, Goal::JarRedBug, Goal::SimpleBox, Goal::Tshirt});
  Goals().AddToTargetItem(Goal::SimpleBox, 24);
  ShowStartPanel(game);
});

SCREEN("LevelHud/bonus", [](Game& game) {
  LoadBoard(game, {Goal::CoinObstacle});
  ShowStartPanel(game);
});

SCREEN("LevelHud/praise", [](Game& game) {
  LoadBoard(game, {Goal::RedColor});
  Match3Appreciations::Instance->ShowAppreciationText(AppreciationType::Amazing, {4, 8});
  // Waits until the text has grown in, then stops the time before it can fade.
  game.Advance(1.4);
  Clock::SetScale(0);
});

SCREEN("LevelHud/tool-hint", [](Game& game) {
  LoadBoard(game, {Goal::RedColor});
  // It has a name so that it lives until the lambda ends. An unnamed one would be gone before the
  // hint is searched.
  const Toolbox tools;
  Match3LimitsDataManager::Instance->SetMovesLeft(1);
  GameplayCandyHintsManager::Instance->SearchHammerHint();
  game.Advance(0.5);
});
