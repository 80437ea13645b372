#include "engine/device/DesktopStore.h"
#include "engine/device/Permissions.h"
#include "engine/input/InputFeed.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/ports/AdsPort.h"
#include "game/services/monetisation/ads/AdsProvider.h"
#include "game/services/monetisation/ads/IronSourceAdsProvider.h"
#include "game/services/monetisation/ads/LevelCompleteAds.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/settings/SettingsPopup.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/game/services/monetisation/AdPlay.h"
#include "tools/driver/Sight.h"

namespace {

using AdPlay::Calls;

constexpr char kLevelAd[] = "Ads.Show First Interstitial level";

struct Offer final : Tracked, IAdRewardProvider {
  void WatchAds() override { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::DoubleReward); }
  void GiveAdWatchReward() override { ++paid; }

  int paid = 0;
};

void LeaveByHomeButton(Game& game, double seconds = 5) {
  InputFeed::PressKey(Key::Home);
  game.Step(2);
  game.Background(seconds);
  game.Advance(1);
}

void ExpectAdsCoverNoButton(Game& game, const std::string& screen) {
  std::vector<GameObject*> ads = Sight::Named("AdBanner");
  ASSERT_EQ(ads.size(), 1u) << screen;
  if (GameObject* const native = game.Find("NativeAd")) ads.push_back(native);
  for (const Sight::Widget& widget : Sight::Widgets()) {
    if (widget.kind != "Button" || widget.object->Path().find(screen) == std::string::npos) continue;
    if (widget.object->Name() == "dimming") continue;
    for (GameObject* const ad : ads) {
      const Box box = *Sight::BoxOf(*ad);
      const bool overlaps = box.min.x < widget.box.max.x && widget.box.min.x < box.max.x &&
                            box.min.y < widget.box.max.y && widget.box.min.y < box.max.y;
      EXPECT_FALSE(overlaps) << Sight::ShortPath(*widget.object);
    }
  }
}

TEST(RewardedAds, PayOnceHalfASecondAfterBothCallbacks) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    Clock::SetScale(0);
    Offer offer;
    const auto expectPaidInHalfASecond = [&] {
      const int before = offer.paid;
      game.Advance(0.4);
      EXPECT_EQ(offer.paid, before);
      game.Advance(0.2);
      EXPECT_EQ(offer.paid, before + 1);
      game.Advance(2);
      EXPECT_EQ(offer.paid, before + 1);
    };
    offer.WatchAds();
    expectPaidInHalfASecond();

    StandIns::AnswerNext("Ads.Show", "close");
    offer.WatchAds();
    game.Advance(2);
    EXPECT_EQ(offer.paid, 1);
    AdsProvider::Instance->OnUserEarnedReward();
    expectPaidInHalfASecond();

    StandIns::AnswerNext("Ads.Show", "fail");
    offer.WatchAds();
    game.Advance(2);
    EXPECT_EQ(offer.paid, 2);
    EXPECT_TRUE(GameUtilities::IsRewardedVideoAdReady());
  });
}

TEST(RewardedAds, LoadingStopsAfterThreeFailuresAndATapAsksOnceMore) {
  Play({.data = Player().WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    StandIns::AnswerAlways("Ads.Load", "none");
    GameUtilities::LoadRewardedAd(WatchAdTypes::LifePop);
    game.Advance(3);
    GameUtilities::LoadRewardedAd(WatchAdTypes::LifePop);
    EXPECT_EQ(Calls("Ads.Load First Rewarded"), 3);

    Offer offer;
    offer.WatchAds();
    game.Advance(0.2);
    offer.WatchAds();
    game.UntilShows("No video is ready yet. Please try again.");
    game.Advance(3);
    EXPECT_EQ(Calls("Ads.Load First Rewarded"), 4);
    const auto isClick = [](const TelemetryEntry& entry) {
      return entry.name == "WatchAd" && entry["AdResult"].Text("") == "AdButtonClick";
    };
    EXPECT_EQ(std::ranges::count_if(game.Cloud().Reported(), isClick), 1);
    EndlessTreasureDataHandler::Instance->WatchAdFor(SidePanels::MainPanel);
    game.Advance(3);
    EXPECT_EQ(Calls("Ads.Load First Rewarded"), 5);

    game.SetOnline(false);
    offer.WatchAds();
    game.UntilPopup("NoInternetPopUp");
  });
}

TEST(RewardedAds, AVideoOnTheDevicesCardBuysMovesAndAnotherDoublesTheCoins) {
  Play({.data = Player().Level(12).WithAds()}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameSteps::EnterLevel(game, 12);
    LevelRoad::UntilPlaying(game);
    EXPECT_FALSE(game.Find("AdBanner"));
    const auto watch = [&](const std::string& button) {
      game.Tap(button);
      game.UntilShows("Reward earned!");
      game.Tap("edges/close");
    };
    LevelRoad::RunOutOfMoves(game);
    watch("firstAd/watch");
    game.Tap("nextAd/collect");
    LevelRoad::UntilPlaying(game);
    game.Advance(3);
    LevelRoad::Win(game, 10);
    const int coins = AdPlay::Coins(game);
    watch("LevelSuccessPopup/double");
    game.Advance(3);
    EXPECT_GT(AdPlay::Coins(game), coins);
    EXPECT_FALSE(game.Find("LevelSuccessPopup/double"));
    game.Tap("LevelSuccessPopup/continue");
    game.UntilShows(Concat(AdPlay::Coins(game)));
  });
}

TEST(RewardedAds, ASecondTapOnTheCrossDoesNotCloseThePopupThatIsPaid) {
  Play({.data = Player().Level(8).Lives(2).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    StandIns::AnswerAlways("Ads.Show", "");
    game.Open("LivesPopup");
    game.Advance(1);
    const Vec2 cross = game.PointOf("LivesPopup/close");
    game.Tap("LivesPopup/watch");
    game.UntilShows("Reward earned!");
    game.Tap("edges/close");
    game.Until("the ad is gone", [&] { return !game.Find("AdCard"); });
    game.TapAt(cross);
    game.Advance(1);
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Life), 3);
  });
}

TEST(Interstitials, FollowTheFirstWinAtOnceAndLaterOnesOnlyAfterAMinute) {
  Play({.data = Player().WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    game.Advance(25);
    GameSteps::EnterLevel(game, 1);
    EXPECT_FALSE(LevelCompleteAds::instance->IsTimeToShowAd());
    AdPlay::WinAndComeHome(game);
    EXPECT_EQ(Calls(kLevelAd), 1);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::InterStialAdCount), 1);

    const auto showsAfter = [&](double seconds) {
      LevelCompleteAds::instance->RecordLastAdWatchTime();
      StandIns::ClearRecorded();
      game.Advance(seconds);
      AdsPort::Get().OnLevelWin(3, "MainSceneLoad");
      game.Advance(1);
      return Calls(kLevelAd) == 1;
    };
    EXPECT_FALSE(showsAfter(50));
    EXPECT_TRUE(showsAfter(61));
  });
}

TEST(Interstitials, HeedTheRemoteValuesThatMakeSense) {
  for (const auto& [value, seconds] : {std::pair("90", 90.0f), {"0", 60.0f}}) {
    Play({.data = Player().Level(8).WithAds()}, [&](Game& game) {
      game.Cloud().SetRemoteValue("interstitial_seconds", value);
      game.Cloud().SetRemoteValue("banner_ads", "1");
      AdPlay::GoHome(game);
      EXPECT_EQ(LevelCompleteAds::ShowInterstialAfter_Seconds, seconds);
      EXPECT_TRUE(AdsProvider::canShowBannerAd);
      game.Advance(60);
      AdsPort::Get().OnLevelWin(8, "MainSceneLoad");
      EXPECT_EQ(Calls(kLevelAd), seconds == 60);
    });
  }
}

TEST(Interstitials, ASlotThatFailedThreeTimesAnswersOnceAndStaysShut) {
  Play({.data = Player().WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    StandIns::AnswerAlways("Ads.Load", "none");
    std::vector<bool> answers;
    for (int i = 0; i < 2; ++i) {
      AdsProvider::Instance->LoadInterstitialAd("Level", {Forever(), [&](bool loaded) { answers.push_back(loaded); }});
      game.Advance(2);
    }
    EXPECT_EQ(answers, std::vector({false, false}));
    EXPECT_EQ(Calls("Ads.Load First Interstitial"), 3);
  });
}

TEST(AdFreePlayer, SeesNoneButRewardedAdsAndDoesNotWaitAtTheStart) {
  Play({.data = Player().Level(8).WithAds().With(DBKeys::NoAds_PurchasedKey, 1)}, [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "earn");
    LevelRoad::GoHome(game);
    EXPECT_LT(Clock::SinceStart(), 12);
    game.Advance(61);
    LeaveByHomeButton(game);
    game.Open("SettingsPopup");
    game.Advance(1);
    GameSteps::EnterLevel(game, 8);
    AdPlay::WinAndComeHome(game);
    EXPECT_EQ(Calls("Ads.Show"), 0);
    Offer offer;
    offer.WatchAds();
    game.Advance(1);
    EXPECT_EQ(offer.paid, 1);
  });
}

TEST(RewardedAds, AreOfferedAsTheShopClosesAlsoAfterAPurchase) {
  Play({.data = Player().Level(6).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    for (const auto& [level, buys] : {std::pair{5, false}, {6, false}, {6, true}}) {
      SPrefs::SetInt(DBKeys::Level, level);
      game.Open("Shop_PopUp");
      StandIns::AnswerNext("Purchases.Buy", "buy");
      if (buys) game.Tap("noAds/buy");
      game.Advance(2);
      game.Tap("Shop_PopUp/close");
      game.Advance(1);
      EXPECT_EQ(game.IsPopupOpen("WatchAdPopUp"), level > 5) << buys;
      PopupManager::Instance->HideActivePopup();
      game.Advance(1);
    }
  });
}

TEST(AdConsent, IsAskedAgainAfterAStartOfflineAndThenNeverAgain) {
  const DataFolder data = Player().WithAds();
  Device european;
  european.region = "DE";
  Play({.data = data, .device = european}, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    EXPECT_TRUE(AdsProvider::Instance->IsInitilized);
    EXPECT_FALSE(game.Prefs().Has("ConsentFormOpenOnce"));
  });
  Play({.data = data, .device = european}, [](Game& game) {
    game.UntilShows("Ads that suit you?");
    EXPECT_EQ(Calls("Ads.Start"), 0);
    game.Tap("no");
    GameSteps::GoHome(game);
    EXPECT_EQ(Calls("Permissions.Request PersonalAds"), 1);
    EXPECT_EQ(Calls("Ads.Show First Interstitial start"), 1);
  });
  Play({.data = data, .device = european}, [](Game& game) {
    GameSteps::GoHome(game);
    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);
    EXPECT_EQ(Calls("Permissions.Request PersonalAds"), 0);
    EXPECT_EQ(Calls("Ads.Start"), 1);
    EXPECT_TRUE(GameUtilities::HasAdProvider());
  });
}

TEST(AdConsent, CanBeChangedInTheSettingsWhereTheLawWantsIt) {
  const auto isAllowed = [] { return Permissions::Current().Has(Permission::PersonalAds); };
  Device european;
  european.region = "DE";
  Play({.data = Player().WithAds(), .device = european}, [&](Game& game) {
    game.UntilShows("Ads that suit you?");
    game.Tap("no");
    GameSteps::GoHome(game);
    for (const char* const answer : {"yes", "no"}) {
      game.Open("SettingsPopup");
      game.Tap("personalAds");
      game.UntilShows("Ads that suit you?");
      game.Tap(answer);
      game.Advance(1);
      EXPECT_EQ(isAllowed(), answer == std::string("yes"));
      game.Tap("SettingsPopup/close");
    }
  });
  Play({.data = Player().WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    game.Open("SettingsPopup");
    EXPECT_FALSE(game.Find("personalAds"));
  });
}

TEST(SecondAdProvider, ServesAStoredCountryOfItsList) {
  Play({.data = Player().WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    EXPECT_EQ(game.Prefs().GetText(DBKeys::Country), "United States");
    EXPECT_FALSE(IronSourceAdsProvider::Instance);
  });
  Play({.data = Player().Level(8).WithAds().With(DBKeys::Country, "cHINA")}, [](Game& game) {
    AdPlay::GoHome(game);
    EXPECT_LT(Clock::SinceStart(), 15);
    EXPECT_FALSE(AdsProvider::Instance);
    Offer offer;
    offer.WatchAds();
    game.Advance(1);
    EXPECT_EQ(offer.paid, 1);

    StandIns::AnswerAlways("Ads.Show", "");
    game.Advance(61);
    const int watched = LevelCompleteAds::instance->WatchAdCount;
    AdsPort::Get().OnLevelWin(8, "MainSceneLoad");
    game.Advance(0.5);
    EXPECT_TRUE(game.Find("AdCard"));
    EXPECT_EQ(LevelCompleteAds::instance->WatchAdCount, watched + 1);
    EXPECT_EQ(Calls("Ads.Show First"), 0);
  });
}

struct LocalStore final : DesktopStore {
  std::optional<StoreProduct> Product(std::string_view id) const override {
    std::optional<StoreProduct> product = DesktopStore::Product(id);
    if (product) product->currency = currency;
    return product;
  }
  bool SellsByCountry() const override { return true; }

  static inline std::string currency;
};

TEST(Country, IsAskedOnceOfTheStoreAndElseOfTheDevice) {
  struct Case {
    const char* region;
    const char* currency;
    bool isOnline;
    const char* wanted;
  };
  constexpr Case kCases[] = {{"FR", "EUR", true, "France"},  {"FR", "JPY", true, "Japan"},  {"FR", "", true, "France"},
                             {"FR", "JPY", false, "France"}, {"FR", "XAU", true, "France"}, {"", "", true, "India"}};
  for (const Case& one : kCases) {
    const DataFolder data = Player();
    Device device = Device::Phone();
    device.region = one.region;
    const auto countryAfter = [&](const char* currency) {
      LocalStore::currency = currency;
      const auto adjust = [&](::Setup& setup) {
        if (*currency) setup.services.purchases = std::make_shared<LocalStore>();
      };
      Play({.data = data, .device = device, .adjust = adjust}, [&](Game& game) {
        game.SetOnline(one.isOnline);
        GameSteps::GoHome(game);
        game.Advance(3);
        EXPECT_EQ(game.Prefs().GetText(DBKeys::Country), one.wanted) << one.region << one.currency;
        EXPECT_EQ(GameUtilities::GetCurrentCountry(), one.wanted);
      });
    };
    countryAfter(one.currency);
    countryAfter("GBP");
  }
}

TEST(AppOpenAd, ComesOnlyAfterTheHomeButtonWhileItIsFreshAndNotOnTheBoard) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    constexpr char kShown[] = "Ads.Show First AppOpen";
    AdPlay::GoHome(game);
    game.Background(5);
    EXPECT_EQ(Calls(kShown), 0);
    LeaveByHomeButton(game);
    EXPECT_EQ(Calls(kShown), 1);
    LeaveByHomeButton(game, 4 * 3600);
    EXPECT_EQ(Calls(kShown), 1);
    LeaveByHomeButton(game);
    EXPECT_EQ(Calls(kShown), 2);
    GameSteps::EnterLevel(game, 8);
    LeaveByHomeButton(game);
    EXPECT_EQ(Calls(kShown), 2);
  });
}

TEST(Banners, FollowTheirPopupAndCoverNoButtonOnAnyShapeOfScreen) {
  for (const Device& device : {Device::Phone(), Device::LongPhone(), Device::Tablet()}) {
    Play({.data = Player().Level(8).WithAds().With("LanguageSelect", 1), .device = device}, [](Game& game) {
      game.Until("the start screen waits", [&] { return game.Find("startWithAd"); }, 20);
      ExpectAdsCoverNoButton(game, "Canvas/aboveBanner");
      AdPlay::GoHome(game);
      for (const char* const popup :
           {"SettingsPopup", "RateUs", "SupportPopup", "SocialPopup", "FullLives", "GameQuit", "GameQuit"}) {
        game.Open(popup);
        game.Advance(1);
        ExpectAdsCoverNoButton(game, popup);
        game.Tap("AdBanner/visit");
        game.Advance(0.5);
        PopupManager::Instance->HideActivePopup();
        game.Advance(1);
        EXPECT_FALSE(game.Find("AdBanner") || game.Find("NativeAd")) << popup;
      }
      EXPECT_EQ(Calls("Ads.Load First Native"), 2);
      game.Open("LanguageSelectPopup");
      game.Advance(1);
      ExpectAdsCoverNoButton(game, "LanguageSelectPopup");
      PopupManager::Instance->HideActivePopup();
      game.Advance(1);

      game.Open("SettingsPopup");
      game.Advance(1);
      game.Open("FreeCoinsPopup");
      game.Advance(1);
      EXPECT_FALSE(game.Find("AdBanner"));
      game.Back();
      game.Advance(1);
      ExpectAdsCoverNoButton(game, "SettingsPopup");
      game.Back();
      game.Advance(1);
      UserPanel::instance->ShowPanel();
      game.Advance(1);
      ExpectAdsCoverNoButton(game, "UserPanel");
      game.Open("PlayTimeRewardController");
      game.Advance(1);
      EXPECT_FALSE(game.Find("AdBanner")) << "it would cover the gifts";
    });
  }
}

TEST(Banners, GoAtOnceWhenPurchasesAreRestored) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("noads");
    game.Advance(3);
    // As on a new device, which doesn't know of the purchase.
    game.Prefs().Set(DBKeys::NoAds_PurchasedKey, 0);
    game.Open("SettingsPopup");
    game.Until("the ad", [&] { return game.Find("AdBanner"); });
    SettingsPopup::instace->RestorePurchases();
    game.Until("it is gone", [&] { return !game.Find("AdBanner"); }, 1);
    game.Advance(3);
    EXPECT_FALSE(game.Find("AdBanner"));
    EXPECT_TRUE(game.IsPopupOpen("SettingsPopup"));
  });
}

TEST(Banners, AStartBannerHiddenWhileItLoadsComesWhenItIsAskedForAgain) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    const auto ask = [] {
      GameUtilities::ShowBannerAD(AdPosition::Bottom, BannerAdPoss::Bottom, AdSize::Banner,
                                  BannedAdPopupTypes::StaringFlow, true);
    };
    ask();
    GameUtilities::HideBannerAD();
    ask();
    game.Advance(2);
    EXPECT_TRUE(game.Find("AdBanner"));
  });
}

TEST(Banners, TheTallOneAndTheOverlayComeReportTheirPayAndGo) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    GameUtilities::ShowBannerAD(AdPosition::Center, BannerAdPoss::CenterRight, AdSize::Leaderboard,
                                BannedAdPopupTypes::LanguageSelectPopup);
    game.Advance(1);
    EXPECT_TRUE(game.Find("AdBanner"));
    EXPECT_EQ(Calls("Ads.Load First Banner"), 0) << "it was loaded at the start";
    std::vector<std::string> earned;
    for (const TelemetryEntry& entry : game.Cloud().Reported()) {
      if (entry["AdButton"].Text("") == "B_LanguageSelectPopup" && entry["AdResult"].Text("") == "AdPaid")
        earned.push_back(entry["EarnedValue"].Text(""));
    }
    EXPECT_EQ(earned, std::vector<std::string>({"", "400"})) << "as a step, and with its pay";
    GameUtilities::HideBannerAD();

    GameUtilities::LoadNativeAD();
    game.Advance(1);
    EXPECT_FALSE(game.Find("AdBanner"));
    GameUtilities::ShowNativeAD();
    game.Advance(1);
    EXPECT_TRUE(game.Find("AdBanner"));
    GameUtilities::DestroyNativeAD();
    game.Advance(1);
    EXPECT_FALSE(game.Find("AdBanner"));
  });
}

}  // namespace
