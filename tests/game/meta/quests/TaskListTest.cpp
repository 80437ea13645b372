#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/MySaveSystemDataModel.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/AdsPort.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"
#include "tests/driver/Prizes.h"
#include "tests/driver/ShortStory.h"

namespace {

struct ReadyAds final : Tracked, AdsPort {
  ReadyAds() {
    AdsPort::StandIn(this);
    GameObject::Create("StarAds").Add<AddStarManager>();
    GameDelegates::onStarWatchAd.Add(this, [this] { ++starAdsWatched; });
  }
  bool Exists(AdProvider provider) const override { return provider == AdProvider::Admob; }
  bool IsRewardedVideoAdReady(AdProvider) override { return isReady; }
  void LoadRewardedAd(std::string_view kind) override { loaded.emplace_back(kind); }
  void WatchAdToGetReward(AdProvider, Ref<IAdRewardProvider> receiver, WatchAdTypes, Callback<bool> shown) override {
    shown(true);
    if (isWatched) receiver->GiveAdWatchReward();
  }

  bool isReady = true;
  bool isWatched = true;
  int starAdsWatched = 0;
  std::vector<std::string> loaded;
};

void ClaimReward(Game& game) {
  game.UntilPopup("RibbonRewardScreen");
  game.Until("the reward is claimed", [&] {
    if (game.IsPopupOpen("RibbonRewardScreen")) game.TapAt({960, 100});
    return !game.IsPopupOpen("RibbonRewardScreen");
  });
}

TEST(TaskList, AdRowsShowAboveLevelFiveWhenThereIsAnAdForThem) {
  struct Case {
    int level;
    bool isReady, offersStars, coinRow, starRow;
  };
  ShortStory::Play({.data = ShortStory::At(1, 0)}, [](Game& game) {
    ReadyAds ads;
    for (const Case& c : {Case{5, true, true, false, false}, Case{6, false, true, false, false},
                          Case{6, true, false, true, false}, Case{6, true, true, true, true}}) {
      game.Prefs().Set(DBKeys::Level, c.level);
      ads.isReady = c.isReady;
      AddStarManager::instance->CanShowAdButon = c.offersStars;
      ads.loaded.clear();
      Story::OpenList(game);
      EXPECT_EQ(game.Find("coinAd") != nullptr, c.coinRow);
      EXPECT_EQ(game.Find("starAd") != nullptr, c.starRow);
      EXPECT_EQ(ads.loaded.size(), size_t(!c.coinRow + !c.starRow));
      game.Tap("TasksPopup/close");
    }
  });
}

TEST(TaskList, AdRowsPayAndTheStarRowFollowsTheCooldown) {
  ShortStory::Play({.data = ShortStory::At(1, 2).Coins(0)}, [](Game& game) {
    ReadyAds ads;
    Story::OpenList(game);
    for (const char* const button : {"coinAd/watch", "starAd/watch"}) {
      game.Tap(button);
      ClaimReward(game);
    }
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), Prizes::CoinsIn("templates/Popups/TasksPopup.json"));
    EXPECT_EQ(ShortStory::SavedStars(), 3);
    EXPECT_EQ(ads.starAdsWatched, 1);

    game.Advance(1);
    GameDelegates::RaiseOnStarWatchAdTimerStart();
    GameDelegates::RaiseOnStarWatchAdTimer(TimeSpan::FromSeconds(3909));
    EXPECT_FALSE(game.Find("starAd/watch"));
    EXPECT_EQ(game.Text("starAd/wait"), "1:05:09");
    GameDelegates::RaiseOnStarWatchAdTimerOver();
    EXPECT_TRUE(game.Find("starAd/watch"));
    EXPECT_FALSE(game.Find("starAd/wait"));
  });
}

void RunOutOfStars(Game& game) {
  Story::OpenList(game);
  game.Tap("quest1/pay");
  game.UntilPopup("NoStarPopup");
}

TEST(NoStars, AnAdPaysAStarAndLeadsBackToTheList) {
  ShortStory::Play({.data = ShortStory::At(1, 2)}, [](Game& game) {
    ReadyAds ads;
    RunOutOfStars(game);
    game.Tap("NoStarPopup/watch");
    ClaimReward(game);
    game.UntilPopup("TasksPopup");
    EXPECT_FALSE(game.IsPopupOpen("NoStarPopup"));
    Story::Pay(game, 1);
  });
}

TEST(NoStars, WhoClosesTheAdTooEarlyMayStillPlay) {
  ShortStory::Play({.data = ShortStory::At(1, 2)}, [](Game& game) {
    ReadyAds ads;
    ads.isWatched = false;
    RunOutOfStars(game);
    game.Tap("NoStarPopup/watch");
    game.Advance(0.6);
    game.Tap("NoStarPopup/play");
    game.UntilPopup("LevelEnterPopup");
  });
}

TEST(NoStars, PlayLeadsWhereLevelAndLivesAllow) {
  const std::tuple<int, int, const char*> cases[] = {
      {8, 5, "LevelEnterPopup"}, {8, 0, "LivesPopup"}, {LevelBeyondTheLast(), 5, "ComingSoonLevelPopup"}, {1, 5, ""}};
  for (const auto& [level, lives, popup] : cases) {
    ShortStory::Play({.data = ShortStory::At(1, 0).Lives(lives)}, [&](Game& game) {
      RunOutOfStars(game);
      EXPECT_FALSE(game.Find("NoStarPopup/watch")) << "there are no ads";
      game.Prefs().Set(DBKeys::Level, level);
      game.Tap("NoStarPopup/play");
      if (level == 1) return game.UntilScene("Match3Scene", 30);
      game.UntilPopup(popup);
      if (lives > 0) return;
      game.Tap("LivesPopup/close");
      game.UntilPopup("NoStarPopup");
    });
  }
}

TEST(TaskList, TheFirstTaskHasAnArrowAndNoOtherWayOut) {
  ShortStory::Play({.data = ShortStory::At(1, 3).Level(2)}, [](Game& game) {
    Story::OpenList(game);
    game.Until("the guide shows", [&] { return game.Find("TasksPopup/guide"); }, 2.5);
    EXPECT_TRUE(game.Find("TasksPopup/PointerArrow/arrow"));
    game.Back();
    game.TapAt({20, 540});
    game.TapAt(game.PointOf("storyTab"));
    Story::Pay(game, 1);
  });
}

TEST(TaskList, ARowSaysHowStarsAreWonAndLeadsBackHome) {
  ShortStory::Play({.data = ShortStory::At(1, 6)}, [](Game& game) {
    Story::OpenList(game);
    game.Tap("winStars/goHome");
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::IsEmpty());
  });
}

TEST(TaskList, AnEarlyPressPaysOnceTheListIsReady) {
  ShortStory::Play({.data = ShortStory::At(1, 6)}, [](Game& game) {
    game.Tap("hud/tasks");
    game.Until("the row is there", [&] { return game.Find("quest1/pay"); });
    EXPECT_FALSE(game.Find("quest1/pay")->Get<Button>()->IsEnabled());
    game.TapAt(game.PointOf("quest1/pay"));
    game.Until("the stars are taken", [] { return ShortStory::SavedStars() == 3; }, 4);
  });
}

TEST(TaskList, ASwipeOverTheFreshListPaysForNothing) {
  ShortStory::Play({.data = ShortStory::At(1, 6)}, [](Game& game) {
    game.Tap("hud/tasks");
    game.Until("the row is there", [&] { return game.Find("quest1/pay"); });
    const Vec2 button = game.PointOf("quest1/pay");
    game.FingerDown(button);
    game.FingerTo(button + Vec2(0, 200), 0.2f);
    game.FingerUp();
    game.Advance(4);
    EXPECT_EQ(ShortStory::SavedStars(), 6);
    EXPECT_TRUE(game.IsPopupOpen("TasksPopup"));
  });
}

// Merges a cloud save in which another device has paid for this quest.
void TakeUpPaidQuest(const std::string& quest) {
  MySaveSystemDataModel copy = ShortStory::Saved();
  copy.Quests->Quests.clear();
  copy.Quests->CompletedQuests = {{quest, 6}};
  copy.Quests->serialize();
  ASSERT_TRUE(KovrinLocalDataStorage::Instance->SetEncryptedSavedModelString(Json::Write(copy)));
}

TEST(TaskList, ATaskThatWasPaidOnAnotherDeviceMeanwhileTakesNoStars) {
  struct Case {
    int task;
    // Seconds between the merge and the press on the button. If negative, the button was pressed first, and the stars
    // are already flying.
    double wait;
  };
  for (const Case& c : {Case{1, 0}, Case{1, 1.5}, Case{1, -1}, Case{5, 0}, Case{5, -1}}) {
    SCOPED_TRACE(Concat("task ", c.task, ", ", c.wait, " s"));
    ShortStory::Play({.data = ShortStory::At(c.task, 6)}, [&](Game& game) {
      Story::OpenList(game);
      const std::string button = Concat("quest", c.task, "/pay");
      const Vec2 point = game.PointOf(button);
      if (c.wait < 0) {
        game.Tap(button);
        game.Advance(0.3);
      }
      TakeUpPaidQuest(Concat(c.task));
      game.Advance(std::max(c.wait, 0.0));
      if (c.wait >= 0 && game.Find(button)) game.TapAt(point);
      game.Advance(4);
      EXPECT_EQ(ShortStory::SavedStars(), 6);
      EXPECT_EQ(ShortStory::SavedState(c.task), 6);
      EXPECT_THAT(ShortStory::SceneNames(), testing::Not(testing::Contains(Concat("after-", c.task))));
    });
  }
}

TEST(TaskList, ItsLastRowAsksForARatingAndLeavesTheHudWhole) {
  ShortStory::Play({.data = ShortStory::At(5, 4).Level(12)}, [](Game& game) {
    Story::OpenList(game);
    game.Tap("rateUs/rate");
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), testing::ElementsAre("RateUs"));
    game.Back();
    Story::OpenList(game);
  });
}

TEST(TaskList, TheStarCounterExplainsItselfUntilATap) {
  ShortStory::Play({.data = ShortStory::At(1, 0)}, [](Game& game) {
    game.Tap("hud/stars");
    game.Advance(0.5);
    game.Back();
    EXPECT_TRUE(game.IsPopupOpen("StarInfoPopup"));
    game.TapAt({20, 540});
    EXPECT_FALSE(game.IsPopupOpen("StarInfoPopup"));
  });
}

// From here on the tests use the game's real story.

TEST(TaskList, TheNextEpisodeWaitsForItsDownloadAndThenOffersItsFirstTask) {
  Player player = Player().Level(8);
  player.Prepare([] { Story::StartAt(42); });
  player.Records([](MySaveSystemDataModel& save) { save.Quests->Quests.clear(); }).Area(3).Episode(3);
  Play({.data = player}, [](Game& game) {
    game.SetOnline(false);
    GameSteps::GoHome(game);
    EXPECT_THAT(Story::OpenTasks(), testing::IsEmpty());
    game.Tap("AllBundleDownloadPopup/close");
    Story::OpenList(game);
    EXPECT_EQ(game.Text("episodeTag"), "Episode 4");
    game.SetOnline(true);
    game.Tap("TasksPopup/fetch");
    game.UntilPopup("AllBundleDownloadPopup");
    game.Tap("AllBundleDownloadPopup/thisArea");
    game.Until("it is downloaded", [&] { return GameSteps::OpenPopups().empty(); }, 60);
    EXPECT_TRUE(game.Find("hud/tasks/badge"));
    Story::OpenList(game);
    EXPECT_THAT(Story::OpenTasks(), testing::ElementsAre(42));
    EXPECT_EQ(game.Text("percent"), "0%");
    EXPECT_TRUE(game.Find("quest42/free"));
  });
}

TEST(TaskList, AfterTheLastEpisodeItAnnouncesMore) {
  ShortStory::Play({.data = ShortStory::At(9, 4)}, [](Game& game) {
    EXPECT_FALSE(game.Find("hud/tasks/badge"));
    Story::OpenList(game);
    EXPECT_TRUE(game.Shows("New stories"));
  });
}

}  // namespace
