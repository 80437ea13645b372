#include "game/shell/screens/userpanel/UserPanel.h"

#include "game/ports/AchievementsPort.h"
#include "game/ports/HudPort.h"
#include "game/ports/PanelBadgesPort.h"
#include "game/shell/screens/userpanel/UsersWonPercentage.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

struct Hud final : Tracked, HudPort {
  void HideAllPanels() override { shown = false; }
  void ShowButtons(bool) override { shown = true; }

  bool shown = true;
};

struct LockedAchievements final : Tracked, AchievementsPort {};

struct ThreeNotices final : Tracked, PanelBadgesPort {
  int NotificationCount(UserPanelButtonKind) const override { return 3; }
};

TEST(UserPanel, LockedButtonsSayWhyAndKeepThePanelOpen) {
  const struct {
    const char* button;
    bool online;
    const char* toast;
  } cases[] = {{"FreeCoinsButton", false, "Free coins: unlocks at level 6"},
               {"DailyRewardButton", true, "Daily rewards: unlocks at level 6"},
               {"PlayTime", true, "Playtime reward: unlocks at level 6"},
               {"OpenDailyTask", true, "Daily tasks: unlocks at level 20"},
               {"AchivementButtonClicked", true, "Trophies: unlocks at level 25"},
               {"DailyRewardButton", false, "connection!"},
               {"OpenSpinner", false, "connection!"},
               {"PlayTime", false, "connection!"}};
  OnStage({.data = Player().Level(5)}, [&](Game& game, PopupManager&) {
    LockedAchievements achievements;
    AchievementsPort::StandIn(&achievements);
    UserPanel::instance->ShowPanel();
    for (const auto& [button, online, toast] : cases) {
      game.SetOnline(online);
      UserPanel::instance->Call(button);
      game.UntilShows(toast, 1);
      game.Advance(2);
      EXPECT_TRUE(UserPanel::instance->IsUserPanelOpen()) << button;
    }
  });
}

TEST(UserPanel, AButtonThatLeavesItOpenHoldsTheOthersUntilItIsOver) {
  OnStage({.data = Player().Level(10).With("UserUniqueIDForDataSave", "  ")}, [](Game& game, PopupManager& popups) {
    Hud hud;
    HudPort::StandIn(&hud);
    UserPanel& panel = *UserPanel::instance;
    panel.ShowPanel();
    panel.MiniGameButton();
    game.Tap("settings");
    EXPECT_FALSE(popups.IsAnyPopupOpen());
    EXPECT_EQ(game.Text("playerId"), "Player ID: ---");
    EXPECT_EQ(game.Text("playerName"), "Player");
    EXPECT_EQ(game.Prefs().GetText("Login_UserName"), "");

    panel.ShowPanel();
    panel.OpenSpinner();
    game.UntilPopup("JackpotSpinerPopUp");
    popups.HideActivePopup();
    UntilNoPopup(game);
    game.Tap("settings");
    game.UntilPopup("SettingsPopup");
    popups.HideActivePopup();
    UntilNoPopup(game);

    panel.HidePanel();
    EXPECT_TRUE(hud.shown);
    panel.ShowPanel();
    game.Advance(1);
    EXPECT_TRUE(panel.IsUserPanelActive());
    panel.DailyQuestButton();
    game.Advance(0.4);
    EXPECT_FALSE(panel.IsUserPanelActive() || panel.IsUserPanelOpen() || hud.shown);
  });
}

TEST(UserPanel, BadgesShowAboveLevelFive) {
  for (const int level : {5, 6}) {
    OnStage({.data = Player().Level(level)}, [&](Game& game, PopupManager&) {
      ThreeNotices notices;
      PanelBadgesPort::StandIn(&notices);
      UserPanel::instance->ShowPanel();
      game.Advance(0.5);
      EXPECT_EQ(game.Find("settings/badge") != nullptr, level == 6);
    });
  }
}

TEST(UserPanel, TheShareOfWinnersFallsWithTheLevel) {
  OnStage({}, [](Game& game, PopupManager&) {
    const auto& label = *GameObject::Spawn("screens/solved-by", Scenes::Find("MainCanvas"))->Get<UsersWonPercentage>();
    game.UntilShows("Solved by 99.80% of players");
    for (int level = 1; level < 100; ++level)
      EXPECT_GT(label.GetFakePercentage(level), label.GetFakePercentage(level + 1)) << level;
    EXPECT_NEAR(label.GetFakePercentage(100), 8.6, 0.01);
  });
}

}  // namespace
