#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/badges/ExclamationIconManager.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/daily/GiftOfDay.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kGiftClaimed[] = "DailyRewardClaimed";

TEST(ClaimBadges, BadgeStaysUntilItsEventIsCheckedAgain) {
  for (const int level : {5, 6}) {
    Play({.data = Player().Level(level)}, [&](Game& game) {
      GameSteps::GoHome(game);
      GlobalTimerScript::SetTimer(GiftOfDay::GiftOfDayRewardTimer, 24 * 60);
      BridgeSignals::OnClaimChanged.Raise(AllEvents::PlayTime_Reward);
      game.Prefs().Set(kGiftClaimed, 0);
      BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Reward);
      game.Prefs().Set(kGiftClaimed, 1);
      EXPECT_EQ(ExclamationIconManager::instance->GetEventStatusFromLookup(AllEvents::Daily_Reward).first, level == 6);
      game.Step();
      EXPECT_EQ(game.Find("daily/badge") != nullptr, level == 6);
      BridgeSignals::OnClaimChanged.Raise(AllEvents::Daily_Reward);
      game.Step();
      EXPECT_FALSE(game.Find("daily/badge"));

      for (const AllEvents event : {AllEvents::Grannys_Mission, AllEvents::Booster_Harvest, AllEvents::Henerys_Fortune,
                                    AllEvents::Car_Race, AllEvents::Lava_Quest}) {
        EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(event)) << EnumName(event);
      }
    });
  }
}

TEST(Inbox, ACellClosesItAndRunsTheClickOfItsButton) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    GlobalTimerScript::SetTimer(GiftOfDay::GiftOfDayRewardTimer, 24 * 60);
    game.Prefs().Set(kGiftClaimed, 0);
    Scenes::Find("dockCalendar")->Destroy();
    std::string clicks;
    for (const std::string name : {"first", "second"}) {
      auto& button = GameObject::Create(name).Add<NewsFeedEventBtnState>();
      button.EventName = AllEvents::Daily_Reward;
      button.EventUnlockedClick.Add(&button, [&clicks, name] { clicks += name + " go;"; });
      button.EventClaimClick.Add(&button, [&clicks, name] { clicks += name + " collect;"; });
    }
    for (const std::string cell : {"collect", "go"}) {
      game.Tap("inboxButton");
      game.UntilShows("Waiting for you");
      EXPECT_EQ(game.Shows("All collected. Come back soon!"), cell == "go");
      game.Tap("newsTab");
      game.UntilShows("A gift for every day you play.");
      if (cell == "collect") game.Tap("rewardsTab");
      game.Tap(cell + " Daily_Reward/enter");
      game.Prefs().Set(kGiftClaimed, 1);
      game.Advance(1);
      EXPECT_FALSE(game.IsPopupOpen("NewsFeedPopUp"));
    }
    EXPECT_EQ(clicks, "first collect;first go;");
  });
}

TEST(Inbox, WhatStaysOpenOverNightShowsTheNewDaysGifts) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    GlobalTimerScript::SetTimer(GiftOfDay::GiftOfDayRewardTimer, 48 * 60);
    game.Prefs().Set(kGiftClaimed, 1);
    game.Tap("inboxButton");
    game.UntilShows("All collected. Come back soon!");
    game.Background(24 * 3600);
    game.UntilShows("Today's gift is here!");
    EXPECT_FALSE(game.Shows("All collected. Come back soon!"));
    // The player may claim the gift on another device.
    game.Prefs().Set(kGiftClaimed, 1);
    BridgeSignals::OnDayChecked.Raise();
    game.UntilShows("All collected. Come back soon!");
  });
}

TEST(Inbox, EachButtonOfTheRailLeadsToItsScreenAlsoFromTheInbox) {
  const struct {
    const char *button, *cell, *popup;
  } ways[] = {{"dockCalendar", "go Daily_Reward/enter", "DailyRewardInitilizer"},
              {"dockPlayTime", "go PlayTime_Reward/enter", "PlayTimeRewardController"},
              {"dockTasks", "go Daily_Quest/enter", "DailyTaskMaster"}};
  Play({.data = Player().Level(20)}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Prefs().Set(kGiftClaimed, 1);
    EXPECT_FALSE(game.Find("dockBackpack") || game.Find("rushButton"));
    for (const auto& [button, cell, popup] : ways) {
      for (const bool byInbox : {false, true}) {
        game.Tap(byInbox ? "inboxButton" : button);
        if (byInbox) game.Tap("newsTab");
        if (byInbox) game.Tap(cell);
        game.UntilPopup(popup);
        game.Advance(1.5);
        game.Back();
        game.Advance(1.5);
        EXPECT_FALSE(game.IsPopupOpen(popup)) << popup;
      }
    }
  });
}

}  // namespace
