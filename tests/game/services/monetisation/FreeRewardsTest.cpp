#include <numeric>

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/web/FakeWeb.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"
#include "game/services/monetisation/freerewards/BubbleAdController.h"
#include "game/services/monetisation/houseads/OfflineAdHandler.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "tests/driver/Prizes.h"
#include "tests/game/services/monetisation/AdPlay.h"

namespace {

void CollectFromRibbonScreen(Game& game) {
  game.UntilPopup("RibbonRewardScreen");
  game.TapText("Claim");
  game.Until("the reward is collected", [&] { return !game.IsPopupOpen("RibbonRewardScreen"); });
}

TEST(FreeCoins, AreClaimedOnlineAndFillUpInHalfAnHour) {
  Play({.data = Player().Level(8).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    game.Tap("topRight/coins");
    game.Tap("Shop_PopUp/freeCoins");
    game.UntilPopup("FreeCoinsPopup");
    game.SetOnline(false);
    game.Tap("suitcase/claim");
    EXPECT_EQ(AdPlay::Coins(game), 0);
    EXPECT_FALSE(game.Find("watch"));
    game.SetOnline(true);
    game.Tap("suitcase/claim");
    const int coins = Prizes::CoinsIn("templates/freerewards/suitcase.json");
    EXPECT_EQ(AdPlay::Coins(game), coins);
    EXPECT_EQ(game.Text("soFar"), "0");
    game.Background(600);
    game.Advance(1.5);
    EXPECT_EQ(game.Text("soFar"), Concat(coins / 3));
    EXPECT_EQ(game.Text("suitcase/claim").substr(0, 4), "19:5");
    game.Background(1200);
    game.Tap("suitcase/claim");
    EXPECT_EQ(AdPlay::Coins(game), 2 * coins);
  });
}

TEST(FreeCoins, ComeToTheShopAtTheLevelThatTheProfileNames) {
  for (const int level : {5, 6}) {
    Play({.data = Player().Level(level)}, [&](Game& game) {
      LevelRoad::GoHome(game);
      game.Tap("topRight/coins");
      game.UntilPopup("Shop_PopUp");
      game.Advance(1);
      EXPECT_EQ(game.Find("Shop_PopUp/freeCoins") != nullptr, level == 6);
      game.Tap("boostersTab");
      game.Tap("mallet/locked");
      game.UntilShows("This booster unlocks at level 9");
    });
  }
}

TEST(AdLadder, KeepsItsStepAndAWatchedVideosCoinsWhenKilledAndEndsWithAGift) {
  const DataFolder data = Player().Level(8).Coins(0).WithAds();
  const auto watch = [](Game& game, int videos) {
    game.Open("FreeCoinsPopup");
    for (int i = 0; i < videos; ++i) {
      game.Tap("ladder/watch");
      game.Advance(1);
    }
  };
  Play({.data = data}, [&](Game& game) {
    AdPlay::GoHome(game);
    watch(game, 2);
    game.Tap("ladder/watch");
    game.Advance(0.2);
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    const int mallets = game.Prefs().GetInt(DBKeys::MalletBoosterStorage);
    AdPlay::GoHome(game);
    game.UntilPopup("RibbonRewardChestScreen");
    game.TapText("Claim");
    game.Until("they are shown", [&] { return !game.IsPopupOpen("RibbonRewardChestScreen"); });
    watch(game, 2);
    const std::vector<int> steps = Prizes::AllCoinsIn("templates/freerewards/ladder.json");
    EXPECT_EQ(AdPlay::Coins(game), std::accumulate(steps.begin(), steps.end(), 0));
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::MalletBoosterStorage), mallets + 1);
    EXPECT_EQ(game.Text("ladder/amount"), Concat(steps.front()));
    EXPECT_FALSE(game.Find("gift"));
  });
}

struct EarnedByVideo {
  const char* screen;
  const char* button;
  // The local store's key for the balance that the video raises.
  const char* key;
};

TEST(RewardedAds, AKillBetweenAVideosEndAndItsRewardCostsNothing) {
  constexpr EarnedByVideo kVideos[] = {{"LivesPopup", "buttons/watch", DBKeys::LifeStorage},
                                       {"DailyRewardInitilizer", "offer/double", DBKeys::CoinStorage},
                                       {"EndlessTreasureController", "buttons/watch", DBKeys::BombAndRocketStorage}};
  for (const auto& [screen, button, key] : kVideos) {
    const DataFolder data = Player().Level(41).Coins(0).Lives(0).WithAds();
    const auto begin = [&](Game& game) {
      AdPlay::GoHome(game);
      game.Advance(2);
    };
    Play({.data = data}, [&](Game& game) {
      begin(game);
      game.Prefs().Set(DBKeys::totalSaleOfferCollectedRewardCount, 2);
      game.Open(screen);
      game.Advance(3);
      game.Prefs().Set("amount", game.Prefs().GetInt(key));
      game.Tap(button);
      game.Advance(0.2);
      game.Kill();
    });
    for (const bool isFirst : {true, false}) {
      Play({.data = data}, [&](Game& game) {
        begin(game);
        const int amount = game.Prefs().GetInt(key);
        EXPECT_EQ(amount > game.Prefs().GetInt("amount"), isFirst) << screen;
        EXPECT_EQ(game.Shows("Kept for you!"), isFirst) << screen;
        game.Prefs().Set("amount", amount);
      });
    }
  }
}

TEST(StarAds, RestAfterThreeAlsoAcrossAStart) {
  const DataFolder data = Player().Level(11).Stars(0).WithAds();
  Play({.data = data}, [](Game& game) {
    AdPlay::GoHome(game);
    game.Open("FreeCoinsPopup");
    for (const char* const button : {"gift/watch", "star/watch", "star/watch", "star/watch"}) {
      game.Tap(button);
      CollectFromRibbonScreen(game);
    }
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::StarStorage), 3);
    EXPECT_FALSE(game.Find("star/watch"));
  });
  Play({.data = data}, [](Game& game) {
    AdPlay::GoHome(game);
    EXPECT_TRUE(AddStarManager::IsCoolingDown());
    game.Open("FreeCoinsPopup");
    game.Background(600);
    game.Advance(2);
    EXPECT_TRUE(game.Find("star/watch"));
  });
}

TEST(AdBubbles, ComeOnTimeFlyOnWhenTheVideoIsLeftAndPayWhenItIsWatched) {
  Play({.data = Player().Level(8).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    const auto bubble = [] { return BubbleAdController::instance->Object().Child(0); };
    BubbleAdController::instance->StartBubble();
    const double start = Clock::Now();
    game.Until("a bubble comes", bubble, 70);
    EXPECT_NEAR(Clock::Now() - start, 59, 0.5);
    game.Until("it has left", [&] { return !bubble(); }, 20);
    game.Until("the next comes", bubble, 80);
    EXPECT_NEAR(Clock::Now() - start, 144, 0.5);

    game.Advance(4);
    StandIns::AnswerNext("Ads.Show", "close");
    game.TapAt(game.PointOf("AdBubble"));
    game.Advance(2);
    EXPECT_EQ(AdPlay::Calls("Ads.Show First Rewarded"), 1);
    game.TapAt(game.PointOf("AdBubble"));
    CollectFromRibbonScreen(game);
    EXPECT_FALSE(bubble());
  });
}

TEST(MoreGames, SurviveABadListAreSortedAndOpenOnlyTheStore) {
  Play({.data = Player().Level(8)}, [](Game& game) {
    constexpr char kList[] = "https://content.test/tandrel/tilvessa/android/MoreApp.json";
    LevelRoad::GoHome(game);
    game.Open("GameQuit");
    const auto open = [&] {
      game.Tap("moreGames/open");
      game.Advance(2);
      EXPECT_FALSE(ProcessInputBlocker::Instance->IsProcessLoadingOpen());
    };
    game.Web().Disturb("*MoreApp.json", {.refused = 503, .times = 1});
    for (int i = 0; i < 2; ++i) {
      open();
      EXPECT_TRUE(game.Shows("The list didn't load"));
      game.Tap("MoreAppsPopup/close");
      game.Web().ServeText(kList, "[{");
    }
    game.Web().ServeText(kList, R"([
      {"id":"a","package_name":"a&b=/../c","app_name":"Odd","app_icon_url":"/games/words.png","section_id":"2.Brain teasers"},
      {"id":"b","package_name":"b","app_name":"Bare","app_icon_url":"/none.png","section_id":"1.Cosy games"},
      {"id":"c","ios_url":"7","app_name":"Elsewhere","section_id":"1.Cosy games"},
      {"id":"d","package_name":"d","app_name":"Homeless","section_id":"Cosy games"}])");
    open();
    EXPECT_TRUE(game.Shows("Bare"));
    EXPECT_FALSE(game.Shows("Elsewhere") || game.Shows("Homeless"));
    EXPECT_EQ(game.Text("MoreAppsPopup/heading"), "Brain teasers") << "the last section is the front-most";
    game.TapText("Odd");
    EXPECT_EQ(game.Recorded().back().details, "https://cinnamon-manor.example/store/apps/details?id=a%26b%3D%2F..%2Fc");

    game.Tap("MoreAppsPopup/close");
    game.Web().ForgetRequested();
    open();
    EXPECT_EQ(std::ranges::count(game.Web().Requested(), Concat("GET ", kList)), 0);
  });
}

TEST(HouseAds, ComeFromTheServerOrTheBuiltInCopyOneAtATime) {
  for (const auto& [status, name] : {std::pair(0, "Shortcake Street"), {503, "Sunflower Patch"}}) {
    Play({.data = Player().WithAds()}, [&](Game& game) {
      game.Web().Disturb("*get-sub-app-details*", {.refused = status});
      AdPlay::GoHome(game);
      std::vector<bool> answers;
      for (int i = 0; i < 2; ++i) {
        OfflineAdHandler::Instance->ShowIntertitialAd({Forever(), [&](bool shown) { answers.push_back(shown); }});
      }
      game.UntilShows(name);
      game.Tap("HouseAd/close");
      EXPECT_EQ(answers, std::vector({false, true}));
    });
  }
}

}  // namespace
