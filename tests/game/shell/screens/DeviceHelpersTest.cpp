#include "engine/draw/Camera.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/globals/Links.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/ports/AdsPort.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/screens/device/DeviceQualityHandler.h"
#include "game/shell/screens/device/InstallDayHandler.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

struct DueAd final : Tracked, AdsPort {
  bool IsInterstitialDue(int) const override { return true; }
  bool CanShowInterstitial(AdProvider) override { return true; }
  void ShowInterstitial(AdProvider, std::string_view, Callback<> done) override { close = done; }

  Callback<> close;
};

struct RewardAtFiveMinutes final : Tracked, DailyRewardsPort {
  int NextPlayTimeTarget() const override { return 5; }
};

GameObject& OnCanvas(std::string_view json) { return Template::Parse("test", json)->Spawn(Scenes::Find("MainCanvas")); }

TEST(Quit, TheBackKeyAsksUnlessTheLoaderShowsAndTheGameEndsAfterTheAd) {
  OnStage({}, [](Game& game, PopupManager&) {
    DueAd ad;
    RewardAtFiveMinutes rewards;
    AdsPort::StandIn(&ad);
    DailyRewardsPort::StandIn(&rewards);
    GameTimeRecord::TimeSinceStart = 4 * 60;
    ProcessInputBlocker::Instance->OpenProcessLoaderSometime(1, 1);
    game.Back();
    EXPECT_FALSE(game.IsPopupOpen("GameQuit"));
    game.Advance(2);
    game.Back();
    game.Tap("quit");
    EXPECT_EQ(game.Text("minutes"), "Next playtime reward in 1 minute");
    EXPECT_EQ(StandIns::Count("System.Quit"), 0);
    ad.close();
    EXPECT_EQ(StandIns::Count("System.Quit"), 1);
  });
}

TEST(Quit, ThePlainQuestionCanEndTheGame) {
  OnStage({}, [](Game& game, PopupManager&) {
    game.Open("ExitConfirmationPopup");
    game.Tap("no");
    EXPECT_EQ(StandIns::Count("System.Quit"), 1);
  });
}

TEST(DeviceHelpers, TheSharePanelSharesTextAndPictures) {
  OnStage({}, [](Game& game, PopupManager&) {
    game.Open("ShareScreenshotPoup");
    int shared = 0;
    for (const std::string button : {"text", "screen", "picture"}) {
      game.Tap("buttons/" + button);
      game.Tap("ShareCard/yes");
      EXPECT_EQ(StandIns::Count("Sharing.Share"), ++shared) << button;
    }
  });
}

TEST(DeviceHelpers, ASmallDeviceIsOfLowQuality) {
  for (const int memory : {1024, 4096}) {
    OnStage({.device = {.memoryMegabytes = memory}}, [&](Game& game, PopupManager&) {
      const Ref<DeviceQualityHandler> quality = game.Get<DeviceQualityHandler>();
      EXPECT_EQ(quality->IsLowQuality(), memory == 1024);
      game.Prefs().Set("LowMemoryEventCount", 7);
      quality->OnLowMemory();
      EXPECT_EQ(game.Prefs().GetInt("LowMemoryEventCount"), 1);
    });
  }
}

TEST(DeviceHelpers, DaysAreCountedFromTheFirstReadableDate) {
  OnStage({.data = Player().With("GameInstalledDate", "soon")}, [](Game& game, PopupManager&) {
    EXPECT_EQ(InstallDayHandler::GetDaysTillInstall(), 0);
    game.Background(37 * 3600);
    EXPECT_EQ(InstallDayHandler::GetDaysTillInstall(), 2);
  });
}

TEST(DeviceHelpers, APanelKeepsClearOfTheNotchAtItsSidesOnly) {
  OnStage({.device = Device::LongPhone()}, [](Game& game, PopupManager&) {
    const Rect& panel = *OnCanvas(R"({ "stretch": 0, "components": { "NotchSolution": {} } })").Get<Rect>();
    game.Step(2);
    EXPECT_NEAR(panel.ScreenBox().min.x, Device::Current().SafeArea().min.x, 1);
    EXPECT_NEAR(panel.ScreenBox().min.y, 0, 1);
  });
}

TEST(DeviceHelpers, UnderTheMainCameraOnlyThePolicyLinksAnswer) {
  OnStage({}, [](Game& game, PopupManager&) {
    const Text& text =
        *OnCanvas(R"({ "text": "<link='PP'>Privacy</link> and <link='DC'>chat</link>", "style": "body", "touch": true,
        "size": [800, 100], "components": { "OpenHyperlinks": { "myText": "#" } } })")
             .Get<Text>();
    game.Step(2);
    for (const char* const link : {"'PP'", "'DC'"}) game.TapAt(Camera::Main()->WorldToScreen(*text.LinkPoint(link)));
    EXPECT_EQ(TimesOpened(Links::PrivacyUrl()), 1);
    EXPECT_EQ(TimesOpened(Links::DiscordLink()), 0);
  });
}

}  // namespace
