#include "engine/device/Notifications.h"
#include "engine/device/System.h"
#include "engine/ui/Rect.h"
#include "game/core/globals/Links.h"
#include "game/core/services/FBProfileStaticClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/Switches.h"
#include "game/ports/AccountPort.h"
#include "game/shell/screens/settings/SettingsPopup.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

// A system on which games may show notifications without asking.
constexpr char kFreeReminders[] = "Android OS 12 / API-31";

struct Account final : Tracked, AccountPort {
  bool IsLoggedIn() const override { return true; }
  void SyncDatabase(Callback<bool> done) override { done(true); }
};

TEST(Settings, EachRowShowsItsSwitchAndFlipsIt) {
  OnStage({.device = {.systemText = kFreeReminders}}, [](Game& game, PopupManager&) {
    for (const Switch* const each : Switch::all) each->Set(false);
    game.Open("SettingsPopup");
    std::vector<GameObject*> rows = game.Find("SettingsPopup/own")->Children();
    std::erase_if(rows, [](const GameObject* row) { return row->Name() == "profile"; });
    EXPECT_FALSE(rows.empty());
    for (const GameObject* const row : rows) {
      const auto found = std::ranges::find(Switch::all, row->Name(), &Switch::key);
      ASSERT_NE(found, Switch::all.end()) << row->Name();
      ASSERT_GE(row->Get<Rect>()->Height(), row->Find("off")->Get<Rect>()->Height()) << "too many rows for the window";
      EXPECT_FALSE((*found)->IsOn()) << row->Name();
      game.Tap(row->Name() + "/off");
      EXPECT_TRUE((*found)->IsOn()) << row->Name();
      game.Tap(row->Name() + "/on");
      EXPECT_FALSE((*found)->IsOn()) << row->Name();
    }
  });
}

TEST(Settings, TheRemindersSwitchRulesTheScheduleAcrossStarts) {
  const PlayOptions options{.data = Player(), .device = {.systemText = kFreeReminders}};
  OnStage(options, [](Game& game, PopupManager&) {
    StartServices(game);
    game.Open("SettingsPopup");
    game.Tap("Notification/on");
    EXPECT_TRUE(Notifications::Current().Scheduled().empty());
  });
  OnStage(options, [](Game& game, PopupManager&) {
    StartServices(game);
    EXPECT_TRUE(Notifications::Current().Scheduled().empty());
    game.Open("SettingsPopup");
    game.Tap("Notification/off");
    EXPECT_EQ(Notifications::Current().Scheduled().size(), 10u);
  });
}

TEST(Settings, RemindersAreOffUntilTheDeviceAllowsThem) {
  OnStage({}, [](Game& game, PopupManager&) {
    StartServices(game);
    game.Open("SettingsPopup");
    for (const char* const answer : {"deny", "allow"}) {
      StandIns::AnswerNext("Permissions.Request", answer);
      game.Tap("Notification/off");
      game.Advance(0.5);
      EXPECT_EQ(game.Find("Notification/on") != nullptr, std::string_view(answer) == "allow");
    }
    EXPECT_EQ(Notifications::Current().Scheduled().size(), 10u);
  });
}

TEST(Settings, EveryLinkOpensItsPage) {
  const struct {
    std::string popup, button;
    std::string (*address)();
  } cases[] = {{"SettingsPopup", "terms", Links::PrivacyUrl},      {"SettingsPopup", "privacy", Links::PrivacyUrl},
               {"SettingsPopup", "games", Links::MoreAppsAndroid}, {"SocialPopup", "fans", Links::facebookUrl},
               {"SocialPopup", "photos", Links::instagramUrl},     {"SocialPopup", "videos", Links::youtubeUrl},
               {"SocialPopup", "news", Links::twitterUrl},         {"SocialPopup", "join", Links::DiscordLink},
               {"SupportPopup", "join", Links::DiscordLink}};
  OnStage({}, [&](Game& game, PopupManager&) {
    for (const auto& [popup, button, address] : cases) {
      StandIns::ClearRecorded();
      if (!game.IsPopupOpen(popup)) game.Open(popup);
      game.Tap(popup + "/" + button);
      game.TapAt(game.PointOf(popup + "/" + button));
      EXPECT_EQ(TimesOpened(address()), 1) << button;
      game.Advance(1);
    }
  });
}

TEST(Settings, AccountActionsNeedANetworkAndASignIn) {
  OnStage({.data = Player().With("UserUniqueIDForDataSave", "abc")}, [](Game& game, PopupManager& popups) {
    SettingsPopup& settings = *popups.Show<SettingsPopup>();
    settings.CopyUserIDToClipboard();
    game.UntilShows("sign in first");
    game.SetOnline(false);
    settings.OnDeleteButtonClick();
    game.UntilShows("connection!");
    game.SetOnline(true);
    Account account;
    AccountPort::StandIn(&account);
    settings.CopyUserIDToClipboard();
    EXPECT_EQ(System::Current().Clipboard(), "abc");
    settings.OnSyncButtonClick();
    game.UntilShows("Your progress is saved!");
  });
}

TEST(Settings, RestoringSaysWhetherItHasWorked) {
  OnStage({.device = {.platform = Platform::IOS}}, [](Game& game, PopupManager&) {
    game.Open("SettingsPopup");
    game.SetOnline(false);
    game.Tap("restore");
    game.UntilShows("could not be restored");
    game.SetOnline(true);
    game.Advance(2);
    game.Tap("restore");
    game.UntilShows("Done! There's nothing more to restore.");
    EXPECT_EQ(game.Prefs().GetInt("NoAds_PurchasedKey"), 0);
  });
}

TEST(Settings, ItMakesRoomForABannerAndFollowsTheProfile) {
  OnStage({}, [](Game& game, PopupManager&) {
    game.Open("SettingsPopup");
    game.UntilQuiet();
    EXPECT_EQ(game.Text("playerName"), "Player");
    EXPECT_TRUE(game.Find("restore"));
    game.Prefs().Set("GamePlayerName", "<b>Ann</b>");
    FBProfileStaticClass::RaiseOnUserProfileChange();
    EXPECT_EQ(game.Text("playerName"), "<b>Ann</b>");
    for (const bool banner : {true, false}) {
      GameDelegates::Raise_OnBannerAdDisplay(banner);
      EXPECT_EQ(game.Find("SettingsPopup/panel")->Get<Rect>()->AnchoredPosition(), Vec2(banner ? 136 : 0, 0));
    }
  });
}

}  // namespace
