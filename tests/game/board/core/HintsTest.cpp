#include "engine/audio/Audio.h"
#include "engine/draw/SpriteView.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/hints/GoalScores.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/core/sound/Match3MusicController.h"
#include "game/board/core/state/Match3Appreciations.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/Switches.h"
#include "tests/driver/BoosterPlay.h"
#include "tests/game/board/core/Flow.h"

namespace {

int Highlights() {
  const std::vector<GameObject*> effects = MyBoardManager::Instance->animationsRoot->Children();
  return int(
      std::ranges::count_if(effects, [](GameObject* effect) { return effect->Name().starts_with("square-hint"); }));
}

TEST(Hints, FindTheMovesThatThereAre) {
  struct Case {
    const char* picture;
    bool anyMove;
    std::optional<SquarePos> mover;
  };
  static const Case kCases[] = {
      {"r r g r", true, {{3, 0}}},
      {"r r . r", true, {{3, 0}}},
      {"r r # r", false, {}},
      {"r g r y", false, {}},
      {"r g B y", true, {}},
      {"r r g r+RopeLeft", false, {}},
      {"r r g r+CrossRope1", false, {}},
      {"r+CrossRope1 r g r", true, {{3, 0}}},
      {"b b y b p\n y g r g y\n r r p r y", true, {{2, 1}}},
  };
  PlayBoard(TwoMatches(), [](Board& board) {
    for (const Case& each : kCases) {
      board.Load(LevelPicture(each.picture));
      EXPECT_EQ(Hints().IsAnyPosibilityMovesLeft(), each.anyMove) << each.picture;
      const std::optional<HintPositions> hint = Hints().CheckSwapHint();
      EXPECT_EQ(hint ? std::optional(hint->primaryPosition) : std::nullopt, each.mover) << each.picture;
    }
    board.Load(LevelPicture("P B g M"));
    EXPECT_EQ(Hints().SearchAllComboHints().size(), 3u);
    EXPECT_EQ(Hints().CheckComboHint()->primary, SquarePos(3, 0));
    board.Load(LevelPicture("BlueCup r\nM g\nPenguin b"));
    EXPECT_EQ(Hints().CheckComboHint()->secondary, SquarePos(1, 1)) << "the others refuse to be swapped with it";
  });
}

TEST(Hints, ShowAfterAPauseUnlessSwitchedOffAndShuffleEitherWay) {
  PlayBoard(LevelPicture("r r g r"), [](Board& board) {
    Hints().Initilized();
    board.game.Advance(2.4);
    EXPECT_EQ(Highlights(), 0);
    board.game.Advance(0.2);
    EXPECT_EQ(Highlights(), 3);

    DBKeys::HintsOnOffKey.Set(false);
    Hints().Reset();
    board.game.Advance(4);
    EXPECT_EQ(Highlights(), 0);

    board.Load(LevelPicture("r g b y p\n b y p r g\n p r g b y\n g b y p r"));
    Hints().Initilized();
    board.game.Advance(1.1);
    EXPECT_EQ(MyBoardRearrangeController::Instance->ShuffleCount, 1);
    board.Settle();
    EXPECT_TRUE(Hints().IsAnySwapPosiblityLeft());
  });
}

TEST(Hints, ABoardWithoutAMoveIsShuffledOnceItIsUnlocked) {
  PlayBoard(LevelPicture("r g b y p\n b y p r g\n p r g b y\n g b y p r"), [](Board& board) {
    Hints().Initilized();
    State().LockUserInterActionActions("test", &State());
    board.game.Advance(3);
    EXPECT_EQ(MyBoardRearrangeController::Instance->ShuffleCount, 0);
    State().UnlockUserInterActions("test");
    board.game.Advance(0.1);
    EXPECT_EQ(MyBoardRearrangeController::Instance->ShuffleCount, 1);
  });
}

TEST(Hints, ABoardThatLosesItsLastMoveAfterwardsIsShuffledToo) {
  PlayBoard(LevelPicture("r r g r"), [](Board& board) {
    for (const bool areShown : {true, false}) {
      board.Load(LevelPicture("r r g r"));
      DBKeys::HintsOnOffKey.Set(areShown);
      Hints().Initilized();
      board.game.Advance(1.5);
      DropCandyItemManager::Instance->DestroyDropByPowerBoost({3, 0}, nullptr, nullptr);
      board.game.Advance(2);
      EXPECT_EQ(MyBoardRearrangeController::Instance->ShuffleCount, 1) << areShown;
      board.Settle();
    }
  });
}

TEST(Hints, WaitForABoardThatMovesAgain) {
  PlayBoard(LevelPicture("r r g r"), [](Board& board) {
    Hints().Initilized();
    board.game.Advance(2);
    const SquarePos hole(2, 0);
    Lock falling = MyBoardManager::Instance->HoldSquare(hole, "test", &State());
    Lock busy = BoardAnimationTrackMaster::Instance->Hold("test", &State());
    board.game.Advance(1);
    falling.Release();
    busy.Release();
    board.game.Advance(0.5);
    EXPECT_EQ(MyBoardRearrangeController::Instance->ShuffleCount, 0);
    EXPECT_EQ(Highlights(), 3);
  });
}

TEST(Hints, ComeAgainAfterBoughtMoves) {
  PlayBoard(LevelPicture("r r g r"), [](Board& board) {
    Hints().Initilized();
    State().FailLevel();
    Moves().AddMove(5, true);
    board.game.Until("the hint shows", [] { return Highlights() == 3; });
  });
}

TEST(Hints, PointAtToolsOnlyWhenTheyCouldFinishTheLastMove) {
  struct Case {
    int moves;
    Goal goal;
    int wands;
    int crosses;
    bool points;
  };
  static const Case kCases[] = {
      {1, Goal::RedColor, 1, 0, false}, {1, Goal::RedColor, 2, 0, true}, {2, Goal::RedColor, 9, 9, false},
      {1, Goal::RedColor, 0, 3, false}, {1, Goal::RedColor, 0, 4, true}, {1, Goal::SimpleBox, 9, 1, false},
      {1, Goal::SimpleBox, 0, 2, true}, {1, Goal::Bomb, 9, 9, false},
  };
  PlayBoard(TwoMatches(), [](Board& board) {
    Toolbox tools;
    for (const Case& each : kCases) {
      board.Load(LevelPicture("r r g r SimpleBox2").Moves(each.moves).Goal(each.goal, 4));
      Toolbox::Stock(Match3BoosterType::MagicWand, each.wands);
      Toolbox::Stock(Match3BoosterType::CrossBooster, each.crosses);
      Hints().Initilized();
      board.game.Advance(2.6);
      EXPECT_EQ(Highlights(), each.points ? 0 : 3) << "case " << &each - kCases;
    }
    board.Load(TwoMatches().Moves(1).Goal(Goal::RedColor, 40));
    EXPECT_FALSE(Hints().SearchHammerHint()) << "two wands do not clear so many";
    board.Load(TwoMatches().Moves(1).Goal(Goal::RedColor, 2));
    Toolbox::Stock(Match3BoosterType::CrossBooster, 1);
    EXPECT_TRUE(Hints().SearchHammerHint());
    tools.locked.insert(Match3BoosterType::MagicWand);
    EXPECT_FALSE(Hints().SearchHammerHint());
  });
}

TEST(GoalScores, CountLayersAndHowFarCupsMustFall) {
  const LevelPicture level = LevelPicture(R"(BlueCup SimpleBox3 r
                                             r       #          SimpleBox2
                                             #       g+exit     y)")
                                 .Goal(Goal::BlueCup, 3)
                                 .Goal(Goal::SimpleBox, 2)
                                 .Goal(Goal::RedColor, 4);
  PlayBoard(level, [](Board&) {
    EXPECT_EQ(GoalScores::GetBlueCupDurabilityScore(), 2 * 25 + 2);
    EXPECT_EQ(GoalScores::GetPenguinDurabilityScore(), 0);
    EXPECT_EQ(GoalScores::WorkLeft().hits, 52 + 5 + 4);
    EXPECT_EQ(GoalScores::WorkLeft().sweeps, 0) << "no sweep brings a cup down";
  });
}

TEST(BoardSounds, ClimbWithQuickMatchesAndCheerThreePowerUps) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Match3MusicController& music = *Match3MusicController::Instance;
    for (const double pause : {1.9, 1.9, 2.1, 0.0}) {
      music.PlayMatchSound();
      board.game.Advance(pause);
    }
    EXPECT_EQ(Audio::TimesPlayed("board/match1"), 2);
    EXPECT_EQ(Audio::TimesPlayed("board/match3"), 1);
    for (int match = 0; match < 12; ++match) {
      music.PlayMatchSound();
      board.game.Advance(0.5);
    }
    EXPECT_EQ(Audio::TimesPlayed("board/match7"), 1);
    EXPECT_EQ(Audio::TimesPlayed("board/match8"), 6) << "it stays on the highest";
    for (const int powerUps : {2, 3}) {
      for (int used = 0; used < powerUps; ++used) music.RegisterPowerUpUse();
      music.RegisterMove();
      EXPECT_EQ(Audio::TimesPlayed("praise"), powerUps - 2);
    }
  });
}

TEST(Praise, ComesOneAtATime) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Match3Appreciations& praise = *Match3Appreciations::Instance;
    praise.ShowAppreciationText(AppreciationType::Amazing, {1, 1});
    for (const double pause : {0.5, 1.0}) {
      board.game.Advance(pause);
      EXPECT_FALSE(praise.CanShowAppreciationText());
    }
    board.game.Advance(1);
    EXPECT_TRUE(praise.CanShowAppreciationText());
    EXPECT_EQ(Audio::TimesPlayed("praise"), 1);
  });
}

TEST(Praise, StandsOnItsSquareAndStaysOnTheBoard) {
  PlayBoard(LevelPicture("r g b r g b r g b"), [](Board& board) {
    for (const int column : {0, 8}) {
      Match3Appreciations::Instance->ShowAppreciationText(AppreciationType::Amazing, {column, 0});
      board.game.Until("the word is shown", [&] { return board.game.Find("word/picture"); });
      board.game.Advance(0.4);
      const Box word = board.game.Find("word/picture")->Get<SpriteView>()->Bounds();
      EXPECT_NEAR(word.Center().y, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(column, 0).y, 0.2f);
      EXPECT_GE(word.min.x, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(0, 0).x - 0.51f);
      EXPECT_LE(word.max.x, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(8, 0).x + 0.51f);
      board.game.Advance(1);
    }
  });
}

}  // namespace
