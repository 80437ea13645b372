#include "engine/audio/Audio.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Template.h"
#include "engine/ui/Terms.h"
#include "game/board/core/goals/CoinItemBaseView.h"
#include "game/board/core/goals/Match3TargetObjectViewItemUI.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "tests/game/board/pieces/ObstacleTest.h"

namespace {

using enum ObstacleItemType;
using Handler = BoardCandyObstacleItemHandler;

TEST(Obstacles, EveryKindHasItsFamilyPicturesAndTexts) {
  using namespace BoardCandyObstacleItemTypeExtension;
  constexpr unsigned kFoundElsewhere = ObstacleFamilies::StaysBehind | ObstacleFamilies::CountedElsewhere;
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const ObstacleItemType kind : EnumValues<ObstacleItemType>()) {
      if (kind == None || CheckIsRope(kind) || CheckIsBreakableRope(kind) || CheckIsTransporterObstacle(kind)) continue;
      const ObstacleFamily* const family = ObstacleFamilies::Of(kind);
      ASSERT_TRUE(family) << EnumName(kind);
      const bool isDrawn = !family->look.empty() && !ObstacleFamilies::Has(kind, ObstacleFamilies::Undrawn);
      const TemplatePtr look = Handler::Instance->GetObstacleItemTemplate(kind, board.At({0, 0}));
      EXPECT_EQ(look != nullptr, isDrawn) << EnumName(kind);
      if (look) {
        GameObject& object = look->SpawnAsleep(&Handler::Instance->Object());
        const auto* const view = object.Get<BoardCandyObstacleItemView>();
        EXPECT_TRUE(!view || view->pictures.empty() || view->pictures.contains(kind))
            << EnumName(kind) << " has no picture";
        object.Destroy();
      }
      if (family->goal == Goal::None) continue;
      EXPECT_TRUE((family->traits & kFoundElsewhere) || family->layers[0].propellerScore > 0)
          << "no propeller flies to " << EnumName(kind);
      EXPECT_TRUE(Match3TargetItemsImages::Of(family->goal)) << EnumName(kind);
      for (const std::string_view number : {"singular", "plural"})
        EXPECT_TRUE(Terms::Has(Concat("match3.target.", number, ".", EnumName(family->goal))))
            << EnumName(family->goal) << " has no " << number;
    }
  });
}

TEST(Obstacles, EachKindTakesItsOwnHitsAndTheMallet) {
  // The sources whose hits each kind takes: Power-up, Neighbour, mallet (H), Match, merGe, Destroyed piece.
  const std::pair<std::string, std::string> kinds[] = {
      {"SimpleBox2", "PNH"},   {"WaterMelon2", "PNH"}, {"WhiteCream2", "PNH"},       {"YellowCream1", "PNH"},
      {"CoinObstacle", "PNH"}, {"SunFlower3", "PNH"},  {"HoneyBee1", "PNH"},         {"HoneyBee2", "PH"},
      {"CrossRope2", "PHG"},   {"CrossRope1B", "PHG"}, {"IceObstacleLayer2", "PHG"}, {"MoneyBankObstacle", "PH"},
      {"Tshirt2", "PH"},       {"PinkJelly6", "PHD"},  {"YellowJelly1", "PHD"},      {"Ribbon3", "PNH"},
      {"Akhrot2", "PH"},       {"WoodenBox3B", "PH"},  {"LeafAndTeddy3", "PNH"}};
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const auto& [kind, expected] : kinds) {
      board.Load(LevelPicture("X X X X X X").Legend("X", kind));
      SitOutDelay(board);
      std::string taken;
      for (int source = 0; source < 6; ++source) {
        const auto result = Handler::Instance->DecreaseObstacleDurability({source, 0}, Source(source), -1, {});
        if (result == TriggeredCandyResultEnum::Hit) taken += "PNHMGD"[source];
      }
      EXPECT_EQ(taken, expected) << kind;
      board.Settle();
      board.ExpectNothingHeld();
    }
  });
}

TEST(Obstacles, RefuseASecondHitTooSoonWhoeverHasMovedMeanwhile) {
  PlayBoard(LevelPicture("SimpleBox5 # r r g r"), [](Board& board) {
    SitOutDelay(board);
    board.Swap({5, 0}, {4, 0});
    board.Hit({0, 0});
    board.game.Until("the move is made", [&] { return board.At({3, 0}).IsEmpty(); });
    board.Hit({0, 0});
    EXPECT_EQ(board.Obstacle({0, 0}), SimpleBox4);
    SitOutDelay(board);
    board.Hit({0, 0});
    EXPECT_EQ(board.Obstacle({0, 0}), SimpleBox3);
  });
}

TEST(Obstacles, EveryKindWearsDownAudiblyAndCountsOnce) {
  // Kinds with these traits have tests of their own.
  constexpr unsigned kOwnRules = ObstacleFamilies::StaysBehind | ObstacleFamilies::CountedElsewhere |
                                 ObstacleFamilies::NeverLeaves | ObstacleFamilies::PaysCoins;
  PlayBoard(LevelPicture("r g b"), [&](Board& board) {
    for (const ObstacleFamily& family : ObstacleFamilies::All()) {
      if (IsOneOf(family.goal, {Goal::None, Goal::DiamondRing, Goal::PurpleChocolate})) continue;
      if (family.traits & kOwnRules) continue;
      const ObstacleItemType top = ObstacleFamilies::LayersOf(family).back().type;
      SCOPED_TRACE(EnumName(top));
      board.Load(LevelPicture("X g b").Legend("X", EnumName(top)).Goal(family.goal, 5));
      for (ObstacleItemType layer = top; layer != None; layer = ObstacleFamilies::LayerOf(layer)->decreasedType) {
        EXPECT_EQ(board.Obstacle({0, 0}), layer);
        Audio::ForgetPlayed();
        HitAndSettle(board, {0, 0});
        EXPECT_GT(Audio::TimesPlayed("block"), 0) << EnumName(layer) << " breaks in silence";
      }
      board.game.Advance(1.5f);
      EXPECT_EQ(board.Row(0), ". g b");
      EXPECT_EQ(Collected(), 1);
    }
  });
}

TEST(Obstacles, AMatchTakesOneLayer) {
  // The box touches two squares of the L, but must lose only one layer.
  const LevelPicture level(R"(r #          #
                              r SimpleBox3 #
                              g r          r
                              r #          #)");
  PlayBoard(level, [](Board& board) {
    SwapAndSettle(board, {0, 0}, {0, 1});
    EXPECT_EQ(board.Obstacle({1, 2}), SimpleBox2);
  });
}

TEST(Obstacles, SturdyKindsLoseNothingToAMatchBesideThem) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    for (const char* kind : {"HoneyBee2", "b+CrossRope2", "b+IceObstacleLayer2", "Tshirt2", "MoneyBankObstacle"}) {
      board.Load(LevelPicture("X r r g r").Legend("X", kind));
      const ObstacleItemType before = board.Obstacle({0, 0});
      SwapAndSettle(board, {4, 0}, {3, 0});
      EXPECT_EQ(board.Count(DropItemType::RedColor), 0);
      EXPECT_EQ(board.Obstacle({0, 0}), before) << kind;
    }
  });
}

TEST(Obstacles, ATiedPieceIsMatchedAndStaysWhileItsTrapLosesALayer) {
  PlayBoard(LevelPicture("r+CrossRope2 r g r"), [](Board& board) {
    SwapAndSettle(board, {3, 0}, {2, 0});
    EXPECT_EQ(board.Row(0), "r+CrossRope1 . . g");
  });
}

TEST(Obstacles, OnlyAMergeOrAWalnutIgnoresTheDelay) {
  PlayBoard(LevelPicture("SimpleBox3 r+CrossRope2 Akhrot2"), [](Board& board) {
    SitOutDelay(board);
    for (int twice = 0; twice < 2; ++twice) {
      board.Hit({0, 0}, Source::Mallet);
      board.Hit({1, 0}, Source::Merge);
      board.Hit({2, 0});
    }
    board.Settle();
    EXPECT_EQ(board.Row(0), "SimpleBox2 r .");
  });
}

TEST(Obstacles, WhatLayAboveFallsIntoTheFreedSquare) {
  PlayBoard(LevelPicture("g\nWaterMelon1\nSimpleBox1"), [](Board& board) {
    HitAndSettle(board, {0, 0});
    EXPECT_EQ(board.Row(0) + " " + board.Row(1), "WaterMelon1 g");
  });
}

TEST(Obstacles, AMelonAnswersTheFingerAndCanBeSwiped) {
  PlayBoard(LevelPicture("r r WaterMelon3 r"), [](Board& board) {
    board.Press({2, 0});
    const auto* melon = Handler::GetObstacleController({2, 0}, Handler::GetPriorObstacleItem(SquarePos{2, 0}));
    EXPECT_EQ(melon->obstacleAnimator->State(), "WaterMelon3Click");
    board.game.Advance(4);
    SwapAndSettle(board, {2, 0}, {3, 0});
    EXPECT_EQ(board.Row(0), ". . . WaterMelon2");
  });
}

TEST(Obstacles, SomeKeepATapToThemselves) {
  PlayBoard(LevelPicture("r Tshirt1 r Tshirt2 r CoinObstacle r Akhrot1 r PurpleChocolate1"), [](Board& board) {
    Match3UserControls& controls = *Match3UserControls::Instance;
    const auto* const walnut = Handler::GetObstacleController({7, 0}, Handler::GetPriorObstacleItem(SquarePos{7, 0}));
    for (const auto& [column, reachesTheSquare] :
         {std::pair(1, true), {3, false}, {5, false}, {7, false}, {9, false}}) {
      board.Press({column - 1, 0});
      board.Press({column, 0});
      // Some obstacles keep the tap to themselves. With the others, the tap swaps the obstacle and the selected piece,
      // and then nothing is selected any more.
      EXPECT_EQ(controls.m_IsSelected, !reachesTheSquare) << column;
      EXPECT_EQ(walnut->obstacleAnimator->State().starts_with("Akhrot_Tap"), column == 7);
      controls.TerminateSelection();
      board.Settle();
    }
  });
}

TEST(Obstacles, ASunflowerGivesFlowersOnlyWhileTheyAreWanted) {
  PlayBoard(LevelPicture("SunFlower3 g b").Goal(Goal::SunFlower, 3).Goal(Goal::RedColor, 50), [](Board& board) {
    for (int hit = 0; hit < 3; ++hit) {
      // Each hit comes while the animation of the last one still runs.
      board.game.Advance(0.55f);
      board.Hit({0, 0});
    }
    board.game.Advance(2);
    EXPECT_EQ(Collected(), 3);
    const ObstacleModelPtr last = Handler::GetPriorObstacleItem(SquarePos{0, 0});
    HitAndSettle(board, {0, 0});
    EXPECT_EQ(Handler::GetPriorObstacleItem(SquarePos{0, 0}), last);
  });
}

TEST(Obstacles, OneThatBreaksAsTheLevelIsReplacedDoesNotCountInTheNext) {
  const LevelPicture level = LevelPicture("WoodenBox1 g b").Goal(Goal::WoodenBox, 5);
  PlayBoard(level, [&](Board& board) {
    SitOutDelay(board);
    board.Hit({0, 0});
    board.Load(level);
    board.game.Advance(1);
    EXPECT_EQ(Collected(), 0);
  });
}

TEST(Obstacles, ACoinAndAMoneyBankPayOnABonusLevel) {
  PlayBoard(LevelPicture("CoinObstacle MoneyBankObstacle b").Goal(Goal::CoinObstacle, 1), [](Board& board) {
    for (const int col : {0, 1}) {
      const int before = board.game.Get<CoinItemBaseView>()->amount;
      HitAndSettle(board, {col, 0});
      board.game.Advance(2);
      EXPECT_GT(board.game.Get<CoinItemBaseView>()->amount, before) << col;
    }
  });
}

TEST(Obstacles, FloorIceBreaksUnderAMatchButNotBesideItOrUnderABox) {
  const auto level = LevelPicture("SimpleBox1+IceLayer1 r+IceLayer1 r+IceLayer2 g r+IceLayer1").Goal(Goal::IceLayer, 4);
  PlayBoard(level, [](Board& board) {
    SwapAndSettle(board, {4, 0}, {3, 0});
    EXPECT_EQ(Collected(), 1);
  });
}

}  // namespace
