/*
 * Drives the board's automatic players through real levels and compares what they do with small
 * hand-drawn boards. The first tests check how squares and moves are valued, the next let whole
 * players run until they finish, stop, shuffle or win, and the last run the level analysis and
 * read the report it writes. A level reaches the board as a LevelPicture, time passes when the
 * test advances the game or waits for a condition, and results are read from shared managers such
 * as the moves, the log and the result tracker. Boards have to settle before values are calculated
 * or moves are made.
 */
#include <gmock/gmock.h>

#include "engine/files/TempFolder.h"
#include "engine/files/UserFiles.h"
#include "engine/time/Clock.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/devtools/autoplay/Match3AIAutoPlayer.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"
#include "game/devtools/autoplay/MatchAggressiveAI_Player.h"
#include "game/devtools/autoplay/MySemiProfessAI_Player.h"
#include "game/devtools/autoplay/MySimpleAI_Player.h"
#include "game/devtools/leveltools/LevelAnalysisButton.h"
#include "game/devtools/leveltools/MatchLevelCheckSettings.h"
#include "game/devtools/shelf/MyProfessAI_Player.h"
#include "game/devtools/story/GameAutoPlayer.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/Developer.h"

namespace {

using Tools = Match3AIUtilityTools;
using Goal = Match3TargetItemEnum;
using testing::StartsWith;

int MovesLeft() { return Match3LimitsDataManager::Instance->GetRemainingMoves(); }

// A 6 by 6 board for tests that need a long game. Refilled keeps pieces coming, whereas the plain
// pictures below keep their gaps, which lets those tests name the exact row that remains.
LevelPicture Open() {
  return LevelPicture("? ? ? ? ? ?\n? ? ? ? ? ?\n? ? ? ? ? ?\n? ? ? ? ? ?\n? ? ? ? ? ?\nH ? ? ? ? ?").Refilled();
}

TEST(MoveValues, FollowTheGoalAndTheReachOfAMove) {
  const auto level = LevelPicture(R"(H V g # SimpleBox1
                                     P P r b y
                                     M g b y g)")
                         .Goal(Goal::SimpleBox, 1);
  PlayBoard(level, [](Board& board) {
    board.Settle();
    Tools::CalculateSquarePositionFeatures();
    // Rows count upward from the last line of the picture, so {4, 1} is the y directly under the
    // box that is the goal, and {0, 0} is the M in the far corner.
    EXPECT_GT(Tools::GetValue({4, 1}), Tools::GetValue({0, 0}));
    // {3, 2} is the # in the first line and {-1, 0} lies outside the board. Neither may add value,
    // and asking for a square off the board has to be possible.
    EXPECT_EQ(Tools::GetValue({3, 2}) + Tools::GetValue({-1, 0}), 0);
    EXPECT_EQ(Tools::PowerUpHintToMoveTupleItem({0, 0}).size(), 1u);
    // {1, 1} is the second P, which reaches its own square and the four beside it. The M at {0, 0}
    // yields a single entry.
    EXPECT_EQ(Tools::PowerUpHintToMoveTupleItem({1, 1}).size(), 5u);
    EXPECT_EQ(Tools::GetComboEffectedSquares({0, 2}, {1, 2}).size(), 4u + 4 + 3);
    float around = 0;
    for (const SquarePos square : Tools::GetComboEffectedSquares({0, 1}, {1, 1})) around += Tools::GetValue(square);
    // The score of a pair is the summed value of the squares it reaches, times 1.5625: squares
    // worth 8 together would score 12.5.
    EXPECT_FLOAT_EQ(Tools::ComboHintToMoveTupleItem({{0, 1}, {1, 1}}).score, around * 1.5625f);
  });
}

TEST(MoveValues, TheLastMovesFireThePowerUpNearestToAGoal) {
  PlayBoard(LevelPicture("V g r V y SimpleBox1").Goal(Goal::SimpleBox, 1).Moves(6), [](Board& board) {
    board.Settle();
    const SquarePos powerUps[] = {{0, 0}, {3, 0}};
    // With 6 moves left the call declines and the board stays as it is; with 5 it fires. The limit
    // therefore lies between the two.
    EXPECT_FALSE(Tools::IsPerformLastMovesAutoPlayAction(powerUps, false));
    Match3LimitsDataManager::Instance->SetMovesLeft(5);
    EXPECT_TRUE(Tools::IsPerformLastMovesAutoPlayAction(powerUps, false));
    board.Settle();
    // The V at 3 is two squares from the box and the V at 0 is five away, so the nearer one goes.
    // It clears a column, which is one square high here, so the box stays and the gap is not
    // refilled.
    EXPECT_EQ(board.Row(0), "V g r . y SimpleBox1");
  });
}

TEST(AutoPlayers, EveryKindUsesUpTheMovesAndFinishes) {
  PlayBoard(Open(), [](Board& board) {
    Game& game = board.game;
    // The order matters further down, where players[2] has to be the MySemiProfessAI_Player. The
    // fourth kind is added to the auto player's own object, while the others are fetched from the
    // game.
    AutoPlayerBase* const players[] = {game.Get<MySimpleAI_Player>(), game.Get<MatchAggressiveAI_Player>(),
                                       game.Get<MySemiProfessAI_Player>(),
                                       &Match3AIAutoPlayer::Instance->Object().Add<MyProfessAI_Player>()};
    for (AutoPlayerBase* const player : players) {
      board.Load(Open().Moves(3));
      // A count, not a flag, so that a player who reports his end twice fails the test too.
      int finished = 0;
      player->StartAutoPlayAIAgentModule({player, [&] { ++finished; }}, nullptr);
      game.Until("he has finished", [&] { return !player->IsRunning(); }, 60);
      EXPECT_EQ(finished, 1);
      EXPECT_EQ(MovesLeft(), 0);
    }

    board.Load(Open().Moves(3));
    bool warned = false;
    // Here the second callback is given instead of the first. The player then calls it and stops
    // with one of the 3 moves unspent, where the runs above went down to 0.
    players[2]->StartAutoPlayAIAgentModule(nullptr, {players[2], [&] { warned = true; }});
    game.Until("he has stopped", [&] { return !players[2]->IsRunning(); }, 60);
    EXPECT_TRUE(warned && MovesLeft() == 1);
  });
}

TEST(AutoPlayers, TheBeginnerMovesASweetIntoAGapThatNothingFills) {
  PlayBoard(LevelPicture("r r . r"), [](Board& board) {
    board.Settle();
    board.game.Get<MySimpleAI_Player>()->PerformMove();
    board.Settle();
    // The r at 3 steps into the gap at 2 and completes r r r. All three clear, and since nothing
    // refills this board the row ends empty.
    EXPECT_EQ(board.Row(0), ". . . .");
  });
}

TEST(AutoPlayers, APairOfPowerUpsIsOneMoveAndNoReasonToShuffle) {
  PlayBoard(LevelPicture("r g b y\nB B g r\ny b r g"), [](Board& board) {
    board.Settle();
    Tools::CalculateSquarePositionFeatures();
    // The hint is scored from the values calculated on the settled board, so both steps come
    // first. The pair is the two B in the middle row.
    EXPECT_TRUE(Tools::PerformBestMove({Tools::ComboHintToMoveTupleItem({{0, 1}, {1, 1}})}));
    board.Settle();
    // Firing both together costs one move, which leaves 19 of 20.
    EXPECT_EQ(MovesLeft(), 19);
  });
}

TEST(AutoPlayers, WithNothingToDoHeShufflesAndANewLevelStopsHim) {
  // No swap of neighbours on this board lines up three of a colour, and it holds no power-up, so
  // shuffling is all that is left.
  PlayBoard(LevelPicture("r g b y\nb y r g\nr g b y"), [](Board& board) {
    Match3AIAutoPlayer::Instance->StartSemiProAutoPlayModule();
    board.game.Advance(40);
    // The shuffle does not come at once: after 40 of game time the count is still 0, and the wait
    // below sees it become 1.
    EXPECT_EQ(Match3LogManager::Instance->m_shuffleAmount, 0);
    board.game.Until("he shuffles", [] { return Match3LogManager::Instance->m_shuffleAmount == 1; });
    board.Load(Open());
    // Checked straight after loading, with no time in between: the load itself has to end the
    // running player.
    EXPECT_FALSE(Match3AIAutoPlayer::Instance->IsAnyAgentActive());
  });
}

TEST(AutoPlayers, WhileTheStoryPlaysItselfALevelStartsItsOwnPlayer) {
  PlayBoard(Open(), [](Board& board) {
    // Set before the level loads, as the start of the level is what brings in the player. He is
    // absent after 3 and running after 4.5.
    GameAutoPlayer::RunWithMatch3 = true;
    MyCandyLevelMaster::Instance->LoadLevelFromEditor();
    board.game.Advance(3);
    EXPECT_FALSE(Match3AIAutoPlayer::Instance->IsAnyAgentActive());
    board.game.Advance(1.5);
    EXPECT_TRUE(board.game.Get<MatchAggressiveAI_Player>()->IsRunning());
  });
}

TEST(AutoPlayers, AWinByFiringIsRecordedWithItsMove) {
  // Three ways to fire: on the spot, by a swap to the right with the r, and as a pair with the
  // neighbouring V. Any of them wins the level, and 7 moves must be recorded as 6.
  const CandySwapInfo moves[] = {{.powerUpHint = SquarePos{1, 0}},
                                 {.powerUpHint = SquarePos{1, 0}, .powerUpSwapDiff = SquarePos::Right},
                                 {.comboHint = ComboHint{{0, 0}, {1, 0}}}};
  PlayBoard(Open(), [&](Board& board) {
    for (const CandySwapInfo& move : moves) {
      board.Load(LevelPicture("V V r").Goal(Goal::Rocket, 1).Moves(7));
      board.Settle();
      MyMatch3LevelResultTracker& tracker = *MyMatch3LevelResultTracker::Instance;
      // The tracker keeps its results from one round to the next, so the win is recognised by the
      // list growing, and the newest entry is the last.
      const size_t before = tracker.GetAllResults().size();
      Tools::PerformMove(move);
      board.game.Until("the win is recorded", [&] { return tracker.GetAllResults().size() > before; });
      EXPECT_EQ(tracker.GetAllResults().back().MovesRemaining, 6);
    }
  });
}

// Lets the automatic player analyse the level in `runs` runs, and returns the lines of its report.
std::vector<std::string> Analyse(Game& game, const LevelPicture& level, int runs) {
  const TempFolder folder;
  const Ref<MyCandyLevelMaster> master = game.Get<MyCandyLevelMaster>();
  // Level and settings are handed over before the scene opens, because the analysis starts with
  // the scene and returns to the editor by itself.
  master->editorLevel = std::make_shared<CandyLevelData>(level.Data());
  master->levelTestSettings = std::make_shared<MatchLevelCheckSettings>(
      MatchLevelCheckSettings{folder.Path() / "new/", "a/b", runs, 2, 7, "Main"});
  game.Open("Match3Scene");
  game.UntilScene("Match3EditorScene", 60);
  EXPECT_EQ(Clock::Scale(), 1);
  // The temporary folder is new for every call, so the first entry found is this call's report.
  // The slash in a/b becomes an underscore in the file name, or it would name a folder.
  const std::string name = std::filesystem::directory_iterator(folder.Path() / "new")->path().filename();
  EXPECT_THAT(name, testing::MatchesRegex("Main-7-a_b-[0-9]+\\.csv"));
  return Strings::Split(folder.Read("new/" + name), '\n');
}

TEST(LevelAnalysis, ReportsEveryRunAndReturnsToTheEditor) {
  Play(Developer::Desk(), [](Game& game) {
    game.Advance(1);
    std::vector<std::string> lines = Analyse(game, Open().Goal(Goal::RedColor, 500), 2);
    ASSERT_EQ(lines.size(), 12u);
    EXPECT_EQ(lines[6], "a/b;7;Main;3;2;2;");
    EXPECT_THAT(lines[9], StartsWith("Fail;False;2;"));
    EXPECT_THAT(lines[10], StartsWith("Fail;False;2;"));

    lines = Analyse(game, LevelPicture("H r").Goal(Goal::Rocket, 1), 2);
    EXPECT_EQ(lines.at(10), "Win;False;1;1;0;0;1;0;0;0;0;0;0;0;1;");
    // With 0 runs a report is still written, and it says so in place of the rows.
    EXPECT_EQ(Analyse(game, Open(), 0).at(8), "Nothing To Report");
    // Wins during an analysis must not move the player's own progress.
    EXPECT_EQ(game.Prefs().GetInt("Level", 1), 1);
  });
}

TEST(LevelAnalysis, StartsFromItsButtonAndPlaysALevelWithLessons) {
  Play(Developer::Desk(), [](Game& game) {
    game.Advance(1);
    // One run keeps the wait short. The button's remaining settings stay as they are and supply
    // the name that the report is checked for.
    game.Get<LevelAnalysisButton>()->settings.AIautoPlayRepeatAmount = 1;
    game.Tap("analyse");
    game.UntilScene("Match3Scene");
    game.UntilScene("Match3EditorScene", 120);
    const std::vector<std::string> reports = UserFiles::List("LevelReports");
    ASSERT_THAT(reports, testing::ElementsAre(StartsWith("MainUser-1-desk-")));
    EXPECT_THAT(UserFiles::Read("LevelReports/" + reports[0]).value(), testing::HasSubstr(";False;"));
  });
}

}  // namespace
