#include <gtest/gtest.h>

#include <set>

#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "engine/web/FakeWeb.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/daily/DailyRewardInitilizer.h"
#include "game/liveops/daily/GiftOfDay.h"
#include "game/liveops/daily/PlayTimeRewardDataManager.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/ports/PanelBadgesPort.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Player.h"
#include "tests/driver/Prizes.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/game/services/monetisation/AdPlay.h"
#include "tools/driver/SignIn.h"

namespace {

constexpr char kCalendar[] = "DailyRewardInitilizer";
constexpr char kPlayTime[] = "PlayTimeRewardController";

int Stored(Game& game, const char* key) { return game.Prefs().GetInt(key); }
int Coins(Game& game) { return Stored(game, DBKeys::CoinStorage); }

void OpenAtHome(Game& game, const char* popup) {
  PopupManager::Instance->Show(popup);
  game.UntilPopup(popup);
  game.Advance(0.6);
}

void LeaveRewardScreen(Game& game) {
  game.UntilPopup("RibbonRewardScreen");
  game.Advance(2);
  game.Tap("RibbonRewardScreen/done");
  game.Advance(3);
}

TEST(DailyReturns, TheCalendarCountsItsDaysInThePlayersLanguage) {
  Play({.data = Player().Level(6), .language = "ja"}, [](Game& game) {
    GameSteps::GoHome(game);
    OpenAtHome(game, kCalendar);
    EXPECT_TRUE(game.Shows("7日目"));
    EXPECT_TRUE(game.Shows("1日")) << "the longest streak is a number of days, not a day";
  });
}

TEST(DailyReturns, TheCalendarOpensAtTheStartPaysOnceAndHasTheNextDayAfterANight) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    game.Prefs().Set("LanguageSelect", 1);
    GameSteps::PassStartScreen(game);
    game.UntilPopup(kCalendar);
    game.Advance(1);
    EXPECT_TRUE(game.Shows("Day 7"));
    const Vec2 collect = game.PointOf("collect");
    game.TapAt(collect);
    game.TapAt(collect);
    game.Get<DailyRewardInitilizer>()->GiveAdWatchReward();
    const int paid = Coins(game);
    EXPECT_GT(paid, 0);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen(kCalendar));

    OpenAtHome(game, kCalendar);
    EXPECT_FALSE(game.Shows("Collect"));
    game.Background(24 * 3600);
    game.Advance(1);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 1);
    EXPECT_TRUE(game.Shows("Collect"));
    EXPECT_FALSE(game.IsPopupOpen("TimeChangedPopUp"));
    EXPECT_EQ(Coins(game), paid);

    const auto badgeInProfile = [] {
      return PanelBadgesPort::Get().NotificationCount(UserPanelButtonKind::DailyReward);
    };
    EXPECT_EQ(badgeInProfile(), 1);
    game.Tap("collect");
    EXPECT_EQ(badgeInProfile(), 0);
  });
}

TEST(DailyReturns, TheOpenCalendarHasTheNewDaysGiftOnceTheLastOneIsGone) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    game.SetUtc(InMarch(3, 23, 59, 30));
    GameSteps::GoHome(game);
    OpenAtHome(game, kCalendar);
    game.Advance(40);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 0);
    game.Tap("collect");
    const int paid = Coins(game);
    EXPECT_GT(paid, 0);
    EXPECT_FALSE(game.Shows("Next reward in")) << "it is there at once";
    game.Advance(5);

    OpenAtHome(game, kCalendar);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 1);
    EXPECT_TRUE(game.Shows("Collect")) << "yesterday's was another one";

    // The player claims this gift on another device.
    game.Prefs().Set(DBKeys::DailyRewardClaimed, 1);
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    EXPECT_FALSE(game.Shows("Collect"));

    game.SetUtc(InMarch(4, 23, 59, 59));
    game.Advance(6);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 2);
    EXPECT_TRUE(game.Shows("Collect")) << "at midnight before his eyes";
  });
}

TEST(DailyReturns, ADayOnWhichTheGameIsOnlyPutAwayCountsToo) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    game.SetUtc(InMarch(3, 23, 59, 30));
    GameSteps::GoHome(game);
    game.Advance(40);
    game.Background(40 * 3600);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 2);
  });
}

TEST(DailyReturns, TheDaysBeforeTodayLookClaimedAndTheHundredthHasNoLeaf) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    for (const int today : {1, 98, 99}) {
      game.Prefs().Set(DBKeys::DailyRewardDayIndex, today);
      OpenAtHome(game, kCalendar);
      game.Advance(1);
      std::string ticks;
      std::string lastDay;
      for (const DailyRewardContainer* const day :
           game.Get<DailyRewardInitilizer>()->Object().GetBelow<DailyRewardContainer>()) {
        ticks += day->Object().Find("stamp")->IsActiveInTree() ? '+' : '-';
        lastDay = day->Object().Find("day")->Get<Text>()->Shown();
      }
      EXPECT_EQ(ticks.front(), '+') << today;
      EXPECT_EQ(ticks.back(), today == 99 ? '+' : '-') << today;
      EXPECT_EQ(lastDay == "Day 99", today > 90) << lastDay;
      game.Back();
      game.Advance(1);
    }
  });
}

TEST(DailyReturns, TheCalendarIsReportedAsBegunOnceWhicheverDayIsTheFirstToBeClaimed) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    game.SetUtc(InMarch(3));
    GameSteps::GoHome(game);
    for (const int day : {1, 2, 0}) {
      game.Prefs().Set(DBKeys::DailyRewardDayIndex, day);
      game.Prefs().Set(DBKeys::DailyRewardClaimed, 0);
      OpenAtHome(game, kCalendar);
      game.Tap("collect");
      game.Advance(5);
      EXPECT_EQ(EventPlay::Reported(game, "Daily 100 Days", "Event_Start").size(), day == 0 ? 2u : 1u) << day;
      game.SetUtc(Clock::Utc().AddDays(1));
    }
  });
}

TEST(DailyReturns, AnAdDoublesACopyAndTheDayPastTheEndPaysAChestAndStartsAnew) {
  Play({.data = Player().Level(6).Coins(0).WithAds()}, [](Game& game) {
    GameSteps::GoHome(game);
    const auto claim = [&](int day, bool doubled) {
      game.Prefs().Set(DBKeys::DailyRewardDayIndex, day);
      game.Prefs().Set(DBKeys::DailyRewardClaimed, 0);
      OpenAtHome(game, kCalendar);
      EXPECT_EQ(game.Shows("Double"), day < 7);
      EXPECT_EQ(game.Shows("Next gift"), day < 100) << "no caption without a day under it";
      const int before = Coins(game);
      doubled ? game.Get<DailyRewardInitilizer>()->GiveAdWatchReward() : game.Tap("collect");
      const int paid = Coins(game) - before;
      game.Advance(3);
      return paid;
    };
    const int doubled = claim(0, true);
    EXPECT_EQ(claim(0, false) * 2, doubled);
    EXPECT_EQ(claim(100, false), Prizes::AllCoinsIn("collections/daily/Calendar.json").back());
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 0);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardClaimed), 1);
  });
}

TEST(DailyReturns, ServerCalendarIsPaidAndAnAdDoublesTheDayItBeganOn) {
  Play({.data = Player().Level(6).Coins(0).WithAds()}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                         R"([{"SheetName":"DailyReward","Data":[{"Rank":1,"RewardType":"Coin","RewardAmount":77},
                                                                {"Rank":2,"RewardType":"Coin","RewardAmount":5}]}])");
    game.SetUtc(InMarch(3, 23, 55));
    AdPlay::GoHome(game);
    StandIns::AnswerAlways("Ads.Show", "");
    game.Advance(3);
    OpenAtHome(game, kCalendar);
    EXPECT_TRUE(game.Shows("77"));
    game.Advance(3);
    game.Tap("offer/double");
    // On a phone, the game sleeps while the ad is shown.
    game.Background(600);
    game.UntilShows("Reward earned!");
    game.Tap("edges/close");
    game.Until("the ad has paid", [&] { return Coins(game) > 0; });
    EXPECT_EQ(Coins(game), 154);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardDayIndex), 1);
    EXPECT_EQ(Stored(game, DBKeys::DailyRewardClaimed), 0);

    // While the video runs, the player claims the new day's gift on another device. The video then pays the gift only
    // once more, not twice.
    game.Until("the calendar has closed", [&] { return !game.IsPopupOpen(kCalendar); });
    OpenAtHome(game, kCalendar);
    game.Tap("offer/double");
    game.Prefs().Set(DBKeys::DailyRewardClaimed, 1);
    GameDelegates::RaiseOnDataSync();
    game.UntilShows("Reward earned!");
    game.Tap("edges/close");
    game.Advance(2);
    EXPECT_EQ(Coins(game), 154 + 5);
  });
}

TEST(DailyReturns, AManualClockHoldsTheDaysRewardBack) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    OpenAtHome(game, kCalendar);
    const auto setAutomaticTime = [&](bool on) {
      game.SetInBackground(true);
      Device device = Device::Current();
      device.automaticTime = on;
      Device::Change(device);
      game.SetInBackground(false);
      game.Advance(2);
    };
    setAutomaticTime(false);
    PopupManager::Instance->Hide(PopupManager::Instance->FindOpen("TimeChangedPopUp"));
    game.Advance(1);
    game.Tap("collect");
    game.UntilPopup("TimeChangedPopUp");
    EXPECT_EQ(Coins(game), 0);
    setAutomaticTime(true);
    game.Tap("collect");
    EXPECT_GT(Coins(game), 0);
  });
}

TEST(DailyReturns, PlayTimeCountsDownRestsWhenIdleAndClosingPaysWhatIsReached) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(32);
    GameTimeRecord::TimeSinceStart = 299;
    OpenAtHome(game, kPlayTime);
    game.Advance(3);
    EXPECT_EQ(game.Text("countdown/time"), "00m 01s");
    EXPECT_NE(game.Text("best/value"), "0m 0s") << "the first session is the best so far";
    EXPECT_EQ(DailyRewardsPort::Get().NextPlayTimeTarget(), 5);
    game.TapAt(game.PointOf("clock"));
    game.Advance(2);
    game.Tap("box0/claim");
    EXPECT_EQ(Coins(game), 5);

    GameTimeRecord::TimeSinceStart = 20 * 60;
    game.Advance(0.2);
    game.Back();
    game.Step(2);
    EXPECT_EQ(Coins(game), 5 + 25);
    EXPECT_FALSE(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable());

    // This play time is reached while the reward screen is open.
    GameTimeRecord::TimeSinceStart = 45 * 60;
    LeaveRewardScreen(game);
    OpenAtHome(game, kPlayTime);
    game.Tap("box5/claim");
    EXPECT_EQ(Coins(game), 30 + 20);

    // The next play time is reached on the main screen, and marks the button.
    game.Back();
    LeaveRewardScreen(game);
    game.Tap("dock/daily");
    game.Advance(1);
    EXPECT_FALSE(game.Find("dockPlayTime/mark")) << "the gift of the day has marks of its own";
    GameTimeRecord::TimeSinceStart = 60 * 60;
    game.Advance(1.5);
    EXPECT_TRUE(game.Find("dockPlayTime/mark"));
  });
}

TEST(DailyReturns, TheServedStepsOfPlayTimeHold) {
  Play({.data = Player().Level(6).Coins(0)}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                         R"([{"SheetName": "Playtime", "Data": [{"list": [
      {"index": 0, "timeInMinutes": 2, "showInMinutes": 2, "rewardType": "Coin", "rewardAmount": 77}]}]}])");
    GameSteps::GoHome(game);
    game.Until("the sheets", [] { return ABTestingEventsManager::instance->Isloaded; }, 600);
    GameTimeRecord::TimeSinceStart = 120;
    OpenAtHome(game, kPlayTime);
    EXPECT_FALSE(game.Find("box1"));
    game.Tap("box0/claim");
    EXPECT_EQ(Coins(game), 77);
  });
}

TEST(DailyReturns, EachRunOfTheGameHasItsOwnBoxesAndWhatItLeavesIsPaidWhenTheyAreNextOpened) {
  const DataFolder data = Player().Level(6).Coins(0);
  const auto isClaimed = [](int box) {
    return InGameEventsHandler::Instance->PlaytimeReward.GetPlayTimeRewardClaimStatus(box);
  };
  // The first run leaves the second box unclaimed, the second run leaves the first two.
  for (const int minutes : {11, 10}) {
    Play({.data = data}, [&](Game& game) {
      GameSteps::GoHome(game);
      EXPECT_LT(GameTimeRecord::TimeSinceStart, 60);
      EXPECT_FALSE(isClaimed(0));
      EXPECT_EQ(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable(), minutes == 10);
      GameTimeRecord::TimeSinceStart = minutes * 60;
      game.Advance(0.1);
      if (minutes == 11) {
        OpenAtHome(game, kPlayTime);
        game.Tap("box0/claim");
        game.Advance(0.1);
      }
      game.Kill();
    });
  }
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(Coins(game), 5);
    GameTimeRecord::TimeSinceStart = 5 * 60;
    PopupManager::Instance->Show(kPlayTime);
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(Coins(game), 5 + 15);
    LeaveRewardScreen(game);
    game.Tap("box0/claim");
    EXPECT_EQ(Coins(game), 5 + 15 + 5);

    // If the game restarts itself, the same run goes on.
    GameTimeRecord::TimeSinceStart = 10 * 60;
    game.Advance(0.1);
    QuitHelper::RestartGame("test");
    GameSteps::GoHome(game);
    EXPECT_TRUE(isClaimed(0));
    EXPECT_FALSE(PlayTimeRewardDataManager::On_RewardPending());
    OpenAtHome(game, kPlayTime);
    game.Back();
    EXPECT_EQ(Coins(game), 25 + 5);
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_FALSE(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable());
  });
}

// The older version has stored the day's play time and which boxes were claimed. One more box was claimed on another
// device.
TEST(DailyReturns, BoxesFromAnOlderGameVersionArePaidOnce) {
  const DataFolder data = Player()
                              .Level(6)
                              .Coins(0)
                              .With("PlayTimeDay", std::string("2027-03-03"))
                              .With("PlayedSecondsToday", 21 * 60)
                              .With("PlayTimeClaimsOfToday", 0b0010);
  for (int start = 0; start < 2; ++start) {
    Play({.data = data}, [&](Game& game) {
      const DateTime day(2027, 3, 3);
      if (start == 0) Payouts::NoteClaimed("PlayTime3", {day, day.AddDays(1)}, {});
      GameSteps::GoHome(game);
      EXPECT_EQ(Coins(game), 5 + 10);
      game.Kill();
    });
  }
}

TEST(DailyReturns, WhatAnEarlierSessionOwesIsPaidAndClearedInOneStep) {
  const std::string owed = R"({"remainingRewards":[2,3,40],"sessionCount":-5})";
  Play({.data = Player().Level(6).Coins(0).With(DBKeys::PlayTime_Remaining_Rewards, owed)}, [](Game& game) {
    GameSteps::GoHome(game);
    PopupManager::Instance->Show(kPlayTime);
    game.UntilPopup("RibbonRewardScreen");
    EXPECT_EQ(Coins(game), 20);
    EXPECT_FALSE(PlayTimeRewardDataManager::On_RewardPending());
    game.Advance(1);
    EXPECT_TRUE(game.Shows("20")) << "the screen has few places, so the coins of both boxes are one prize";
    LeaveRewardScreen(game);
    EXPECT_TRUE(game.IsPopupOpen(kPlayTime));
  });
}

TEST(DailyReturns, TheGiftOfTheDayNeedsANetworkAndComesBackAfterADay) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    OpenAtHome(game, kPlayTime);
    const int drawn = Stored(game, GiftOfDay::GiftOfDay_CurrentReward);
    EXPECT_TRUE(drawn >= 1 && drawn <= 7);
    game.SetOnline(false);
    game.Get<GiftOfDay>()->ClaimBox();
    EXPECT_EQ(Stored(game, GiftOfDay::GiftOfDay_CurrentReward), drawn);
    game.SetOnline(true);
    game.Advance(3);
    // The player claims the gift on another device while the window is open here.
    GlobalTimerScript::SetTimer(GiftOfDay::GiftOfDayRewardTimer, 24 * 60);
    game.Prefs().Set(GiftOfDay::GiftOfDay_CurrentReward, 0);
    GameDelegates::RaiseOnDataSync();
    game.Advance(0.1);
    EXPECT_FALSE(game.Find("giftOfDay/take"));
    EXPECT_TRUE(game.Shows("Come back later for the next one!"));
    game.Background(24 * 3600);
    game.Advance(2);
    game.Tap("giftOfDay/take");
    game.Advance(1.5);
    EXPECT_EQ(Stored(game, GiftOfDay::GiftOfDay_CurrentReward), 0);
    EXPECT_EQ(game.Text("wait/time"), "23h 59m");
    game.Background(24 * 3600);
    game.Advance(2);
    EXPECT_NE(Stored(game, GiftOfDay::GiftOfDay_CurrentReward), 0);

    // A player with an account gets the same gift on all devices. Without an account, every draw is random.
    for (const char* const player : {"57", ""}) {
      SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, player);
      std::set<int> gifts;
      for (int device = 0; device < 9; ++device) {
        game.Prefs().Set(GiftOfDay::GiftOfDay_CurrentReward, 0);
        game.Get<GiftOfDay>()->RewardAvailable(true);
        gifts.insert(Stored(game, GiftOfDay::GiftOfDay_CurrentReward));
      }
      EXPECT_EQ(gifts.size() == 1, *player != 0);
    }
  });
}

TEST(DailyReturns, TheWelcomeIsDueAfterAWeekAndLaterWithManyClaims) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    EXPECT_TRUE(SPrefs::HasKey(DBKeys::lastWelcomeBackRewardDate));
    struct Case {
      int claims;
      int daysOverdue;
      bool isDue;
    };
    for (const Case& each :
         {Case{0, 0, false}, {6, 1, true}, {7, 6, false}, {7, 7, true}, {8, 13, false}, {8, 14, true}}) {
      SPrefs::SetInt(DBKeys::lastWelcomeBackRewardDay, each.claims);
      SPrefs::DeleteKey(DBKeys::lastWelcomeBackRewardDate_StartTime);
      SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate,
                        GameUtilities::Now().Date().AddDays(-each.daysOverdue).ToText());
      EXPECT_EQ(WelcomeBackManager::IsTimerExpired(), each.isDue) << each.claims << " " << each.daysOverdue;
    }
    SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, "soon");
    EXPECT_FALSE(WelcomeBackManager::IsTimerExpired());
    EXPECT_FALSE(SPrefs::HasKey(DBKeys::lastWelcomeBackRewardDate));
  });
}

TEST(DailyReturns, OnlyAWholeWeekAwayIsWelcomed) {
  const DataFolder data = Player().Level(6);
  for (const auto& [day, isWelcomed] : {std::pair(1, false), {10, false}, {19, false}, {30, true}}) {
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(day));
      GameSteps::GoHome(game);
      game.Advance(3);
      EXPECT_EQ(game.IsPopupOpen("WelcomebackPopup"), isWelcomed) << day;
      game.Background(TimeSpan::FromDays(3).TotalSeconds());
      game.Advance(1);
    });
  }
}

// An empty battery can set a device's clock back. The player's absence ends when they return, even if the clock is
// corrected only days later.
TEST(DailyReturns, AClockThatIsBehindNeitherHidesAnAbsenceNorMakesOne) {
  constexpr int kDaysBehind = 40;
  for (const auto& [firstDay, lastDay, isWelcomed] : {std::tuple(3, 3, false), {3, 12, false}, {12, 12, true}}) {
    SCOPED_TRACE(Concat("from day ", firstDay, " to ", lastDay));
    const DataFolder data = Player().Level(6);
    Play({.data = data}, [](Game& game) {
      game.SetUtc(InMarch(1));
      GameSteps::GoHome(game);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
    });
    for (int day = firstDay; day <= lastDay; day += 3) {
      Play({.data = data}, [&, isLast = day == lastDay](Game& game) {
        game.SetUtc(InMarch(day).AddDays(-kDaysBehind));
        game.Cloud().SetServerAhead(TimeSpan::FromDays(kDaysBehind).TotalSeconds());
        game.SetOnline(false);
        GameSteps::GoHome(game);
        game.Advance(3);
        if (!isLast) return;
        game.SetOnline(true);
        game.Until("the server has answered", PlausibleTime::IsConfirmed);
        // Then the device corrects its own clock.
        Clock::SetUtc(GameUtilities::Now());
        game.Cloud().SetServerAhead(0);
        game.Advance(3);
        EXPECT_EQ(WelcomeBackManager::IsTimerExpired(), isWelcomed);
      });
    }
  }
}

TEST(DailyReturns, WhoComesBackIsWelcomedAndTheBackKeyClaimsOnce) {
  const std::string longAgo = std::to_string(DateTime(2020, 1, 1).Ticks());
  Play({.data = Player().Level(6).Coins(0).With(DBKeys::lastWelcomeBackRewardDate, longAgo)}, [](Game& game) {
    game.Prefs().Set("LanguageSelect", 1);
    GameSteps::PassStartScreen(game);
    game.UntilPopup("WelcomebackPopup");
    int collected = 0;
    GameDelegates::onWelcomRewardCollected.Add(PopupManager::Instance, [&] { ++collected; });
    game.Advance(1.5);
    game.Back();
    LeaveRewardScreen(game);
    EXPECT_EQ(collected, 1);
    EXPECT_EQ(Coins(game), Prizes::CoinsIn("templates/Popups/WelcomebackPopup.json"));
    EXPECT_EQ(Stored(game, DBKeys::lastWelcomeBackRewardDay), 1);
    game.UntilPopup(kCalendar);
  });
}

TEST(DailyReturns, WhoPlaysEveryDayOnAnotherDeviceIsNotWelcomedBackOnThisOne) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", Player().Level(6).With("NotificationAllowedLevel", 99));
  const PlayOptions tablet = cloud.On("tablet", Player().Level(6).With("NotificationAllowedLevel", 99));
  const auto signIn = [](const PlayOptions& device, int day) {
    Play(device, [day](Game& game) {
      game.SetUtc(InMarch(day));
      GameSteps::GoHome(game);
      SignIn::As(game);
      game.Advance(10);
    });
  };
  signIn(tablet, 1);
  signIn(phone, 16);
  // On the 17th, the network comes back once the player is on the main screen. On the 27th, the device stays offline.
  Play(tablet, [](Game& game) {
    game.SetUtc(InMarch(17));
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.SetOnline(true);
    game.Advance(10);
    EXPECT_FALSE(game.IsPopupOpen("WelcomebackPopup"));
  });
  Play(tablet, [](Game& game) {
    game.SetUtc(InMarch(27));
    game.SetOnline(false);
    GameSteps::GoHome(game);
    game.UntilPopup("WelcomebackPopup");
  });
}

TEST(DailyReturns, OnAFamilysTabletEachIsWelcomedBack) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Player().Level(6).With("NotificationAllowedLevel", 99)), [](Game& game) {
    game.SetUtc(InMarch(1));
    GameSteps::GoHome(game);
    SignIn::As(game, 1);
    game.Advance(10);
  });
  const std::string longAgo = std::to_string(DateTime(2020, 1, 1).Ticks());
  const Player hers = Player().Level(8).With("NotificationAllowedLevel", 99);
  Play(cloud.On("tablet", Player(hers).With(DBKeys::lastWelcomeBackRewardDate, longAgo)), [](Game& game) {
    game.SetUtc(InMarch(20));
    GameSteps::GoHome(game);
    game.UntilPopup("WelcomebackPopup");
    game.Advance(1.5);
    game.Back();
    LeaveRewardScreen(game);
    SignIn::As(game);
    game.Open("SettingsPopup");
    game.Tap("signIn/googleOut");
    game.Tap("MiniLoginPopup/signOut");
    game.Until("she is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    game.Advance(4);
    game.Tap("MiniLoginPopup/close");
    game.Tap("SettingsPopup/close");
    SignIn::Begin(game, 1);
    game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 60);
    GameSteps::GoHome(game);
    game.UntilPopup("WelcomebackPopup", 20);
  });
}

TEST(DailyReturns, KillOnCalendarOrPlayTimeRewardsPaysOnce) {
  const std::string owed = R"({"remainingRewards":[2,3],"sessionCount":-5})";
  const DataFolder data =
      Player().Level(6).Coins(0).With(DBKeys::DailyRewardDayIndex, 6).With(DBKeys::PlayTime_Remaining_Rewards, owed);
  const auto open = [](Game& game, const char* tile, const char* popup) {
    game.Tap("hud/profile");
    game.Advance(1);
    game.Tap(tile);
    game.UntilPopup(popup);
    game.Advance(1);
  };
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    open(game, "UserPanel/playTime", "RibbonRewardScreen");
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(Coins(game), 20);
    EXPECT_FALSE(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable());
    open(game, "UserPanel/dailyReward", kCalendar);
    game.Tap("collect");
    game.UntilPopup("RibbonRewardScreen");
    game.Kill();
  });
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_GT(Coins(game), 20);
    // The player hadn't seen the reward before the kill, so it is shown now.
    EventPlay::CollectReward(game);
    open(game, "UserPanel/dailyReward", kCalendar);
    EXPECT_FALSE(game.Shows("Collect"));
  });
}

TEST(DailyReturns, AfterADeletionThePlayTimeBoxesCanBeEarnedAgain) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    GameSteps::GoHome(game);
    GameTimeRecord::TimeSinceStart = 5 * 60;
    OpenAtHome(game, kPlayTime);
    game.Tap("box0/claim");
    EXPECT_FALSE(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable());
    DataDeletion::OnWipe.Raise();
    EXPECT_TRUE(PlayTimeRewardDataManager::Instance->IsAnyRewardClaimable());
  });
}

}  // namespace
