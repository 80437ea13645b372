#include <gmock/gmock.h>

#include "engine/objects/GameObject.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/board/powerups/propeller/PropellerAnimationComponent.h"
#include "game/core/items/Match3BoosterType.h"
#include "tests/game/board/powerups/PowerUpPlay.h"

namespace {

constexpr SquarePos kBox{8, 0};

LevelPicture BoardWithABox(const char* dragged, const char* other) {
  return FullBoard({{{1, 7}, dragged}, {{2, 7}, other}, {kBox, "SimpleBox1"}})
      .Goal(Goal::SimpleBox, 1)
      .Goal(Goal::RedColor, 500);
}

int FlightsTo(SquarePos square) {
  const auto& flights = PowerUps().PropellerConsumer.selectedPropellerTargetHits;
  return flights.contains(square) ? flights.at(square) : 0;
}

void ChooseTheBooster() {
  MyCandyLevelMaster::Instance->ResetCurrentLevelData({{{Match3BoosterType::DoublePropellers, true}}});
}

// Returns when each flight has begun, and the maximum number of flights that were bound for the box at the same time.
std::pair<std::vector<double>, int> WatchFlights(Board& board) {
  std::vector<double> starts;
  std::vector<Lease<GameObject>> seen;
  int mostToTheBox = 0;
  for (int frame = 0; frame < 120; ++frame) {
    board.game.Step();
    mostToTheBox = std::max(mostToTheBox, FlightsTo(kBox));
    for (auto* const flight : MyBoardManager::Instance->animationsRoot->GetBelow<PropellerAnimationComponent>()) {
      GameObject* const object = &flight->Object();
      if (!flight->bezierWalker || std::ranges::count(seen, object, &Lease<GameObject>::Get) > 0) continue;
      seen.emplace_back(object);
      starts.push_back(Clock::Now());
    }
  }
  return {starts, mostToTheBox};
}

}  // namespace

TEST(Propeller, ClearsItsCrossAndFliesToTheGoal) {
  PlayBoard(BoardWithABox("b", "P"), [](Board& board) {
    Freeze(board);
    PowerUps().UsePowerBoost({2, 7});
    EXPECT_EQ(FlightsTo(kBox), 1);
    board.Settle();
    EXPECT_EQ(Reached(Goal::SimpleBox), 1);
    EXPECT_EQ(CountHoles(board), 5 + 1);
    EXPECT_EQ(FlightsTo(kBox), 0);
  });
}

TEST(Propeller, TwoSendThreeFlightsOfWhichOneGoesToTheLastBox) {
  PlayBoard(BoardWithABox("P", "P"), [](Board& board) {
    Freeze(board);
    PowerUps().UseCombo({1, 7}, {2, 7});
    const auto [starts, mostToTheBox] = WatchFlights(board);
    ASSERT_EQ(starts.size(), 3u);
    EXPECT_NEAR(starts[1] - starts[0], 0.25, 0.02);
    EXPECT_NEAR(starts[2] - starts[0], 0.5, 0.02);
    EXPECT_EQ(mostToTheBox, 1);
    board.Settle();
    EXPECT_EQ(CountHoles(board), 9 + 3);
  });
}

TEST(Propeller, WithTheBoosterTwoSendFiveFlights) {
  PlayBoard(BoardWithABox("P", "P"), [](Board& board) {
    ChooseTheBooster();
    Freeze(board);
    PowerUps().UseCombo({1, 7}, {2, 7});
    const auto [starts, mostToTheBox] = WatchFlights(board);
    ASSERT_EQ(starts.size(), 5u);
    for (size_t i = 1; i < starts.size(); ++i) EXPECT_NEAR(starts[i] - starts[0], 0.15 * double(i), 0.02);
    EXPECT_EQ(mostToTheBox, 1);
  });
}

TEST(Propeller, WithTheBoosterOneIsFollowedByASecondThatOnlyHitsItsTarget) {
  PlayBoard(BoardWithABox("b", "P"), [](Board& board) {
    ChooseTheBooster();
    Freeze(board);
    PowerUps().UsePowerBoost({2, 7});
    const auto [starts, mostToTheBox] = WatchFlights(board);
    ASSERT_EQ(starts.size(), 2u);
    EXPECT_NEAR(starts[1] - starts[0], 0.25, 0.03);
    EXPECT_EQ(mostToTheBox, 1);
    board.Settle();
    EXPECT_EQ(CountHoles(board), 5 + 2);
  });
}

TEST(Propeller, FiresItsPartnerAtTheTarget) {
  PlayBoard(BoardWithABox("V", "P"), [](Board& board) {
    Freeze(board);
    board.Swap({1, 7}, {2, 7});
    board.Settle();
    for (const std::string& row : Holes(board)) EXPECT_EQ(row.back(), '.');

    board.Load(BoardWithABox("P", "B"));
    Freeze(board);
    board.Swap({1, 7}, {2, 7});
    board.Settle();
    EXPECT_EQ(CountHoles(board), 5 + 8);
  });
}

TEST(Propeller, ABoomerangFliesTheSameWay) {
  PlayBoard(BoardWithABox("b", "."), [](Board& board) {
    Freeze(board);
    EXPECT_EQ(PowerUps().PropellerConsumer.ConsumeSingleBoomerang(DropItemType::Boomerang1, {2, 7}, false), kBox);
    board.Settle();
    EXPECT_EQ(Reached(Goal::SimpleBox), 1);
  });
}

TEST(Propeller, HitsTheSquareThatWasChosenAtItsTakeOffWhateverLiesThereByThen) {
  PlayBoard(LevelPicture("P # Tshirt1\n# # g\n# # b").Goal(Goal::Tshirt, 1).Goal(Goal::RedColor, 500),
            [](Board& board) {
              PowerUps().UsePowerBoost({0, 2});
              EXPECT_EQ(FlightsTo({2, 2}), 1);
              PowerUpBoard::RemoveContainer({2, 0});
              Match3BoardGravityController::Instance->ActivateGravity();
              board.Settle();
              EXPECT_EQ(Reached(Goal::Tshirt), 0);
              EXPECT_EQ(board.Row(1), "# # Tshirt1");
            });
}

TEST(Propeller, WithNowhereToGoLandsWhereItStarted) {
  PlayBoard(LevelPicture("P r"), [](Board&) {
    PowerUps().UsePowerBoost({0, 0});
    EXPECT_EQ(FlightsTo({0, 0}), 1);
  });
}

TEST(Propeller, ScoresWhatTheGoalsStillNeed) {
  struct Case {
    const char* picture;
    Goal goal;
    int score;
  };
  // The score is that of the square in the lower left corner.
  const Case cases[] = {
      {"r", Goal::BlueColor, 11},
      {"r", Goal::RedColor, 11 * 300},
      {"SimpleBox3", Goal::RedColor, 72},
      {"SimpleBox3B", Goal::SimpleBox, 72 * 300},
      {"g+CrossRope2B", Goal::RedColor, 150 + 11},
      {"MoneyBankObstacle", Goal::RedColor, 1000 * 300},
      {"CoinObstacle", Goal::CoinObstacle, 301 * 300},
      {"CoinObstacle", Goal::Akhrot, 301},
      {"Akhrot2", Goal::Akhrot, 500 * 300},
      {"LeafAndTeddy3", Goal::Akhrot, 500},
      {"SunFlower1", Goal::RedColor, 0},
      {"V", Goal::RedColor, 0},
      {"V", Goal::Rocket, 18 * 300},
      {"B", Goal::AnyPowerUp, 18 * 300},
      {"BlueCup+CrossRope1", Goal::RedColor, 151 + 2100 * 300},
      {"BlueCup\nBlueCup\ng", Goal::BlueCup, 11 + 2 + 950 * 300},
      {"BlueCup\n#\ng", Goal::BlueCup, 11},
      {"HenBlock:3 .\n. .", Goal::HenBlock, 600 * 300},
      {"FlowerSeedBlock:4 .\n. .", Goal::FlowerSeed, 0},
  };
  PlayBoard(LevelPicture("r"), [&](Board& board) {
    for (const Case& each : cases) {
      board.Load(LevelPicture(each.picture).Goal(each.goal, 5));
      EXPECT_EQ(PropellerConsumer::GetTargetScoreForSquare(board.At({0, 0}), false), each.score) << each.picture;
    }
  });
}

TEST(Propeller, ALadybugScoresTheSameWhateverElseLiesThere) {
  PlayBoard(LevelPicture("r+CrossRope1").Goal(Goal::RedColor, 5), [](Board& board) {
    DropCandyItemContainerController::Instance->GetDropController({0, 0})->TurnOnBug();
    EXPECT_EQ(PropellerConsumer::GetTargetScoreForSquare(board.At({0, 0}), false), 400);
  });
}
