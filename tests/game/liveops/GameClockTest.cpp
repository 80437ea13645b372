#include "engine/cloud/FakeCloud.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/core/time/PlausibleTime.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/liveops/framework/clock/ClockTimeUpdateDetector.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/clock/TimeMismatchPopUpUI.h"
#include "game/liveops/framework/clock/TimeMismatchTimeIconHidder.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "tests/game/liveops/Calendar.h"

namespace {

void ReturnFromDateSettings(Game& game, bool automaticTime) {
  game.SetInBackground(true);
  Device device = Device::Current();
  device.automaticTime = automaticTime;
  Device::Change(device);
  game.SetInBackground(false);
}

bool PassesGate() {
  bool passed = false;
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch({Forever(), [&] { passed = true; }}, false);
  return passed;
}

double HoursFromDevice() { return (GameUtilities::Now() - Clock::Utc()).TotalHours(); }

TEST(GameClock, TheGateHoldsARewardBackUntilTheTimeIsAutomaticAgain) {
  Play({.data = Player().Level(3).Coins(0)}, [](Game& game) {
    LevelRoad::GoHome(game);
    GameObject& icon = GameObject::Create("icon");
    GameObject& hidden = GameObject::Create("hidden");
    hidden.SetActive(false);
    for (GameObject* const object : {&icon, &hidden}) TimeMismatchTimeIconHidder::Instance->AddIcon(*object);
    game.Open("UpdateClaimPopup");

    ReturnFromDateSettings(game, false);
    EXPECT_TRUE(UserSessionEvents::instance->StopEvent);
    EXPECT_FALSE(game.IsPopupOpen("TimeChangedPopUp"));
    EXPECT_FALSE(icon.IsActive());
    game.Tap("UpdateClaimPopup/claim");
    game.UntilPopup("TimeChangedPopUp");
    EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 0);

    ReturnFromDateSettings(game, true);
    EXPECT_FALSE(game.IsPopupOpen("TimeChangedPopUp"));
    EXPECT_TRUE(icon.IsActive());
    EXPECT_FALSE(hidden.IsActive());
    game.Advance(1);
    game.Tap("UpdateClaimPopup/claim");
    EXPECT_GT(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), 0);
  });
}

TEST(GameClock, OutsideTheMainSceneAndTheLevelTheGateRefusesSilentlyAndTheServerSetsTheClock) {
  Play({.data = Player(), .device = {.automaticTime = false}, .open = "PopupStage"}, [](Game& game) {
    game.Advance(2);
    EXPECT_FALSE(PassesGate());
    EXPECT_FALSE(game.IsPopupOpen("TimeChangedPopUp"));

    game.Cloud().SetServerAhead(-48 * 3600).FailNext("AskTime");
    for (const double hours : {0, -48}) {
      ServerTimeCheckController::instance->FetchServerTime();
      game.Advance(2);
      EXPECT_NEAR(HoursFromDevice(), hours, 0.001);
    }
  });
}

TEST(GameClock, WhoStartsWithAManualClockGetsHomeAndPlaysOnceItIsAutomatic) {
  Play({.data = Player().Level(3), .device = {.automaticTime = false}}, [](Game& game) {
    game.UntilPopup("TimeChangedPopUp");
    game.Advance(3);
    if (game.IsPopupOpen("LanguageSelectPopup")) game.TapText("Confirm");
    game.Tap("TimeChangedPopUp/close");
    LevelRoad::GoHome(game);
    EXPECT_FALSE(game.Prefs().Has("TodayDateStore"));
    ReturnFromDateSettings(game, true);
    game.Advance(2);
    EXPECT_TRUE(ServerTimeCheckController::instance->IsTimerActive());
    LevelRoad::OpenDoor(game);
    game.Tap("LevelEnterPopup/play");
    LevelRoad::UntilPlaying(game);
  });
}

TEST(GameClock, OnIOSTheGateWaitsForTheServerAndAllowsSevenHours) {
  Play({.data = Player(), .device = {.platform = Platform::IOS}}, [](Game& game) {
    StandIns::AnswerNext("Permissions.Request", "allow");
    game.Cloud().GoOffline();
    game.Open("PopupStage");
    game.Advance(3);
    EXPECT_FALSE(PassesGate());
    game.UntilShows("Still checking the time");
    game.Cloud().GoOnline();
    game.Until("the gate opens", PassesGate);

    Clock::SetUtc(Clock::Utc().AddHours(7));
    EXPECT_TRUE(PassesGate());
    Clock::SetUtc(Clock::Utc().AddSeconds(1));
    EXPECT_FALSE(PassesGate());
    EXPECT_NEAR(HoursFromDevice(), -7, 0.001);
  });
}

TEST(GameClock, ANightInTheBackgroundBringsTheNewDayButASetClockDoesNot) {
  Play({.data = Player().Level(6)}, [](Game& game) {
    game.SetUtc(InMarch(3, 22));
    LevelRoad::GoHome(game);
    game.Prefs().Set("DailyRewardClaimed", 1);
    game.Background(10 * 3600);
    EXPECT_EQ(GameUtilities::Now().ToText("dd HH:mm"), "04 08:00");
    EXPECT_EQ(game.Prefs().GetInt("DailyRewardClaimed"), 0);
    EXPECT_EQ(game.Prefs().GetInt("DailyReward"), 1);
    EXPECT_TRUE(PassesGate());

    Clock::SetUtc(InMarch(5));
    game.Background(1);
    EXPECT_EQ(game.Prefs().GetInt("DailyRewardDayIndex"), 1);
  });
}

TEST(GameClock, FreeLivesWonWithAClockThatWasDaysAheadLastNoLonger) {
  constexpr double kDay = 24 * 3600;
  const DataFolder data = Player().Level(12);
  const auto secondsLeft = [] { return DataStoreManager::GetAmount(UnlimitedTypeEnum::Life); };
  Play({.data = data}, [](Game& game) { LevelRoad::GoHome(game); });
  Play({.data = data, .after = 3 * kDay}, [&](Game& game) {
    game.SetOnline(false);
    LevelRoad::GoHome(game);
    DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, 15);
    game.Advance(1);
  });
  Play({.data = data, .after = -3 * kDay}, [&](Game& game) {
    LevelRoad::GoHome(game);
    game.Until("they are as long as they were", [&] { return secondsLeft() <= 15 * 60; }, 10);
    EXPECT_GT(secondsLeft(), 14 * 60);
    game.SetUtc(Clock::Utc().AddMinutes(16));
    game.Until("they end", [] { return !UnlimitedTypeManager::Instance->IsActive(UnlimitedTypeEnum::Life); }, 10);
  });
}

TEST(GameClock, WaitSetByAFastClockIsShortenedOnceTimeIsConfirmed) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    LevelRoad::GoHome(game);
    const DateTime now = GameUtilities::Now();
    const TimeSpan wait = TimeSpan::FromHours(4);
    GlobalTimerScript::SetTimer("wait", now.AddDays(5));
    game.SetOnline(false);
    PlausibleTime::ClampStored("wait", wait);
    // Nothing changes until the server has confirmed the time. The wait may be right, and the present clock behind.
    EXPECT_EQ(GlobalTimerScript::StoredMoment("wait"), now.AddDays(5));
    game.SetOnline(true);
    game.Until("the server has answered", PlausibleTime::IsConfirmed);
    for (const double hours : {4.5, 0.0, -3.0}) {
      GlobalTimerScript::SetTimer("wait", now.AddHours(hours));
      PlausibleTime::ClampStored("wait", wait);
      EXPECT_EQ(GlobalTimerScript::StoredMoment("wait"), now.AddHours(hours));
    }
    GlobalTimerScript::SetTimer("wait", now.AddDays(5));
    PlausibleTime::ClampStored("wait", wait);
    EXPECT_NEAR((*GlobalTimerScript::StoredMoment("wait") - GameUtilities::Now()).TotalHours(), 4, 0.01);

    // The wheel on the main screen shortens its wait in the same way.
    GlobalTimerScript::SetTimer(SpinWheelDataHandler::timerKey, now.Date().AddDays(6));
    game.Advance(2);
    EXPECT_EQ(GlobalTimerScript::StoredMoment(SpinWheelDataHandler::timerKey), now.Date().AddDays(1));
  });
}

TEST(GameClock, ServerTimeReplacesAWrongClockAndBlocksRewards) {
  for (const double days : {-5.0, 3.0}) {
    Play({.data = Player().Level(12)}, [&](Game& game) {
      game.Cloud().SetServerAhead(days * 24 * 3600);
      game.UntilPopup("TimeChangedPopUp");
      EXPECT_FALSE(PassesGate());
      EXPECT_NEAR(HoursFromDevice(), days * 24, 0.1);
      game.Advance(3);
      if (game.IsPopupOpen("LanguageSelectPopup")) game.TapText("Confirm");
      game.Tap("TimeChangedPopUp/close");
      LevelRoad::GoHome(game);

      // The card of a VIP pass was open already, so the player can buy it although rewards are blocked. The pass begins
      // on the right day, and the purchase has paid that day's reward.
      VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
      VIPOfferManager::Instance->OnVIPOfferPurcahsed();
      EXPECT_EQ(VIPOfferManager::Instance->offerPurchaseStartTime, GameUtilities::Now().Date());

      Clock::SetUtc(GameUtilities::Now());
      ReturnFromDateSettings(game, true);
      EXPECT_TRUE(PassesGate());
      EXPECT_FALSE(VIPOfferManager::Instance->CanCollectTodayReward());
    });
  }
}

TEST(GameClock, TheServerIsAskedAgainAfterALostAnswer) {
  Play({.data = Player()}, [](Game& game) {
    game.Cloud().FailNext("AskTime");
    game.Until("the server has told its time", [] {
      const Ref<ServerTimeCheckController> clock = ServerTimeCheckController::instance;
      return clock && clock->IsCheckedServerTime();
    });
  });
}

// If the player leaves before the answer has come, the game reads it only after the return.
TEST(GameClock, AnAnswerFromBeforeTheNightDoesNotSetTheClockBack) {
  Play({.data = Player()}, [](Game& game) {
    game.Cloud().GoOffline();
    game.Open("PopupStage");
    game.Advance(2);
    const ServerTimeCheckController& clock = *ServerTimeCheckController::instance;
    game.Cloud().SetDelay(1).GoOnline();
    ServerTimeCheckController::instance->FetchServerTime();
    game.Advance(1.8);
    EXPECT_FALSE(clock.IsCheckedServerTime());
    game.Background(10 * 3600);
    game.Until("the server's time", [&] { return clock.IsCheckedServerTime(); });
    EXPECT_NEAR(HoursFromDevice(), 0, 0.001);
  });
}

TEST(GameClock, PeriodsAndStoredCountdowns) {
  Play({.data = Player(), .open = "PopupStage"}, [](Game& game) {
    game.Step(2);
    const struct {
      DateTime now, stored;
      bool isThisWeek;
    } cases[] = {{InMarch(7, 15), InMarch(7, 9), true}, {InMarch(7), InMarch(1), true},  {InMarch(8), InMarch(7), true},
                 {InMarch(8), InMarch(6), false},       {InMarch(6), InMarch(7), false}, {InMarch(6), {}, false}};
    for (const auto& [now, stored, isThisWeek] : cases) {
      game.SetUtc(now);
      EXPECT_EQ(ServerTimeCheckController::CheckIsCurrentWeek(stored.Ticks()), isThisWeek) << now.ToText();
    }
    EXPECT_TRUE(ServerTimeCheckController::CheckIsCurrentMonth(InMarch(31).Ticks()));
    EXPECT_FALSE(ServerTimeCheckController::CheckIsCurrentMonth(InMarch(6).AddYears(1).Ticks()));

    game.SetUtc(InMarch(3, 10, 20, 30));
    EXPECT_EQ(GlobalTimerScript::GetTimer24(), (TimeParts{0, 13, 39, 30}));
    GlobalTimerScript::SetTimer("gift", GameUtilities::Now() + TimeSpan(1, 5, 3));
    EXPECT_EQ(GlobalTimerScript::GetTimer("gift").text, "05:03 ");
    EXPECT_FALSE(GlobalTimerScript::GetTimer("gift").finished);
    game.Background(2 * 3600);
    EXPECT_TRUE(GlobalTimerScript::GetTimer("gift").finished);
    EXPECT_FALSE(GlobalTimerScript::GetTimer("gift", 60).finished);
    ReturnFromDateSettings(game, false);
    EXPECT_FALSE(GlobalTimerScript::GetTimer("gift").finished);
    game.Prefs().Set("gift", std::string("soon"));
    GlobalTimerScript::GetTimer("gift");
    EXPECT_FALSE(game.Prefs().Has("gift"));
  });
}

TEST(GameClock, TheDetectorRenewsAnUnmarkedReferenceAndItsPanelLeadsToTheSettings) {
  Play({.data = Player().With("SystemTickTime", std::string("1")).With("SystemDateTime", std::string("old"))},
       [](Game& game) {
         LevelRoad::GoHome(game);
         EXPECT_TRUE(DateTime::Parse(game.Prefs().GetText("SystemDateTime")));
         TimeMismatchPopUpUI::Instance->OnOpenPopup();
         game.Advance(1);
         EXPECT_FALSE(game.Find("serverTime"));
         game.Tap("dateSettings");
         EXPECT_EQ(StandIns::Count("System.OpenSettings android.settings.DATE_SETTINGS"), 1);
       });
}

}  // namespace
