#include "engine/device/StandIns.h"
#include "game/core/globals/Links.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "tests/driver/Player.h"

namespace {

void UntilOnly(Game& game, const std::vector<std::string>& popups) {
  game.Until("just these popups are open", [&] { return GameSteps::OpenPopups() == popups; });
  game.UntilQuiet();
}

// Opens each window that the settings lead to, and comes back. `reopen` opens the settings from the screen below.
void VisitEverySettingsWindow(Game& game, const std::function<void()>& reopen) {
  game.Tap("SettingsPopup/rate");
  UntilOnly(game, {"SettingsPopup", "RateUs"});
  game.Back();
  UntilOnly(game, {"SettingsPopup"});

  game.Tap("SettingsPopup/language");
  game.Tap("LanguageSelectPopup/close");
  game.UntilQuiet();
  // On the start screen the settings don't come back after the language was chosen.
  if (GameSteps::OpenPopups().empty()) reopen();

  game.Tap("SettingsPopup/social");
  UntilOnly(game, {"SocialPopup"});
  game.Tap("SocialPopup/close");
  UntilOnly(game, {"SettingsPopup"});

  game.Tap("SettingsPopup/support");
  UntilOnly(game, {"SupportPopup"});
  game.Back();
  UntilOnly(game, {});

  reopen();
  UntilOnly(game, {"SettingsPopup"});
  game.Back();
  UntilOnly(game, {});
}

void AskToQuitAndStay(Game& game) {
  game.Back();
  UntilOnly(game, {"GameQuit"});
  EXPECT_FALSE(game.Find("GameQuit/nextReward")) << "a beginner cannot claim it";
  game.Tap("stay");
  UntilOnly(game, {});
}

TEST(ShellScreens, TheUserPanelLeadsEverywhereAndTheBackKeyLeadsOut) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Tap("hud/profile");
    game.Tap("UserPanel/chat");
    game.Tap("UserPanel/channel");
    for (const std::string& address : {Links::DiscordLink(), Links::WhatsAppUrl()}) {
      EXPECT_EQ(StandIns::Count("System.OpenAddress " + address), 1);
    }
    const std::function<void()> waysOut[] = {[&] { game.Back(); }, [&] { game.TapAt({40, 1000}); },
                                             [&] { game.Tap("UserPanel/close"); }, [&] { game.Tap("UserPanel/done"); }};
    for (const auto& leave : waysOut) {
      game.UntilQuiet();
      leave();
      UntilOnly(game, {});
      EXPECT_FALSE(UserPanel::instance->IsUserPanelActive());
      game.Tap("hud/profile");
    }

    game.Tap("UserPanel/settings");
    VisitEverySettingsWindow(game, [&] {
      game.Tap("hud/profile");
      game.Tap("UserPanel/settings");
    });
    AskToQuitAndStay(game);

    game.Tap("hud/gear");
    game.Tap("allSettings");
    game.Tap("SettingsPopup/social");
    UntilOnly(game, {"SocialPopup"});
    for (int i = 0; i < 2; ++i) {
      game.Back();
      game.UntilQuiet();
    }
    game.Until("the HUD is back", [&] { return game.Find("play") != nullptr; });
  });
}

TEST(ShellScreens, TheStartScreenHasTheSettingsAndTheBackKeyToo) {
  Play({.data = Player().With("LanguageSelect", 1)}, [](Game& game) {
    game.Until("the game can begin", [&] { return game.Find("start") || game.Find("startWithAd"); }, 30);
    game.Tap("settings");
    VisitEverySettingsWindow(game, [&] { game.Tap("settings"); });
    AskToQuitAndStay(game);
  });
}

}  // namespace
