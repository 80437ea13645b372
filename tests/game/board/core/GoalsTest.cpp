#include "engine/time/Clock.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "tests/game/board/core/Flow.h"

namespace {

int Counted(Goal goal) { return Goals().GetTargetItemBaseModel(goal)->current; }

// True for a picture of a piece that has one colour, such as "piece/balloon-red". Only goals that ask for this colour
// may show it.
bool IsOfOneColour(std::string_view picture) {
  static constexpr std::string_view kColours[] = {"blue", "green", "yellow", "purple", "orange", "red"};
  return std::ranges::any_of(kColours, [&](std::string_view colour) { return picture.ends_with(colour); });
}

TEST(Goals, CountOnLandingAndCompleteWithTheLastOne) {
  PlayBoard(LevelPicture("r r g r b b y b").Goal(Goal::RedColor, 10), [](Board& board) {
    Game& game = board.game;
    Goals().AddToTargetItem(Goal::RedColor, 7);
    MatchRed(board);
    game.Until("the pieces have left", [] { return Goals().AreTargetsCompleteWithIntCommitPairs(); });
    const double left = Clock::Now();
    EXPECT_EQ(game.Text("goals/left"), "3");
    EXPECT_FALSE(Goals().CanAdd(Goal::RedColor));
    board.Swap({7, 0}, {6, 0});
    EXPECT_EQ(board.Drop({7, 0}), DropItemType::BlueColor);

    for (int landed = 1; landed <= 3; ++landed) {
      EXPECT_FALSE(State().IsComplete());
      game.Until("the next one lands", [&] { return Counted(Goal::RedColor) == 7 + landed; });
      EXPECT_NEAR(Clock::Now() - left, 0.75 + 0.05 * (landed - 1), 0.06);
    }
    EXPECT_TRUE(State().IsComplete());
    EXPECT_EQ(Moves().GetRemainingMoves(), 19);
  });
}

TEST(Goals, FoldRelatedKinds) {
  struct Case {
    Goal first, second, reported, counted;
  };
  static constexpr Case kCases[] = {
      {Goal::Bomb, Goal::AnyPowerUp, Goal::Bomb, Goal::AnyPowerUp},
      {Goal::AnyPowerUp, Goal::Rocket, Goal::Rocket, Goal::AnyPowerUp},
      {Goal::IceLayer, Goal::IceLayer2, Goal::IceLayer, Goal::IceLayer2},
      {Goal::IceLayer, Goal::IceLayer2, Goal::IceLayer2, Goal::IceLayer},
      {Goal::BlueCup, Goal::BlueCup2, Goal::BlueCup, Goal::BlueCup2},
      {Goal::RedColor, Goal::AnyPowerUp, Goal::RedColor, Goal::RedColor},
  };
  PlayBoard(TwoMatches(), [](Board& board) {
    for (const auto& [first, second, reported, counted] : kCases) {
      board.Load(TwoMatches().Goal(first, 2).Goal(second, 2));
      Goals().AddToTargetItem(reported, 3);
      EXPECT_EQ(Counted(counted), 2) << EnumName(reported);
      EXPECT_EQ(Counted(counted == first ? second : first), 0) << EnumName(reported);
      EXPECT_FALSE(Goals().CanAdd(reported));
    }
    board.Load(TwoMatches().Goal(Goal::Penguin, 1).Goal(Goal::RedColor, 1));
    Goals().AddToTargetItem(Goal::Penguin, 1);
    EXPECT_TRUE(Goals().CanAdd(Goal::Penguin));
  });
}

TEST(Goals, EveryKindFliesAndANewLevelEndsTheFlights) {
  PlayBoard(TwoMatches(), [](Board& board) {
    for (int number = 1; number < int(Goal::BigPenguin); ++number) {
      const Goal kind = Goal(number);
      if (EnumName(kind) == Concat(number)) continue;
      const SpritePtr picture = Match3TargetItemsImages::Of(kind);
      ASSERT_TRUE(picture) << EnumName(kind);
      if (kind > Goal::RedColor) EXPECT_FALSE(IsOfOneColour(picture->name)) << EnumName(kind);
      Goals().Clear();
      Goals().CreateTargetItemModel(kind, 2);
      Goals().InitLevel(*MyBoardManager::Instance->currentLevel);
      Goals().CreateTween(Vec3(), kind, 0);
      board.game.Advance(0.8);
      EXPECT_EQ(Counted(kind), 1) << EnumName(kind);
    }
    Goals().CreateTween(Vec3(), Goal::BlueCartoon, 0);
    board.game.Advance(0.2);
    board.Load(TwoMatches());
    EXPECT_EQ(Goals().dropTweenContainer->ChildCount() + Goals().tweenShadowContainer->ChildCount(), 0);
  });
}

TEST(Goals, ABonusLevelCollectsCoinsUntilItsMovesEnd) {
  PlayBoard(TwoMatches().Goal(Goal::CoinObstacle, 1).Moves(1), [](Board& board) {
    EXPECT_TRUE(Goals().IsCurrentLevelBonusLevel());
    Goals().CreateCoinItemTween(SquarePos{0, 0}, CoinGiverTypeEnum::Chest);
    EXPECT_EQ(board.game.Text("goals/coins"), "0");
    board.game.Advance(1);
    EXPECT_EQ(board.game.Text("goals/coins"), "1");
    EXPECT_FALSE(State().HasEnded());
    MatchRed(board);
    board.game.Until("it is won", [] { return State().IsComplete(); });
  });
}

TEST(Limits, CountFamiliesAndKeepTheFirstEntry) {
  const auto limit = [](CandyLevelData& level) {
    level.limitBoardItemData.dropItemLimitsData = {{DropItemType::RedColor, 4, -1, 100},
                                                   {DropItemType::GreenColor, 9, 1, 100}};
    level.limitBoardItemData.obstacleItemLimitsData = {{ObstacleItemType::SimpleBox2, 1, 5, 1},
                                                       {ObstacleItemType::SimpleBox1, 9, 9, 100}};
  };
  PlayBoard(TwoMatches().With(limit), [](Board& board) {
    EXPECT_FALSE(Moves().CheckLevelLimit(DropItemType::GreenColor));
    EXPECT_EQ(Moves().GetImmediateDropType(), DropItemType::RedColor);
    EXPECT_EQ(Moves().GetImmediateObstacleType(), ObstacleItemType::None);
    Moves().AddToCounter(board.At({0, 0}), DropItemType::RedColor);
    EXPECT_EQ(Moves().GetImmediateDropType(), DropItemType::None);
    Moves().AddToCounter(board.At({0, 0}), ObstacleItemType::SimpleBox3);
    EXPECT_FALSE(Moves().CheckBoardLimit(ObstacleItemType::SimpleBox5));
    Moves().DeleteFromCounter(ObstacleItemType::SimpleBox1);
    EXPECT_TRUE(Moves().CheckBoardLimit(ObstacleItemType::SimpleBox5));
    EXPECT_EQ(Moves().GetLevelCount(ObstacleItemType::SimpleBox1), 1);
  });
}

// A level of three areas with nine rows each. The first and the last area hold a cup.
LevelPicture Tower() {
  std::string picture;
  for (int row = 26; row >= 0; --row) {
    picture += row == 0    ? "r r g r E\n"
               : row == 1  ? "# # # # y\n"
               : row == 2  ? "# # # # BlueCup\n"
               : row == 9  ? "b b y b #\n"
               : row == 18 ? "BlueCup # # # #\n"
                           : "# # # # #\n";
  }
  return LevelPicture(picture)
      .Legend("E", "p+exit")
      .Goal(Goal::BlueCup, 2)
      .Goal(Goal::RedColor, 50)
      .With(
          [](CandyLevelData& level) { level.multiBoardBase = {{1, 0, 0, 4, 8}, {2, 0, 9, 4, 17}, {3, 0, 18, 4, 26}}; });
}

TEST(Areas, PlayMovesOnWhenNothingIsLeftAndTheBoardIsQuiet) {
  PlayBoard(Tower(), [](Board& board) {
    Game& game = board.game;
    const MyBoardManager& areas = *MyBoardManager::Instance;
    std::vector<int> shown{areas.activeBoardAreaIndex};
    game.Until("the sweep is over", [&] {
      if (shown.back() != areas.activeBoardAreaIndex) shown.push_back(areas.activeBoardAreaIndex);
      return !State().IsUserInterActionLocked();
    });
    EXPECT_EQ(shown.back(), 1);
    EXPECT_TRUE(std::ranges::is_sorted(shown, std::greater()));
    Match3UserControls::Instance->OnSwap({3, 9}, SquarePos::Left);
    EXPECT_EQ(board.Row(9), "b b y b #");

    MatchRed(board);
    board.Settle();
    EXPECT_EQ(areas.activeBoardAreaIndex, 1) << "its cup is still there";

    for (const int row : {0, 1}) {
      DropCandyItemContainerController& containers = *DropCandyItemContainerController::Instance;
      containers.DestroyContainerOf(containers.RemoveContainerAt(board.At({4, row})));
    }
    Match3BoardGravityController::Instance->FindSquareGravity({4, 0});
    Lock busy = BoardAnimationTrackMaster::Instance->Hold("cascade", &areas);
    game.Until("the cup is counted", [] { return Counted(Goal::BlueCup) == 1; });
    game.Advance(2);
    EXPECT_EQ(areas.activeBoardAreaIndex, 1);

    busy.Release();
    const float before = areas.Match3Roots->Position().y;
    game.Until("the slide begins", [&] { return areas.Match3Roots->Position().y != before; });
    const double began = Clock::Now();
    game.Until("the slide ends", [&] { return std::abs(areas.Match3Roots->Position().y - before) > 8.9999f; });
    EXPECT_NEAR(Clock::Now() - began, 1.8, 0.1);
    board.Settle();
    EXPECT_EQ(areas.activeBoardAreaIndex, 2);
    EXPECT_FALSE(State().IsUserInterActionLocked());
  });
}

TEST(Areas, TakeMovesWhileTheLastPieceOfOneFlies) {
  const auto level = LevelPicture("SimpleBox1 b b y b # g y\n SimpleBox1 r r g r # y b")
                         .Goal(Goal::SimpleBox, 2)
                         .With([](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 7, 0}, {2, 0, 1, 7, 1}}; });
  PlayBoard(level, [](Board& board) {
    board.Settle();
    board.Swap({4, 0}, {3, 0});
    board.game.Until("the box flies", [&] { return board.At({0, 0}).IsEmpty(); });
    EXPECT_EQ(Counted(Goal::SimpleBox), 0);
    EXPECT_TRUE(Match3UserControls::Instance->OnSwap({7, 0}, SquarePos::Left));
    board.game.Until("the next area takes input", [] {
      return MyBoardManager::Instance->activeBoardAreaIndex == 2 && !State().IsUserInterActionLocked();
    });
  });
}

TEST(Areas, MoveOnOnceTheirGoalsAreMet) {
  const std::pair<const char*, Goal> surplus[] = {
      {"BlueCup", Goal::BlueCup},
      {"Penguin", Goal::Penguin},
      {"b+BackCarpet", Goal::BackCarpet},
      {"SimpleBox1", Goal::SimpleBox},
      {"MilkBottlesBlock:3", Goal::MilkBottle},
      {"HenBlock:3", Goal::HenBlock},
      {"StraberryPieBlock:3", Goal::StraberryPie},
  };
  const auto two = [](const char* word) {
    return LevelPicture(Concat("g y g y\n y b WaterMelon1 b\n # # # #\n ", word, " . b y\n . . g b"))
        .With([](CandyLevelData& data) { data.multiBoardBase = {{1, 0, 0, 3, 1}, {2, 0, 3, 3, 4}}; });
  };
  PlayBoard(two("b"), [&](Board& board) {
    for (const auto& [word, goal] : surplus) {
      board.Load(two(word).Goal(goal, 1));
      board.Settle();
      Goals().AddToTargetItem(goal, 1);
      EXPECT_TRUE(State().IsComplete()) << word;

      board.Load(two(word).Goal(goal, 1).Goal(Goal::WaterMelon, 1));
      board.Settle();
      Goals().AddToTargetItem(goal, 1);
      board.Settle();
      // A goal that is met no longer keeps the board in its area. But penguins still fly to a met goal, so the board
      // waits for the last one.
      EXPECT_EQ(MyBoardManager::Instance->activeBoardAreaIndex, goal == Goal::Penguin ? 1 : 2) << word;
    }
  });
}

}  // namespace
