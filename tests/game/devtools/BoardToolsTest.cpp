/*
 * Exercises the developer tools used on a running board: the debug tool that puts pieces on
 * squares, the level picker, the debug panel, the runner that plays level after level, and the
 * toggles for disabled boosters. Most tests enter a level as a player with saved progress, switch
 * on the development build and then tap the tool's buttons. The outcome is read from the board's
 * rows, the level master or the files the runner writes. The runner tests interfere with goals,
 * moves or the automatic player in mid-level to force a win, a defeat or a standstill.
 */
#include <gmock/gmock.h>

#include "engine/device/System.h"
#include "engine/files/UserFiles.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/devtools/board/EditorMatch3DebugTool.h"
#include "game/devtools/board/LevelSelectionPopup.h"
#include "game/devtools/leveltools/LevelRules.h"
#include "game/devtools/runner/OnlyLevelAutoPlay.h"
#include "game/devtools/shelf/DebugWidgets.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/Player.h"

namespace {

using Mode = Match3DebugActionMod;

// Turns on the development build while the data folder is prepared, where the other tests do it
// inside their body once the game is running.
PlayOptions Development() {
  return {.data = DataFolder().Prepare([] { System::SetDevelopmentBuild(true); })};
}

// Uses the debug tool on a square. `mode` is one of its modes, or an obstacle to put down.
void Act(Board& board, auto mode, SquarePos square) {
  PopupManager::Instance->Show<EditorMatch3DebugTool>()->Choose(mode);
  board.game.Advance(0.5);
  board.Press(square);
  // One press uses the choice up and the tool falls back to Swap, so a second press would not
  // place another piece. This holds for obstacles as well as modes.
  EXPECT_EQ(Match3CandyDebugManager::Instance->Match3DebugActionMod, Mode::Swap) << EnumName(mode);
}

TEST(BoardTools, ATapPlacesWhatWasChosenOnce) {
  const LevelPicture level("r r g r");
  PlayBoard(
      level,
      [&](Board& board) {
        // Goes the long way through the panel's buttons, while Act below hands its choice straight
        // to the tool.
        const auto press = [&](const char* button, SquarePos square) {
          board.game.Tap("openDebug");
          board.game.Tap("actions");
          board.game.Tap(Concat("EditorMatch3DebugTool/", button));
          board.game.Advance(0.5);
          board.Press(square);
        };
        press("IceObstacleLayer2", {0, 0});
        press("SunFlowerDouble", {1, 0});
        press("Obstacle", {2, 0});
        // Ice is laid over the r, which stays beneath it. The other two replace the piece: the
        // double sunflower appears as SunFlower1 and the plain obstacle button gives SimpleBox4.
        EXPECT_EQ(board.Row(0), "r+IceObstacleLayer2 SunFlower1 SimpleBox4 r");
        // EraseDrop takes the r and leaves the ice, whereas EraseAll leaves the last square empty.
        // The two in between overwrite the obstacles put down before.
        Act(board, Mode::EraseDrop, {0, 0});
        Act(board, Mode::RocketH, {1, 0});
        Act(board, ObstacleItemType::Tshirt2, {2, 0});
        Act(board, Mode::EraseAll, {3, 0});
        EXPECT_EQ(board.Row(0), "IceObstacleLayer2 H Tshirt2 .");

        board.Load(level);
        Act(board, Mode::MultiColorBoosterDrop, {2, 0});
        EXPECT_EQ(board.Row(0), "r r b r");
        // The placed b behaves like any other piece: it trades places with the r at 3, the row
        // becomes r r r b, and the three r clear.
        board.Swap({3, 0}, {2, 0});
        board.Settle();
        EXPECT_EQ(board.Row(0), ". . . b");

        // Runs through every mode on a fresh board with no match on it. What is checked is that
        // Act sees the mode fall back to Swap and that the board comes to rest.
        for (const Mode mode : EnumValues<Mode>()) {
          board.Load(LevelPicture("r g b\ny p o\nr g b"));
          Act(board, mode, {1, 1});
          board.Settle();
        }
        for (const ObstacleFamily& family : ObstacleFamilies::All()) {
          // The first layer is read before the skip below, so each family needs at least one.
          // Families without a look and the placeholder cannot be put down for this check.
          const ObstacleItemType kind = family.layers[0].type;
          if (family.look.empty() || kind == ObstacleItemType::ItemBlockPlaceholderEnum) continue;
          board.Load(LevelPicture("r g b\ny p o\nr g b"));
          Act(board, kind, {1, 1});
          board.Settle();
          // Looked up after settling, so the obstacle has to survive falling and matching around
          // it, not just appear.
          EXPECT_EQ(board.Obstacle({1, 1}), kind) << EnumName(kind);
        }
      },
      Development());
}

TEST(BoardTools, ThePickerPagesAndLoadsALevel) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    GameSteps::EnterLevel(game, 12);
    game.Advance(4);
    const Ref<LevelSelectionPopup> picker = PopupManager::Instance->Show<LevelSelectionPopup>();
    game.Step(2);
    picker->NextPageClicked(9);
    constexpr int kLevelsOfAPage = 30;
    const int last = LevelBeyondTheLast() - 1;
    // Counts the items on the last page. With 95 levels it is 94 % 30 + 1 = 5; with 90 it is 89 %
    // 30 + 1 = 30, where a plain 90 % 30 would give 0.
    EXPECT_EQ(picker->Object().GetBelow<LevelSelectionItem>().size(), size_t((last - 1) % kLevelsOfAPage + 1));
    EXPECT_TRUE(game.Shows("last"));
    // Each tap moves on by one kind, so the order of this list is the order of the cycle.
    for (const char* const kind : {"Tip", "QATeam", "TestingUser", "MainUser"}) {
      game.Tap("kind");
      EXPECT_EQ(game.Text("kind"), kind);
    }
    game.Tap("nextPage");
    // Level 47 is on the second page, 31 to 60, so one step forward must reach it after the kinds
    // were changed.
    game.TapText("47");
    EXPECT_EQ(MyCandyLevelMaster::Instance->currentLevelNo, 47);
    EXPECT_FALSE(game.IsPopupOpen("LevelSelectionPopup"));
  });
}

TEST(BoardTools, ThePanelStartsALevelOfRoomsInTheFirstAndARandomOneCanBePlayed) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    GameSteps::EnterLevel(game, 64);
    game.Advance(4);
    game.Tap("openDebug");
    game.Tap("DebugUI/next");
    const MyBoardManager& board = *MyBoardManager::Instance;
    EXPECT_TRUE(board.IsMultipleBoard());
    // The first room has index 1 here, not 0. The wait ends when the board has also stopped
    // moving, so the random level is asked for from a resting board.
    game.Until("the board rests in its first room",
               [&] { return !board.IsBoardMoving() && board.activeBoardAreaIndex == 1; });
    game.Tap("DebugUI/random");
    const CandyLevelData& level = *MyCandyLevelMaster::Instance->currentLevelNoData;
    EXPECT_GT(level.totalMoves, 0);
    // A random level may break other rules; the check is that no problem mentions the goal.
    EXPECT_THAT(LevelRules::ProblemsOf(level), testing::Not(testing::Contains(testing::HasSubstr("the goal"))));
  });
}

TEST(BoardTools, TheRunnerRecordsAWinAndALevelThatTenChancesDoNotSave) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    GameSteps::EnterLevel(game, 12);
    game.Advance(4);
    game.Tap("runFast");
    const auto level = [] { return MyCandyLevelMaster::Instance->currentLevelNo; };
    game.Advance(3);
    // Gives every open goal exactly what it lacks, for instance 5 to a goal with 5 remaining, so
    // the level is won without waiting for the player.
    for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->GetUnfinishedTargets()) {
      Match3MyTargetItemManager::Instance->AddToTargetItem(goal->match3targetItemType, goal->Remaining());
    }
    game.Until("the next level", [&] { return level() == 13; }, 30);
    game.Advance(1);
    // Level 13 gets goals that cannot be reached, so that every chance the runner takes ends in
    // defeat.
    for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->currentItembaseTargetsItem)
      goal->amount = 9000;
    game.Until(
        "the level is given up",
        [&] {
          const auto moves = Match3LimitsDataManager::Instance;
          // The wait's condition also acts: whenever more than one move is available it cuts them
          // to 1, so each new chance is over quickly. The manager is tested first because it can
          // be absent while levels change.
          if (moves && moves->GetRemainingMoves() > 1) moves->SetMoveLimit(1);
          return level() == 14;
        },
        190);

    const auto records = OnlyLevelAutoPlay::Instance->GetFileData(PlayerType::SemiPro);
    ASSERT_EQ(records.size(), 2u);
    // The outcome is followed by the number of extra chances used: none for the win, 10 for the
    // level that was given up.
    EXPECT_EQ(records[0].Result, "True0");
    EXPECT_THAT(*records[0].TargetRemaining[0], testing::EndsWith("-0)"));
    // No second attempt was made on the first level, so its second entry is empty.
    EXPECT_FALSE(records[0].RemainingMoves[1]);
    EXPECT_EQ(records[1].Result, "False10");
    EXPECT_EQ(records[1].IsFailedEvenAfter3Chance, "true");
    EXPECT_THAT(*UserFiles::Read("AutoPlay/SemiProLevelFile.csv"),
                testing::StartsWith(R"({"LevelNo":"12","TotalMoves":)"));
    EXPECT_TRUE(UserFiles::Exists("AutoPlay/SemiProFailedLevels/Failed13.png"));
  });
}

TEST(BoardTools, TheRunnerSkipsALevelInWhichNoMoveComes) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    System::SetDevelopmentBuild(true);
    GameSteps::EnterLevel(game, 12);
    game.Advance(4);
    game.Tap("runFast");
    const int moves = Match3LimitsDataManager::Instance->GetRemainingMoves();
    // Waits for a real move first, which shows that the runner's player was at work. Ending him
    // after that leaves the level standing, and the runner has to notice and go on.
    game.Until("a move", [&] { return Match3LimitsDataManager::Instance->GetRemainingMoves() < moves; });
    Match3AIAutoPlayer::Instance->TernminateAIAutoPlayModule();
    game.Until("the next level", [] { return MyCandyLevelMaster::Instance->currentLevelNo == 13; }, 20);
    EXPECT_TRUE(UserFiles::Exists("AutoPlay/SemiProSkipedLevels/Skipped 12.png"));
  });
}

TEST(BoardTools, TogglesShowTheDisabledBoosters) {
  using enum Match3BoosterType;
  Play({.open = "PopupStage"}, [](Game& game) {
    game.Step();
    auto& area = GameObject::Create("area").Add<Match3DisabledBoosterArea>();
    for (const Match3BoosterType kind : {MagicWand, Mallet}) {
      // The kind is set before the next step, so each toggle already knows its booster when the
      // area runs.
      area.Toggles.emplace_back(&GameObject::Spawn("control/check")->Add<Match3DisabledBoosterToggle>())->BoosterType =
          kind;
    }
    game.Step();
    area.SetValues({Mallet, CrossBooster, MagicWand});
    // The answer follows the order of the toggles, not of the values passed in, and CrossBooster
    // drops out because no toggle stands for it.
    EXPECT_THAT(area.GetValues(), testing::ElementsAre(MagicWand, Mallet));
    area.SetValues({});
    EXPECT_TRUE(area.GetValues().empty());
  });
}

}  // namespace
