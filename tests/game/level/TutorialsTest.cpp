#include "engine/draw/Cutout.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "game/board/core/animation/BoardRest.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/level/tutorials/TutorialFadeHandler.h"
#include "tests/driver/BoosterPlay.h"

namespace {

using Type = TutorialType;

Match3TutorialController& Tutorial() { return *Match3TutorialController::Instance; }
int MovesMade() { return Match3LimitsDataManager::Instance->GetMadeMoves(); }

LevelPicture TwoMatches() { return LevelPicture("r r g r y b b p b H"); }

TutorialBaseData SwapStep() {
  return {.tutorialType = Type::Swap, .primaryPosition = {2, 0}, .secondaryPosition = {3, 0}};
}

TEST(Tutorials, ASwapStepAllowsItsTwoSquaresEitherWayAndHoldsTheBoostersBack) {
  PlayBoard(TwoMatches(), [](Board& board) {
    for (const auto& [from, to] : {std::pair{2, 3}, {3, 2}}) {
      Teach(board, TwoMatches(), {SwapStep(), {.tutorialType = Type::ClickToContinue}});
      MyMatch3BoosterManager::Instance->InitLevel(*MyCandyLevelMaster::Instance->currentLevelModel,
                                                  {{{Match3BoosterType::MultiColorBooster, false}}});
      board.Swap({8, 0}, {7, 0});
      EXPECT_FALSE(BoardRest::IsBusy());
      EXPECT_EQ(MovesMade(), 0);
      board.Swap({from, 0}, {to, 0});
      board.game.Advance(3);
      EXPECT_EQ(MovesMade(), 1);
      EXPECT_EQ(board.Count(DropItemType::MultiColorBooster), 0);
      from == 2 ? board.game.Tap("bubble") : board.Press({8, 0});
      EXPECT_FALSE(Tutorial().HasTutorial());
      board.game.Advance(2);
      EXPECT_EQ(board.Count(DropItemType::MultiColorBooster), 1);
    }
  });
}

TEST(Tutorials, AToolIsTaughtOnceAndOnlyWhenItCanBeUsed) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Toolbox toolbox;
    const TutorialBaseData step{.tutorialType = Type::Mallet, .primaryPosition = {4, 0}, .bubblePosition = {0, 380}};
    toolbox.Stock(Match3BoosterType::Mallet, 0);
    Teach(board, TwoMatches(), {step});
    EXPECT_FALSE(Tutorial().HasTutorial());
    EXPECT_TRUE(toolbox.seen.empty());

    toolbox.Stock(Match3BoosterType::Mallet, 2);
    Teach(board, TwoMatches(), {step});
    board.game.TapAt(board.game.PointOf("wand"));
    EXPECT_FALSE(MyMatch3BoosterManager::Instance->IsAnyToolArmed());
    board.game.Tap("mallet");
    board.Press({0, 0});
    board.game.TapAt({900, 20});
    board.Press({4, 0});
    board.Settle();
    EXPECT_EQ(board.Row(0), "r r g r . b b p b H");
    EXPECT_FALSE(Tutorial().HasTutorial());

    Teach(board, TwoMatches(), {step});
    EXPECT_FALSE(Tutorial().HasTutorial());
  });
}

TEST(Tutorials, ANoteComesAtEveryTryAndATapOnItEndsIt) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Toolbox toolbox;
    const auto teach = [&] {
      Teach(board, TwoMatches(),
            {{.tutorialType = Type::ClickToContinue, .bubbleTranslationKey = "lesson.Goals"}, SwapStep()});
      board.game.Advance(1);
      return Tutorial().activeTutorial->IsSwapActionAllowed({2, 0}, {3, 0});
    };
    for (int attempt = 0; attempt < 2; ++attempt) {
      EXPECT_FALSE(teach());
      board.game.TapAt({900, 20});
      EXPECT_FALSE(Tutorial().activeTutorial->IsSwapActionAllowed({2, 0}, {3, 0}));
      board.game.Tap("bubble");
      EXPECT_TRUE(Tutorial().activeTutorial->IsSwapActionAllowed({2, 0}, {3, 0}));
    }
  });
}

TEST(Tutorials, AnEndedStepNeitherEndsTheNextNorShowsItsHand) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Teach(
        board, TwoMatches(),
        {{.tutorialType = Type::Temporary}, {.tutorialType = Type::SwapHint}, {.tutorialType = Type::ClickToContinue}});
    board.game.Tap("bubble");
    board.game.Advance(0.5);
    board.Swap({3, 0}, {2, 0});
    board.game.Advance(6);
    EXPECT_TRUE(Tutorial().HasTutorial());
    EXPECT_FALSE(Tutorial().IsBoosterSelectionAllowed());
    EXPECT_FALSE(board.game.Find("glove"));

    Teach(board, TwoMatches(), {{.tutorialType = Type::Temporary}});
    board.game.Advance(4.2);
    EXPECT_FALSE(Tutorial().HasTutorial());
  });
}

TEST(Tutorials, TheOpeningInTheVeilStaysOverTheMovesWhenTheWindowChanges) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Teach(board, TwoMatches(), {{.tutorialType = Type::ClickToContinue, .highlightMoves = true}});
    const TutorialFadeHandler& veil = *Scenes::FindAll<TutorialFadeHandler>().front();
    for (const char* const shape : {"phone", "tablet", "long"}) {
      Device::Change(*Device::Named(shape));
      board.game.Advance(0.1);
      const Box opening = veil.Object().GetFirstBelow<CutoutShape>()->Object().Get<Rect>()->ScreenBox();
      const Box moves = veil.movesAreaRef->ScreenBox();
      EXPECT_TRUE(opening.Contains(moves.min) && opening.Contains(moves.max)) << shape;
    }
  });
}

TEST(Tutorials, ALiftedToolStaysOverItsRackWhenTheWindowChanges) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Toolbox toolbox;
    Teach(board, TwoMatches(), {{.tutorialType = Type::MultiColorBoosterHammer, .primaryPosition = {5, 0}}});
    for (const char* const shape : {"long", "tablet", "phone"}) {
      Device::Change(*Device::Named(shape));
      board.game.Advance(0.1);
      EXPECT_NEAR(board.game.PointOf("lifted/wand").x, board.game.PointOf("rack/mallet").x, 1) << shape;
    }
  });
}

TEST(Tutorials, StepsThatWouldNeverRunAreNotKept) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Teach(board, TwoMatches(), {{.tutorialType = Type::None}});
    EXPECT_FALSE(Tutorial().IsAnyTutorialActive());
    Teach(board, TwoMatches().With([](CandyLevelData& level) { level.tutorialMaxLevelNumber = 1; }), {SwapStep()});
    EXPECT_FALSE(Tutorial().IsAnyTutorialActive());
  });
}

TEST(Tutorials, TheAutomaticPlayerGetsThroughEveryGuidedStep) {
  PlayBoard(TwoMatches(), [](Board& board) {
    Toolbox toolbox;
    Teach(board, TwoMatches(),
          {SwapStep(),
           {.tutorialType = Type::ClickToContinue},
           {.tutorialType = Type::MultiColorBoosterHammer, .primaryPosition = {5, 0}},
           {.tutorialType = Type::DoubleClick, .primaryPosition = {9, 0}}});
    for (int step = 0; step < 4; ++step) {
      EXPECT_TRUE(Tutorial().HasTutorial()) << step;
      Tutorial().activeTutorial->MockUserInput();
      board.game.Advance(4);
    }
    EXPECT_FALSE(Tutorial().HasTutorial());
    EXPECT_EQ(board.Row(0), ". . . . . . . . . .");
  });
}

}  // namespace
