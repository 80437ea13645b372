#include <gmock/gmock.h>

#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/daily/DailyRewardData.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/game/liveops/Calendar.h"

namespace {

void TakeCalendarsGift() { DailyRewardClaimHandler::NoteClaimed(DailyRewardClaimHandler::Date(), {}); }

std::string CalendarsGift() {
  return Concat(DailyRewardClaimHandler::IsWaiting() ? "waits" : "taken", ", day ", DailyRewardClaimHandler::Day());
}

std::string DayOfPassGift() {
  return Strings::Split(VIPOfferManager::Instance->VIPOfferPlayerData->lastDailyRewardCollectedDayTime, ' ').front();
}

// Returns the countdown on the event's button, or "none" if the main screen doesn't have this button.
std::string ButtonOf(Game& game, const std::string& button, const char* event) {
  const bool isThere = game.Find(Concat(button, "/face")) || GameSteps::DrawerPointFor(Concat(button, "/face"));
  return isThere ? EventPopup::TimerOf(event)->TimerString : "none";
}

// Returns the progress on the button of granny's mission, as a share of the target.
std::string GrannysBar(Game&) { return Concat(Scenes::Find("granny")->Find("filled")->Get<Image>()->Fill()); }

// A player for whom the car race and blast fever run at once, without their usual delay. The first step of granny's
// mission is half done.
Player Resident() {
  Player player = Player().Level(40).Coins(0).With("NotificationAllowedLevel", 99);
  player.With(DBKeys::GranyMissionCurrentProgress, 10);
  for (const char* const event : {"CarRaceEvent", "BlastFeverEvent"}) {
    player.With(Concat("FirstTimerOpenInFirstInterval_", event), std::string("03/07/2027 00:00:01"));
  }
  return player;
}

TEST(NewDay, WhoIsAtHomeAtMidnightFindsEverythingAsAfterAStart) {
  struct Sight {
    const char* what;
    std::function<std::string(Game&)> look;
    const char* onSunday;
    const char* onMonday;
  };
  const Sight sights[] = {
      {"the calendar", [](Game&) { return CalendarsGift(); }, "waits, day 1", "waits, day 2"},
      {"the VIP pass", [](Game&) { return DayOfPassGift(); }, "03/07/2027", "03/08/2027"},
      {"the tasks", [](Game&) { return MyDB::GetStringData(DailyTaskDraw::kDateKey); }, "2027-03-07", "2027-03-08"},
      {"the harvest", [](Game& game) { return ButtonOf(game, "harvestButton", "BoosterHarvestEvent"); }, "23h 58m",
       "06d 23h"},
      {"the race", [](Game& game) { return ButtonOf(game, "raceButton", "CarRaceEvent"); }, "03d 23h", "02d 23h"},
      {"one that begins", [](Game& game) { return ButtonOf(game, "blastButton", "BlastFeverEvent"); }, "02d 23h",
       "01d 23h"},
      {"granny's mission, which begins on Sunday", GrannysBar, "0.5", "0.5"},
      {"one that has ended", [](Game& game) { return ButtonOf(game, "fortuneButton", "HenryFortuneEvent"); }, "none",
       "none"}};
  const auto takePassGift = [](Game& game) {
    game.UntilPopup("RibbonRewardScreen");
    game.Advance(2);
    game.Tap("RibbonRewardScreen/done");
    game.Advance(3);
  };
  const auto look = [&](Game& game, int day) {
    // Buttons with days or hours left update their text only once a minute.
    game.Advance(60);
    for (const Sight& sight : sights)
      EXPECT_EQ(sight.look(game), day == 7 ? sight.onSunday : sight.onMonday) << sight.what;
    TakeCalendarsGift();
  };
  const auto begin = [](Game& game) {
    game.SetUtc(InMarch(6, 23, 50));
    GameSteps::GoHome(game);
    VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
    VIPOfferManager::Instance->OnVIPOfferPurcahsed();
    TakeCalendarsGift();
  };

  Play({.data = Resident()}, [&](Game& game) {
    begin(game);
    for (const int day : {7, 8}) {
      // Keeps the fraction of the second. Code that checks the clock once a second then does so at the same moment on
      // both days.
      const TimeSpan part = (Clock::Utc() - InMarch(1)) % TimeSpan::FromSeconds(1);
      game.SetUtc(InMarch(day - 1, 23, 59, 55) + part);
      game.Advance(10);
      takePassGift(game);
      EXPECT_TRUE(GameSteps::OpenPopups().empty()) << "nothing else opens by itself";
      look(game, day);
    }
  });
  const DataFolder data = Resident();
  Play({.data = data}, begin);
  for (const int day : {7, 8}) {
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(day, 0, 0, 5));
      GameSteps::GoHome(game);
      takePassGift(game);
      PopupManager::Instance->HideActivePopup();
      game.Advance(2);
      look(game, day);
    });
  }
}

TEST(NewDay, CalendarGiftWaitsUntilClaimedOrTheNextVisit) {
  const DataFolder data = Player().Level(6);
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(3, 23, 50));
    GameSteps::GoHome(game);
    // The gift waits while the game stays open at home for several nights. These days don't count as missed.
    for (const int day : {4, 5, 6}) {
      game.SetUtc(InMarch(day));
      game.Advance(2);
      EXPECT_EQ(CalendarsGift(), "waits, day 0");
    }
    TakeCalendarsGift();
    game.Advance(2);
    EXPECT_EQ(CalendarsGift(), "waits, day 1");

    // Neither midnight in a level nor a won level changes the gift that waits.
    EventPlay::EnterLevel(game);
    game.SetUtc(InMarch(7, 0, 5));
    game.Advance(2);
    LevelRoad::Win(game);
    game.Advance(2);
    EXPECT_EQ(CalendarsGift(), "waits, day 1");
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene("MainScene", 40);
    game.Advance(10);
    EXPECT_EQ(CalendarsGift(), "waits, day 1");
    game.Background(1);
    EXPECT_EQ(CalendarsGift(), "waits, day 2");
    TakeCalendarsGift();
    game.SetUtc(InMarch(7, 23, 59, 59));
    game.Advance(0.5);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(8, 0, 0, 1));
    GameSteps::GoHome(game);
    EXPECT_EQ(CalendarsGift(), "waits, day 3");
  });
}

TEST(NewDay, AnOpenHarvestGoesOnInTheNextWeek) {
  const DataFolder data =
      Player().Level(14).With("BoosterHarvestFirstTimePlay", 1).With(DBKeys::HarvestCurrentProgress, 20);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(7, 23, 50));
    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestPopUp");
    game.SetUtc(InMarch(7, 23, 59, 58));
    game.Advance(8);
    EXPECT_TRUE(game.Shows("07d 00h"));
    EXPECT_THAT(game.Text("BoosterHarvestPopUp/bar/label"), testing::StartsWith("0/"));
    EXPECT_EQ(game.Find("BoosterHarvestPopUp/bar/fill")->Get<Drawable>()->GetLook("grey"), 0);
  });
}

TEST(NewDay, LevelEnteredAtMidnightCountsForTheNewDay) {
  Play({.data = Player().Level(14).With("BoosterHarvestFirstTimePlay", 1)}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(7, 23, 50));
    LevelRoad::OpenDoor(game);
    game.SetUtc(InMarch(7, 23, 59, 59));
    game.Advance(2);
    game.Tap("play");
    LevelRoad::UntilPlaying(game);
    InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::BlueColor);
    EXPECT_EQ(MyDB::GetIntData(DBKeys::HarvestCurrentProgress), 1);
  });
}

TEST(NewDay, OfflineWinKeepsTheStreakUnlessItsClockWasWrong) {
  const std::tuple<DateTime, int, const char*> nights[] = {{InMarch(4, 0, 5), 5, "waits, day 1"},
                                                           {InMarch(12, 0, 5), 6, "waits, day 0"}};
  for (const auto& [win, nextDay, found] : nights) {
    const DataFolder data = Player().Level(6).With(DBKeys::DailyRewardDayIndex, 0);
    Play({.data = data}, [](Game& game) {
      game.SetUtc(InMarch(3));
      GameSteps::GoHome(game);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
    });
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(win.AddMinutes(-10));
      game.SetOnline(false);
      GameSteps::GoHome(game);
      EventPlay::EnterLevel(game);
      game.SetUtc(win);
      LevelRoad::Win(game);
      game.Kill();
    });
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(nextDay));
      GameSteps::GoHome(game);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(2);
      EXPECT_EQ(CalendarsGift(), found);
    });
  }
}

}  // namespace
