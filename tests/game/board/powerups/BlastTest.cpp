#include <gmock/gmock.h>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "game/board/blocks/ropes/BreakableRopeManager.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/kinds/SwapType.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/ports/BoardEventsPort.h"
#include "tests/game/board/powerups/PowerUpPlay.h"

using testing::ElementsAre;

namespace {

struct Events : Tracked, BoardEventsPort {
  void SwapCallback(SwapType swap) override { swaps.push_back(swap); }

  std::vector<SwapType> swaps;
};

void Fire(Board& board, SquarePos square) {
  Freeze(board);
  ASSERT_TRUE(PowerUps().UsePowerBoost(square));
  board.Settle();
}

}  // namespace

TEST(Bomb, InTheCornerClearsSevenSquaresAndShakesFive) {
  PlayBoard(FullBoard({{{0, 0}, "B"}}), [](Board& board) {
    Freeze(board);
    PowerUps().UsePowerBoost({0, 0});
    board.game.Advance(0.14);
    EXPECT_EQ(CountHoles(board), 1 + 3);
    board.game.Advance(0.16);
    std::vector<SquarePos> shaken;
    for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
      const auto* const drop = DropCandyItemContainerController::Instance->GetDropController(square.pos);
      if (drop && drop->animator->State() == "BombThirdStageShake") shaken.push_back(square.pos);
    }
    EXPECT_THAT(shaken, testing::UnorderedElementsAreArray<SquarePos>({{0, 3}, {1, 3}, {2, 2}, {3, 1}, {3, 0}}));
    board.Settle();
    EXPECT_EQ(CountHoles(board), 1 + 3 + 4);
  });
}

TEST(Bomb, FiresARestingPowerUpButNotOneThatFallsOrIsBeingBorn) {
  const LevelPicture level = FullBoard({{{0, 0}, "B"}, {{1, 1}, "H"}, {{0, 1}, "V"}, {{1, 0}, "P"}});
  PlayBoard(level, [](Board& board) {
    Match3BoardGravityController::Instance->SetUnstable(SquarePos{0, 1});
    PowerUps().SetMergeLock({1, 0});
    EXPECT_FALSE(PowerUps().UsePowerBoost({1, 0}));
    Fire(board, {0, 0});
    EXPECT_EQ(board.Row(1), "V . . . . . . . .");
    EXPECT_EQ(board.Drop({1, 0}), DropItemType::Propeller);
  });
}

TEST(Bomb, ItsRingsFillACircleWithoutGapOrRepeat) {
  PlayBoard(FullBoard({{{4, 5}, "#"}}), [](Board& board) {
    const SquarePos middle{4, 4};
    const std::pair<std::vector<SquarePos>, float> shapes[] = {{BombConsumer::GetBombTriggerPositions(middle), 5},
                                                               {BombConsumer::GetTNTTriggerPositions(middle), 10},
                                                               {BombConsumer::GetBombBombTriggerPositions(middle), 17}};
    for (const auto& [shape, reach] : shapes) {
      std::vector<SquarePos> circle;
      for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
        const float distance = square.pos.EuclideanDistanceTo(middle);
        if (square.IsPlayable() && distance > 0 && distance * distance < reach + 0.5f) circle.push_back(square.pos);
      }
      EXPECT_THAT(shape, testing::UnorderedElementsAreArray(circle));
    }
    Freeze(board);
    BombConsumer::ConsumeBomb_NoEffect(middle);
    board.Settle();
    EXPECT_EQ(CountHoles(board), 36 + 1);
  });
}

TEST(Rocket, StopsAtABlockerAndPassesHoles) {
  PlayBoard(LevelPicture("r # g H y WaterMelon3 b SimpleBox1 p"), [](Board& board) {
    Fire(board, {3, 0});
    EXPECT_EQ(board.Row(0), ". # . . . WaterMelon2 b SimpleBox1 p");
  });
}

TEST(Rocket, AloneWearsDownJellyBesideItsSquareButNotInAPair) {
  const LevelPicture level = LevelPicture(R"(. J          .
                                             . H          .
                                             . SimpleBox2 .)")
                                 .Legend("J", "PinkFruit+PinkJelly3");
  PlayBoard(level, [&](Board& board) {
    Fire(board, {1, 1});
    EXPECT_EQ(board.Obstacle({1, 2}), ObstacleItemType::PinkJelly2);
    EXPECT_EQ(board.Obstacle({1, 0}), ObstacleItemType::SimpleBox2);

    board.Load(LevelPicture("PinkFruit+PinkJelly3\n."));
    Freeze(board);
    RocketConsumer::ConsumeRocketPowerUp({0, 0}, DropItemType::RocketHorizontal, true, true);
    board.Settle();
    EXPECT_EQ(board.Obstacle({0, 1}), ObstacleItemType::PinkJelly3);
  });
}

TEST(Rocket, FreesARowSquareBySquareAndAColumnAtOnce) {
  PlayBoard(FullBoard({{{0, 0}, "H"}}), [](Board& board) {
    const auto isLocked = [](SquarePos square) { return MyBoardManager::Instance->IsLocked(square); };
    Freeze(board);
    PowerUps().UsePowerBoost({0, 0});
    board.game.Until("the first square is free", [&] { return !isLocked({0, 0}); });
    EXPECT_TRUE(isLocked({8, 0}));
    board.Settle();

    board.Load(FullBoard({{{0, 0}, "V"}}));
    Freeze(board);
    PowerUps().UsePowerBoost({0, 0});
    board.game.Until("the first square is free", [&] { return !isLocked({0, 0}); });
    EXPECT_FALSE(isLocked({0, 8}));
    EXPECT_EQ(CountHoles(board), 9);
  });
}

TEST(Rocket, DeliversItsLastSquaresWhenItsClipEndsFirst) {
  PlayBoard(LevelPicture("H g b y p r g b y p r g b y"), [](Board& board) {
    Freeze(board);
    PowerUps().UsePowerBoost({0, 0});
    board.game.Until("it counts by itself", [&] { return board.At({9, 0}).IsEmpty(); });
    GameObject& effects = *MyBoardManager::Instance->animationsRoot;
    for (GameObject* const half : effects.Children()) half->SetActive(!half->Name().starts_with("RocketEffect"));
    EXPECT_EQ(CountHoles(board), 14);
    PowerUps().Clear();
  });
}

TEST(Rocket, CarriesCarpetOnFromWhereItMeetsIt) {
  PlayBoard(LevelPicture("r g H b y+BackCarpet p r").Goal(Goal::BackCarpet, 7), [](Board& board) {
    const int before = Reached(Goal::BackCarpet);
    Fire(board, {2, 0});
    EXPECT_EQ(Reached(Goal::BackCarpet), before + 2);
  });
}

TEST(Ropes, BreakAsFarAsTheEffectReaches) {
  struct Case {
    const char* picture;
    // The ropes between the squares, from left to right: "|" for one that stays, "." for one that breaks.
    const char* ropes;
  };
  const Case cases[] = {{"r+R H+R g+R b+R y+R p", "....."},
                        {"r+R V+R g+R b+R y+R p", "|||||"},
                        {"H+R g+R WaterMelon3+R b+R y+R p", "..|||"},
                        {"B+R r+R g+R b+R y+R p", "..|||"},
                        {"r+R P+R g+R b+R y+R p", "..|||"}};
  PlayBoard(LevelPicture("r"), [&](Board& board) {
    for (const Case& each : cases) {
      board.Load(LevelPicture(Strings::Replace(each.picture, "+R", "+BreakableRopeRight")));
      Fire(board, {MyPowerBoostHandler::IsPowerBoost(SquarePos{0, 0}) ? 0 : 1, 0});
      std::string ropes;
      for (int col = 0; col < 5; ++col)
        ropes += BreakableRopeManager::Instance->IsBreakableRopeBlockingBetween({col, 0}, {col + 1, 0}) ? '|' : '.';
      EXPECT_EQ(ropes, each.ropes) << each.picture;
    }
  });
}

TEST(Pairs, GoOffOnTheSquareThatWasMovedInto) {
  struct Case {
    const char* dragged;
    const char* other;
    SquarePos to;
    int holes;
  };
  const Case cases[] = {{"H", "H", {4, 4}, 17},
                        {"B", "V", {4, 4}, 45},
                        {"H", "B", {4, 0}, 39},
                        {"B", "B", {4, 4}, 57},
                        {"M", "M", {4, 4}, 81}};
  PlayBoard(FullBoard(), [&](Board& board) {
    for (const Case& pair : cases) {
      const SquarePos from = pair.to + SquarePos::Left;
      board.Load(FullBoard({{from, pair.dragged}, {pair.to, pair.other}}));
      Freeze(board);
      board.Swap(from, pair.to);
      board.Settle();
      EXPECT_EQ(CountHoles(board), pair.holes) << pair.dragged << pair.other;
    }
  });
}

TEST(Pairs, AllTenCountTheirGoalsAndLeaveAFullQuietBoard) {
  using enum SwapType;
  const std::pair<std::string, SwapType> pairs[] = {
      {"BB", Bomb_Bomb},
      {"VB", Rocket_Bomb},
      {"HV", Rocket_Rocket},
      {"HP", Rocket_Propeller},
      {"PB", Bomb_Propeller},
      {"PP", Propeller_Propeller},
      {"BM", Bomb_MultiColorBooster},
      {"MV", Rocket_MultiColorBooster},
      {"MP", Propeller_MultiColorBooster},
      {"MM", MultiColorBooster_MultiColorBooster},
  };
  PlayBoard(FullBoard(), [&](Board& board) {
    for (const auto& [words, swap] : pairs) {
      SCOPED_TRACE(words);
      board.Load(
          FullBoard({{{4, 5}, words.substr(0, 1)}, {{4, 4}, words.substr(1)}}).Goal(Goal::AnyPowerUp, 500).Refilled());
      Events events;
      BoardEventsPort::StandIn(&events);
      PowerUps().UseCombo({4, 5}, {4, 4});
      EXPECT_THAT(events.swaps, ElementsAre(swap));
      EXPECT_EQ(Reached(Goal::AnyPowerUp), 2);
      board.Settle();
      EXPECT_EQ(CountHoles(board), 0);
      board.ExpectNothingHeld();
    }
  });
}

TEST(Pairs, TheNextLevelFeelsNothingOfOnesThatWereCutShort) {
  PlayBoard(FullBoard(), [](Board& board) {
    for (const std::string words : {"BM", "HB", "PP", "MM"}) {
      board.Load(FullBoard({{{3, 4}, words.substr(0, 1)}, {{4, 4}, words.substr(1)}}));
      PowerUps().UseCombo({3, 4}, {4, 4});
      board.game.Advance(1.15);
      board.Load(FullBoard());
      board.game.Advance(2);
      EXPECT_EQ(CountHoles(board), 0) << words;
      EXPECT_TRUE(PowerUps().PropellerConsumer.selectedPropellerTargetHits.empty());
      board.ExpectNothingHeld();
    }
  });
}
