#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/device/StandIns.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/minigames/entry/TileMatchBtn.h"
#include "game/minigames/shared/RewardClaimEffectTileMatch_Controller.h"
#include "game/minigames/shared/TileMatchNoInternetPopup.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "tests/driver/Player.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/TrayPlay.h"

namespace {

TEST(TileEntry, TheButtonComesAfterLevelTenAndShowsTheSharedCounter) {
  struct Case {
    int mainLevel, stored;
    bool isShown;
    int tileLevel;
  };
  for (const Case c : {Case{10, 0, false, 1}, Case{11, 0, true, 1}, Case{11, 37, true, 37}}) {
    Player player = Player().Level(c.mainLevel);
    if (c.stored) player.With(DBKeys::TileMatchLevel, c.stored);
    Play({.data = player}, [c](Game& game) {
      GameSteps::GoHome(game);
      const GameObject& button = *Scenes::Find("hud")->Find("tileGame");
      EXPECT_EQ(button.IsActive(), c.isShown);
      EXPECT_EQ(button.Find("tileLevel/amount")->Get<Text>()->Shown(), std::to_string(c.tileLevel));
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::TileMatchLevel), c.tileLevel);

      // As if a sync brought a level that the player has won on another device.
      game.Prefs().Set(DBKeys::TileMatchLevel, 40);
      GameDelegates::OnDataSync.Raise();
      EXPECT_EQ(button.Find("tileLevel/amount")->Get<Text>()->Shown(), "40");
    });
  }
}

TEST(TileEntry, TheSettingsSwitchTheVibrationOff) {
  const PlayOptions options{.data = Player().Level(25)};
  for (const bool isOn : {true, false}) {
    Play(options, [isOn](Game& game) {
      GameSteps::GoHome(game);
      tilematch::EnterTileMatch(game, 2);
      tilematch::TapTile(game, *tilematch::LevelController::GetClickableTiles().front());
      EXPECT_EQ(StandIns::Count("System.Vibrate") > 0, isOn);
      GameSteps::GoHome(game);
      game.Open("SettingsPopup");
      game.Tap(isOn ? "settings_Vibration/on" : "settings_Vibration/off");
      game.Advance(1);
    });
  }
}

std::vector<std::string> MusicHeard() {
  std::vector<std::string> names;
  for (const Audio::Heard& heard : Audio::Playing()) {
    if (heard.name.starts_with("music/") && heard.volume > 0) names.push_back(heard.name);
  }
  return names;
}

TEST(TileEntry, TheWayBackLeavesMusicTimeAndLevelsAsTheyWere) {
  Play({.data = Player().Level(31)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    for (int visit = 0; visit < 2; ++visit) {
      while (!GameSteps::OpenPopups().empty()) game.Back(), game.Advance(1);
      game.Tap("tileGame");
      game.UntilScene("Game");
      game.Advance(3);
      EXPECT_EQ(MusicHeard(), std::vector<std::string>{"music/event"});
      Clock::SetScale(0);
      game.Back();
      game.UntilScene("MainScene");
      game.Until("the start screen is gone", [] { return !Scenes::Get("PreLoader"); });
      game.Advance(4);
      EXPECT_EQ(Clock::Scale(), 1);
      // The main screen plays the next one of its own themes.
      EXPECT_EQ(MusicHeard().size(), 1u);
      EXPECT_NE(MusicHeard().front(), "music/event");
    }
    GameSteps::EnterLevel(game, 31);
    AutoPlay::Win(game);
    game.UntilPopup("LevelSuccessPopup", 120);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), 32);
  });
}

TEST(TileEntry, BothTileGamesShareOneLevelNumber) {
  Play({.data = Player().Level(12).With(DBKeys::TileMatchLevel, 50)}, [](Game& game) {
    const auto enter = [&](const char* card) {
      game.UntilScene("MainScene");
      game.Until("the start screen is gone", [] { return !Scenes::Get("PreLoader"); });
      game.Advance(4);
      while (!GameSteps::OpenPopups().empty()) {
        game.Back();
        game.Advance(2);
      }
      game.Tap("tileGame");
      game.Tap(card);
    };
    GameSteps::GoHome(game);
    enter("trayGame/play");
    TrayPlay::UntilPlaying(game);
    ASSERT_TRUE(TrayPlay::PlaySolution(game));
    game.Tap("WinPopup2/home");

    enter("dockGame/play");
    game.UntilScene("TileMatch");
    game.UntilShows("Level 51");
    tilematch::AwaitBoard(game);
    ASSERT_TRUE(tilematch::WinTileMatchLevel(game));
    game.Tap("home");

    enter("trayGame/play");
    TrayPlay::UntilPlaying(game);
    EXPECT_EQ(game.Text("level/time"), "Level 52");
  });
}

TEST(TileRewardClaim, EveryShowCanBeClaimedAndCallsBackOnce) {
  Play({.data = Player(), .open = "PopupStage"}, [](Game& game) {
    using enum TileMatchRewardType;
    using Screen = RewardClaimEffectTileMatch_Controller;
    game.Step();
    GameObject::Spawn("tiles/reward-claim", Scenes::Find("MainCanvas"));
    GameObject::Spawn("tiles/no-internet", Scenes::Find("MainCanvas"));
    game.Step();
    Screen& screen = *Screen::instance;
    std::string calls;
    const Callback<> arrived(&screen, [&] { calls += 'a'; }), closed(&screen, [&] { calls += 'c'; });

    screen.RewardEffectScreenAppearUI({{Coins, 5}, {Undo, 1}, {Hint, 2}}, {}, arrived, "", closed, true);
    EXPECT_FALSE(game.Find("double"));
    screen.ClaimBtnClicked();
    game.Advance(4);
    EXPECT_EQ(calls, "ac");

    const auto rewards = std::make_shared<Screen::Rewards>(Screen::Rewards{{Shuffle, 3}});
    screen.ShowShared(rewards, arrived, closed, true);
    game.SetOnline(false);
    game.Tap("double");
    game.Tap("offline/ok");
    EXPECT_FALSE(TileMatchNoInternetPopup::Instance->IsShown());
    screen.GiveAdWatchReward();
    EXPECT_EQ(rewards->front().amount, 6);
    game.Tap("tapToClaim");
    game.Advance(3);
    EXPECT_EQ(calls, "acac");
    EXPECT_FALSE(screen.IsRewardClaimAnimRunning() || game.Find("claimScreen"));
  });
}

}  // namespace
