#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/time/Random.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/gravity/Match3BoardGravityPathFinderScript.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/DBKeys.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/course/Match3SceneSettingsPanel.h"
#include "game/level/leave/LevelExit.h"
#include "game/level/record/WonLevel.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tests/game/board/core/Flow.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Script.h"
#include "tools/driver/Sight.h"

namespace {

void Do(Game& game, std::string_view commands) {
  for (const std::string& line : Strings::Split(commands, ';')) {
    const Script::Outcome outcome = Script::Run(game, line);
    ASSERT_TRUE(outcome.ok) << line << "\n" << outcome.printed;
  }
}

void ExpectSoundBoard() {
  const MyBoardManager& board = *MyBoardManager::Instance;
  EXPECT_GE(Moves().GetRemainingMoves(), 0);
  for (const MyBoardItemSquareModel& square : board) {
    if (!board.ValidatePosition(square.pos)) continue;
    EXPECT_FALSE(square.CanMoveItem() && Match3BoardGravityPathFinderScript().FindPathForMovable(square.pos))
        << Concat(square.pos, " hangs in the air\n", BoardSight::Describe());
    EXPECT_FALSE(square.IsEmpty() && square.IsPlayable() &&
                 Match3BoardGravityPathFinderScript::FindBasicMovable(square.pos))
        << Concat(square.pos, " could be filled\n", BoardSight::Describe());
    EXPECT_FALSE(Match3BoardTemplatesManager::Instance->FindFittedTemplate(square.pos))
        << Concat(square.pos, " is a ready match\n", BoardSight::Describe());
  }
}

void HastyGesture(Random& dice) {
  const CandyLevelModelData& level = *MyBoardManager::Instance->currentLevel;
  const SquarePos square{dice.Next(0, level.boardWidth), dice.Next(0, level.boardHeight)};
  Match3UserControls& controls = *Match3UserControls::Instance;
  const float choice = dice.Next(0.f, 1.f);
  if (choice < 0.05f) {
    if (State().IsUserInterActionLocked() || !MyBoardManager::Instance->ValidatePosition(square)) return;
    using enum Match3BoosterType;
    const Match3BoosterType tool = std::array{Mallet, MagicWand, CrossBooster, BombBooster}[dice.Next(0, 4)];
    MyMatch3BoosterManager& tools = *MyMatch3BoosterManager::Instance;
    if (tools.CanUseOn(tool, square)) tools.UseOn(tool, square);
  } else if (choice < 0.15f) {
    const SquarePos powerUp = Hints().SearchPowerUpAvailableHint();
    if (powerUp != GameplayCandyHintsManager::kNowhere) controls.OnDoubleClick(powerUp);
  } else if (const auto fits = Hints().CheckAllSwapHints(); choice < 0.5f && !fits.empty()) {
    const FittedHintTemplate& fit = fits[dice.Next(0, int(fits.size()))];
    controls.OnSwap(fit.primaryPos, fit.mainPos - fit.primaryPos);
  } else {
    controls.OnSwap(square, SquarePos::FourNeighbours[dice.Next(0, 4)]);
  }
}

void PlayHastily(Game& game, int level, Random& dice) {
  SCOPED_TRACE(Concat("level ", level));
  DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1);
  GameSteps::EnterLevel(game, level);
  game.Until("it takes input", [] { return !State().IsUserInterActionLocked(); }, 60);
  Match3TutorialController::Instance->EndTutorials();
  Moves().SetMovesLeft(dice.Next(3, 12));
  for (int burst = 0; burst < 4 && !State().HasEnded(); ++burst) {
    for (int gestures = dice.Next(2, 12); gestures > 0; --gestures) {
      HastyGesture(dice);
      game.Advance(dice.Next(0.f, 0.3f));
    }
    if (dice.NextChance(0.08f) && !State().HasEnded()) {
      LevelExit::EndLevel();
      game.Advance(6);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), level);
      EXPECT_FALSE(PopupManager::Instance->IsAnyPopupOpen());
      return;
    }
    game.Until(
        "the board is quiet",
        [settled = BoardSight::Settled()]() mutable {
          return State().IsComplete() || (settled() && State().BoardState() != BoardStateEnum::Lock);
        },
        90);
    if (!State().IsComplete()) ExpectSoundBoard();
  }
}

using HastyGames = testing::TestWithParam<int>;

// Each of the five cases plays every fifth level, so together they play all. MANOR_HASTY_ROUNDS=10 plays each level ten
// times.
TEST_P(HastyGames, LeaveNoGapNoReadyMatchAndNoDebtOfMoves) {
  const char* const wanted = std::getenv("MANOR_HASTY_ROUNDS");
  for (int round = 0; round < (wanted ? std::atoi(wanted) : 1); ++round) {
    Play({.data = Player(), .seed = uint64_t(round + 1)}, [&](Game& game) {
      Random dice(round * 100 + GetParam());
      for (int level = GetParam(); level < LevelBeyondTheLast(); level += 5) PlayHastily(game, level, dice);
    });
  }
}

INSTANTIATE_TEST_SUITE_P(FromLevel, HastyGames, testing::Range(1, 6));

void Place(SquarePos square, DropItemType kind) {
  DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
  containers.DestroyContainerOf(containers.RemoveContainerAt(square.squareItemModel()));
  DropCandyItemManager::Instance->CreateDropCandy(square, kind, true);
}

// Finds two free pieces side by side. Prefers the lowest row, because blocks, ropes and belts are often near it.
std::optional<SquarePos> FreePair() {
  const auto isFree = [](SquarePos at) {
    const MyBoardItemSquareModel* const square = at.squareItemModel();
    return MyBoardManager::Instance->ValidatePosition(at) && square && square->IsSwapableItem() &&
           !square->HasObstacleItem() && square->HasDropItem() && square->DropItem()->type <= DropItemType::RedColor;
  };
  std::optional<SquarePos> lowest;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const SquarePos next = square.pos + SquarePos::Right;
    if (!isFree(square.pos) || !isFree(next) || Walls::AnyBetween(square.pos, next)) continue;
    if (!lowest || square.pos.SquareRow < lowest->SquareRow) lowest = square.pos;
  }
  return lowest;
}

TEST(QuickFingers, EveryPairOfPowerUpsCostsOneMoveOnAnyBoard) {
  using enum DropItemType;
  constexpr DropItemType kKinds[] = {RocketHorizontal, Bomb, Propeller, MultiColorBooster};
  Play({.data = Player()}, [&](Game& game) {
    for (const int level : {53, 65, 70, 73, 74, 92}) {
      for (size_t first = 0; first < std::size(kKinds); ++first) {
        for (size_t second = first; second < std::size(kKinds); ++second) {
          SCOPED_TRACE(Concat("level ", level, ": ", EnumName(kKinds[first]), " and ", EnumName(kKinds[second])));
          DataStoreManager::SetAmount(ScoreTypeEnum::Life, 1);
          GameSteps::EnterLevel(game, level);
          game.Until("it takes input", [] { return !State().IsUserInterActionLocked(); }, 60);
          Match3TutorialController::Instance->EndTutorials();
          const std::optional<SquarePos> left = FreePair();
          ASSERT_TRUE(left);
          Place(*left, kKinds[first]);
          Place(*left + SquarePos::Right, kKinds[second]);
          Match3UserControls::Instance->OnSwap(*left, SquarePos::Right);
          game.Advance(1);
          game.Until(
              "the board is quiet",
              [settled = BoardSight::Settled()]() mutable { return State().IsComplete() || settled(); }, 60);
          EXPECT_EQ(Moves().GetMadeMoves(), 1);
          if (!State().IsComplete()) ExpectSoundBoard();
        }
      }
    }
  });
}

TEST(QuickFingers, ASecondGestureCannotSpendTheLastMoveAgain) {
  PlayBoard(TwoMatches().Moves(1).Goal(Goal::GreenColor, 50), [](Board& board) {
    Match3UserControls::Instance->OnSwap({3, 0}, SquarePos::Left);
    EXPECT_FALSE(Match3UserControls::Instance->OnSwap({3, 1}, SquarePos::Left));
    board.Settle();
    EXPECT_EQ(Moves().GetRemainingMoves(), 0);
  });
}

TEST(QuickFingers, TheOpenSettingsFoldOnceTheLevelHasEnded) {
  PlayBoard(TwoMatches().Moves(1).Goal(Goal::GreenColor, 50), [](Board& board) {
    Match3SceneSettingsPanel& settings = *board.game.Get<Match3SceneSettingsPanel>();
    settings.Open();
    Match3UserControls::Instance->OnSwap({3, 0}, SquarePos::Left);
    EXPECT_TRUE(settings.isOpen);
    board.game.Until("the level is lost", [] { return State().HasEnded(); });
    board.game.Step();
    EXPECT_FALSE(settings.isOpen);
  });
}

TEST(QuickFingers, APieceThatWasBumpedAgainstTheEdgeFallsIntoTheGapBelowIt) {
  PlayBoard(LevelPicture("y p y p\n r r g r").Goal(Goal::GreenColor, 50), [](Board& board) {
    Match3UserControls::Instance->OnSwap({3, 0}, SquarePos::Left);
    for (int frame = 0; frame < 40; ++frame, board.game.Step())
      Match3UserControls::Instance->OnSwap({1, 1}, SquarePos::Up);
    board.Settle();
    ExpectSoundBoard();
  });
}

TEST(QuickFingers, ALevelThatIsLeftInItsLastMoveNeitherOffersMovesNorIsWon) {
  for (const bool meetsGoals : {true, false}) {
    Play({.data = Player().Level(24).Coins(2000)}, [&](Game& game) {
      Do(game, "level 24; wait board; moves 1");
      if (meetsGoals) {
        for (const GoalModelPtr& open : Goals().GetUnfinishedTargets()) open->current = open->amount;
      }
      Do(game,
         "tap gear; sleep 1; move; sleep 0.3; tap exit; tap LevelQuitPopup/leave; tap LevelQuitPopup/leave; sleep 10");
      EXPECT_EQ(GameSteps::OpenPopups(), std::vector<std::string>{"LevelEnterPopup"});
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), 24);
    });
  }
}

TEST(QuickFingers, APowerUpStillInFlightDoesNotOutliveItsBoard) {
  Play({.data = Player()}, [](Game& game) {
    GameSteps::EnterLevel(game, 24);
    LoadingManager::Instance->LoadMainScene();
    bool isLate = false;
    // Schedules calls in every frame, so that one is due in the very frame in which the board is destroyed.
    for (; MyPowerBoostHandler::Instance; game.Step()) {
      for (const float delay : {0.f, 0.01f, 0.02f})
        PowerUpBoard::WaitAndCall(delay, [&] { isLate |= !Match3BoardGravityController::Instance; });
    }
    game.Advance(1);
    EXPECT_FALSE(isLate);
  });
}

TEST(QuickFingers, AClosingPopupTakesNoPresses) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    game.Open("SettingsPopup");
    game.Advance(1);
    const std::vector<Sight::Widget> open = Sight::Widgets();
    ASSERT_GT(std::ranges::count(open, true, &Sight::Widget::pressable), 3);
    PopupManager::Instance->HideActivePopup();
    game.Step();
    for (const Sight::Widget& widget : Sight::Widgets()) {
      const bool isItsButton =
          widget.kind == "Button" && Sight::IsCalled(*widget.object, "SettingsPopup/" + widget.object->Name());
      EXPECT_FALSE(isItsButton && widget.pressable) << Sight::ShortPath(*widget.object);
    }
  });
}

TEST(QuickFingers, AWinDoesNotOverwriteWhatAnEarlierOneOwes) {
  Play({.data = Player().Level(12).Stars(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    WonLevel::Owe({.stars = 1});
    GameSteps::EnterLevel(game, 12);
    LevelRoad::Win(game);
    game.Advance(5);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Star), 2);
  });
}

TEST(QuickFingers, PlayingOnDoesNotOpenTheInputThatAMultiColourStrikeHolds) {
  PlayBoard(LevelPicture("r g r b\n M r y r").Goal(Goal::GreenColor, 50), [](Board& board) {
    board.Swap({0, 0}, {1, 0});
    board.game.Advance(0.3);
    ASSERT_TRUE(State().IsUserInterActionLocked());
    board.game.Get<Match3SceneSettingsPanel>()->Exit();
    board.game.Advance(1);
    board.game.Back();
    board.game.Until("the question is gone", [] { return GameSteps::OpenPopups().empty(); });
    EXPECT_TRUE(State().IsUserInterActionLocked());
    board.Settle();
    EXPECT_FALSE(State().IsUserInterActionLocked());
  });
}

}  // namespace
