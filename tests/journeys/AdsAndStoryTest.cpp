#include <gtest/gtest.h>

#include "engine/files/Preferences.h"
#include "engine/input/InputFeed.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/services/monetisation/freerewards/BubbleAdController.h"
#include "tests/driver/Prizes.h"
#include "tests/game/services/monetisation/AdPlay.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Cutscenes.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/Story.h"

namespace {

bool ComesBackToAnAd(Game& game) {
  StandIns::ClearRecorded();
  InputFeed::PressKey(Key::Home);
  game.Step(2);
  game.Background(5);
  game.Step(2);
  return AdPlay::Calls("Ads.Show First AppOpen") > 0;
}

TEST(AdsAndStory, ANewcomersSecondFilmWaitsForTheAdAfterHisFirstWin) {
  Play({}, [](Game& game) {
    GameSteps::PrepareStore();
    Preferences::SetInt(GameSteps::kAdsKey, GameSteps::kAdsReady);
    const auto film = [] { return Scenes::Find("StoryVideoTemplate2(Clone)"); };
    GameSteps::PassStartScreen(game);
    game.UntilShows("golden key");
    game.Tap("skip");
    LevelRoad::UntilPlaying(game);
    EXPECT_EQ(AdPlay::Calls("Ads.Show First Interstitial"), 0);
    Match3TutorialController::Instance->EndTutorials();
    game.Advance(20);  // The first interstitial is loaded half a minute after the start.
    AutoPlay::Win(game);
    game.Until("the way on is offered", [&] { return game.Find("LevelSuccessPopup/continue"); }, 120);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");

    game.Until("the curtain has its banner", [&] { return game.Find("AdBanner"); });
    game.Until("the banner goes", [&] { return !game.Find("AdBanner"); });
    game.Advance(0.3);
    EXPECT_FALSE(game.Find("AdCard")) << "the curtain is still opening";
    game.UntilShows("Thanks for watching");
    EXPECT_FALSE(film());
    game.Tap("edges/close");
    game.Until("the film runs", film, 1);
    EXPECT_FALSE(ComesBackToAnAd(game));
  });
}

TEST(AdsAndStory, BubblesAndTheAppOpenAdKeepOutOfScenesAndChoices) {
  Play({.data = Player().Level(8).Stars(5).WithAds()}, [](Game& game) {
    Story::StartAt(6);
    AdPlay::GoHome(game);
    const auto sendBubble = [&] {
      BubbleAdController::instance->ShowAdBubble();
      game.Advance(1);
      return game.Find("AdBubble") || BubbleAdController::instance->Object().ChildCount() > 0;
    };
    ASSERT_TRUE(sendBubble());
    game.Tap("views/roomView");
    game.Advance(2);
    EXPECT_FALSE(sendBubble());
    EXPECT_FALSE(ComesBackToAnAd(game));
    game.Back();
    game.Advance(3);
    EXPECT_TRUE(sendBubble());

    Story::Pay(game, 8);
    game.Until("its scene begins", &Cutscenes::IsRunning);
    game.Advance(0.5);
    EXPECT_FALSE(sendBubble());
    EXPECT_FALSE(ComesBackToAnAd(game));
    Story::WatchScenes(game);
    game.Advance(3);
    EXPECT_TRUE(ComesBackToAnAd(game));
  });
}

TEST(AdsAndStory, TheTaskListsVideosPayCoinsAndAStar) {
  Play({.data = Player().Level(8).Coins(0).Stars(0).WithAds()}, [](Game& game) {
    AdPlay::GoHome(game);
    for (const char* const button : {"coinAd/watch", "starAd/watch"}) {
      if (!game.IsPopupOpen("TasksPopup")) Story::OpenList(game);
      game.Advance(1);
      game.Tap(button);
      game.UntilPopup("RibbonRewardScreen");
      game.TapText("Claim");
      game.Advance(4);
    }
    EXPECT_EQ(AdPlay::Coins(game), Prizes::CoinsIn("templates/Popups/TasksPopup.json"));
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::StarStorage), 1);
  });
}

TEST(AdsAndStory, AVideoPaysAlsoIfItsWindowClosesBehindItAndTheBackKeyWaitsForIt) {
  for (const char* const country : {"United States", "China"}) {
    Play({.data = Player().Level(8).Coins(0).WithAds().With(DBKeys::Country, country)}, [](Game& game) {
      AdPlay::GoHome(game);
      StandIns::AnswerAlways("Ads.Show", "");
      const int prize = Prizes::CoinsIn("templates/Popups/TasksPopup.json");
      const auto watch = [&](const std::function<void()>& meanwhile) {
        GameUtilities::LoadRewardedAd(WatchAdTypes::Retry);
        game.Advance(1);
        Story::OpenList(game);
        game.Advance(1);
        game.Tap("coinAd/watch");
        game.Advance(1);
        meanwhile();
        game.UntilShows("Reward earned!");
      };
      const auto closeList = [&] {
        game.Get<TasksPopup>()->Close();
        game.Advance(1);
      };
      watch(closeList);
      game.Tap("edges/close");
      game.UntilShows("Kept for you!");
      EXPECT_EQ(AdPlay::Coins(game), prize);
      game.TapText("Claim");
      game.UntilQuiet();

      watch([] {});
      closeList();
      game.Tap("edges/close");
      game.UntilShows("Kept for you!");
      EXPECT_EQ(AdPlay::Coins(game), 2 * prize);
      game.TapText("Claim");
      game.UntilQuiet();

      watch([] {});
      game.Tap("edges/close");
      game.Back();
      EXPECT_TRUE(game.IsPopupOpen("TasksPopup"));
      game.UntilPopup("RibbonRewardScreen");
      EXPECT_EQ(AdPlay::Coins(game), 3 * prize);
    });
  }
}

}  // namespace
