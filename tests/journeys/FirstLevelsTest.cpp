#include <gtest/gtest.h>

#include "engine/objects/Log.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/BoardSight.h"
#include "tools/driver/Cutscenes.h"

namespace {

constexpr int kLevels = 20;
constexpr int kMaxLosses = 5;
constexpr double kLongestWay = 120;
constexpr double kHalfAnHour = 30 * 60;

// The buttons that lead on from each screen. If several of them are visible, the first one is tapped.
constexpr const char* kWaysOn[] = {"LevelSuccessPopup/continue",
                                   "OutOfMovePopUp/close",
                                   "LevelEnterPopup/retry",
                                   "LevelEnterPopup/play",
                                   "hintSpot",
                                   "quest1/pay",
                                   "claim",
                                   "close",
                                   "skip",
                                   "skipCutscene",
                                   "nextSpeech",
                                   "play"};

bool IsPlaying() {
  return BoardSight::HasBoard() && PlayState() && PlayState()->BoardState() == BoardStateEnum::Unlocked;
}

// Keeps tapping, like an impatient player, until a board takes moves. Without a life the player comes back half an hour
// later.
void GoToNextBoard(Game& game) {
  for (double waited = 0; !IsPlaying(); ++waited) {
    if (waited > kLongestWay) throw DriverFailure("no board is reached", game.Describe());
    if (game.Find("LivesPopup")) game.Background(kHalfAnHour);
    const auto way = std::ranges::find_if(kWaysOn, [&](const char* name) { return game.Find(name); });
    const bool hasAnswered = Cutscenes::IsRunning() && Cutscenes::Answer(game);
    if (!hasAnswered && way != std::end(kWaysOn)) game.TapAt(game.PointOf(*way));
    game.Advance(1);
  }
}

TEST(FirstLevels, ANewcomerWinsTwentyThroughTheRealScreens) {
  Play({}, [](Game& game) {
    Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_LT(kind, LogKind::Error) << line; });
    GameSteps::PassStartScreen(game);
    int losses = 0;
    for (int level = 1; level <= kLevels && losses <= kMaxLosses;) {
      GoToNextBoard(game);
      ASSERT_EQ(game.Prefs().GetInt("Level", 1), level);
      ++(AutoPlay::PlayLevel(game) ? level : losses);
    }
    GoToNextBoard(game);
    EXPECT_EQ(game.Prefs().GetInt("Level"), kLevels + 1);
  });
}

TEST(FirstLevels, ALevelWithoutDataSaysSoAndCostsNothing) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    struct LostTip final : Tracked, UnlockPort {
      bool IsCurrentLevelTip() const override { return true; }
      int GetTipLevel() const override { return 5000; }
    } tip;
    GameSteps::GoHome(game);
    UnlockPort::StandIn(&tip);
    LoadingManager::Instance->LoadMatch3Scene();
    game.UntilShows("could not be loaded");
    EXPECT_FALSE(BoardSight::HasBoard());
    game.Tap("yes");
    game.UntilScene("MainScene");
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Life), 5);
  });
}

}  // namespace
