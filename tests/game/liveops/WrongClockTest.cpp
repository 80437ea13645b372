#include <gmock/gmock.h>

#include "engine/device/Purchases.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/PlausibleTime.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/daily/WelcomeBackManager.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/TeamPoints.h"
#include "game/services/monetisation/purchases/PendingOrder.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "tests/driver/RaceAndDuel.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/liveops/StoreSnapshot.h"
#include "tests/game/liveops/passes/Passes.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/screens/LavaRoad.h"

namespace {

constexpr double kDay = 24 * 3600;
// Each event runs on at least one of these days of March.
constexpr int kDaysWithEvents[] = {1, 3, 5};

// The player's progress in several events. It is too small for any prize.
constexpr std::pair<const char*, int> kCounted[] = {
    {DBKeys::HarvestCurrentProgress, 30},      {DBKeys::DailyHuntCurrentProgress, 2},
    {DBKeys::SeasonPassCollectedKeysCount, 9}, {DBKeys::GranyMissionCurrentProgress, 3},
    {DBKeys::DailyRewardCurrentStreak, 4},     {DBKeys::DailyRewardDayIndex, 4}};

// Returns all countdowns that the main screen shows, by the paths of their labels. Only the first figure, such as "29m"
// of "29m 57s".
std::map<std::string, std::string> Countdowns() {
  std::map<std::string, std::string> countdowns;
  for (const Text* const text : Scenes::FindAll<Text>()) {
    const std::string place = text->Object().Path();
    if (place.find("/hud/") == place.npos || !(place.ends_with("/time") || place.ends_with("lives/amount"))) continue;
    if (text->Object().IsActiveInTree()) countdowns[place] = text->Shown().substr(0, text->Shown().find(' '));
  }
  return countdowns;
}

// Returns what each event has stored, by the event's name.
std::map<std::string, std::string> RecordsOfEvents() {
  std::map<std::string, std::string> records;
  for (const LiveEvent& event : LiveEvents::All())
    records[std::string(EnumName(event.id))] = Json::Write(EventEntries::Of(event));
  return records;
}

// Returns how far the player is in each event, by the event's name: when the round began, and the progress in it.
std::map<std::string, std::string> Standings() {
  std::map<std::string, std::string> standings;
  for (const LiveEvent& event : LiveEvents::All()) {
    if (!event.standing) continue;
    const EventEntries stored = EventEntries::Of(event);
    auto [round, further] = event.standing(stored);
    for (const LiveEvent::Count& count : event.counts) further.push_back(stored.Number(count.key));
    standings[std::string(EnumName(event.id))] = Concat(round.ToText(), " ", Json::Write(further));
  }
  return standings;
}

void ComeHome(Game& game) {
  GameSteps::GoHome(game);
  game.Advance(2);
  LavaRoad::ClosePopups(game);
}

void BeginAllOf(Game& game, int day) {
  GameSteps::SkipEventDelays();
  ComeHome(game);
  if (day == 5) {
    LavaRoad::PlayFor(game, 30 * 60);
    LavaRoad::Quest().OnCheckForNewMatchMakingData();
    StarLeagueController::instance->ActivateKeyLeague();
    SpringSeasonController::instance->ActivateEvent(true);
  } else {
    RaceAndDuel::PaceRacers({500, 600, 700, 800});
  }
  if (day == 1) BlastFeverController::instance->ActivateEvent(true);
  if (day == 3) RaceAndDuel::PaceRival(500);
  VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
  VIPOfferManager::Instance->OnVIPOfferPurcahsed();
  DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, 60);
  EventPlay::CountWin();
  game.Advance(2);
  LavaRoad::ClosePopups(game);
}

void ExpectAllGoesOn(Game& game, int day, const std::map<std::string, std::string>& countdowns) {
  ComeHome(game);
  game.Until("the server has answered", PlausibleTime::IsConfirmed);
  game.Advance(2);
  EXPECT_EQ(Countdowns(), countdowns);
  CarRaceController& race = *CarRaceController::instance;
  race.UpdateCarRaceUsers();
  if (day != 5) EXPECT_EQ(race.GetFinishedUsersCount(), 0);
  if (day == 3)
    EXPECT_EQ(DavazuzevIvezaController::instance->UpdateScore(), DavazuzevIvezaController::EventState::Running);
  if (day == 5) EXPECT_EQ(FrozenQuestEvent::Record().currentLevelStreak, 1);
  EXPECT_FALSE(VIPOfferManager::Instance->CanCollectTodayReward());
  game.SetUtc(GameUtilities::Now().AddDays(1));
  EXPECT_TRUE(VIPOfferManager::Instance->CanCollectTodayReward());
}

TEST(WrongClock, RunningEventsSurviveOneStartWithAFastClock) {
  for (const int day : kDaysWithEvents) {
    for (const bool isOnline : {true, false}) {
      // With a network, the clock is corrected before the player reaches the main screen. One day is enough to test
      // that.
      if (isOnline && day != 5) continue;
      SCOPED_TRACE(Concat("day ", day, isOnline ? ", online" : ", offline"));
      const DataFolder data = SignedIn(Player().Level(64));
      Play({.data = data}, [&](Game& game) {
        game.SetUtc(InMarch(day));
        BeginAllOf(game, day);
        game.Prefs().Set("Countdowns", Json::Write(Countdowns()));
        game.Prefs().Set("Standings", Json::Write(Standings()));
      });
      Play({.data = data, .after = 42 * kDay}, [&](Game& game) {
        game.SetOnline(isOnline);
        game.Cloud().SetServerAhead(-42 * kDay);
        if (isOnline) {
          game.UntilPopup("TimeChangedPopUp");
          game.Advance(3);
          game.Tap("TimeChangedPopUp/close");
        }
        GameSteps::SkipEventDelays();
        ComeHome(game);
        game.Advance(3);
        // The race's window does this when it is closed.
        CarRaceController::instance->CheckForClearData();
      });
      Play({.data = data, .after = -42 * kDay}, [&](Game& game) {
        game.SetOnline(isOnline);
        ComeHome(game);
        if (!isOnline) {
          // By the fast clock, all rivals had reached the finish. That must not end the race.
          CarRaceController::instance->UpdateCarRaceUsers();
          CarRaceController::instance->CheckForClearData();
          game.SetOnline(true);
          game.Until("the server has answered", PlausibleTime::IsConfirmed);
          game.Advance(2);
        }
        const auto before = *Json::Read<std::map<std::string, std::string>>(game.Prefs().GetText("Standings"));
        for (const auto& [event, standing] : Standings()) EXPECT_EQ(standing, before.at(event)) << event;
        ExpectAllGoesOn(game, day, *Json::Read<std::map<std::string, std::string>>(game.Prefs().GetText("Countdowns")));
      });
    }
  }
}

TEST(WrongClock, WhatEveryEventHadCountedIsThereOnceItIsRightWithoutAndWithANetwork) {
  for (const bool isGuest : {true, false}) {
    SCOPED_TRACE(isGuest ? "a guest" : "signed in");
    const DataFolder data = isGuest ? Player().Level(64) : SignedIn(Player().Level(64));
    const auto start = [&](double after, bool isOnline, const std::function<void(Game&)>& body) {
      Play({.data = data, .after = after}, [&](Game& game) {
        game.SetOnline(isOnline);
        ComeHome(game);
        game.Advance(3);
        body(game);
      });
    };
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(1));
      ComeHome(game);
      for (const auto& [key, count] : kCounted) game.Prefs().Set(key, count);
      EventPlay::CountWin();
      game.Advance(3);
    });
    start(0, true, [&](Game& game) { game.Prefs().Set("Records", Json::Write(RecordsOfEvents())); });
    start(40 * kDay, false, [&](Game& game) {
      // By the fast clock, the player gathers 17 candies for a future week. They must be there again when that week
      // comes.
      game.Prefs().Set(DBKeys::HarvestCurrentProgress, 17);
      // The player without an account also updates the game before the next start.
      if (isGuest) StoreRoundsAsBefore(false);
    });
    for (const bool isOnline : {false, true}) {
      start(isOnline ? 0 : -40 * kDay, isOnline, [&](Game& game) {
        const auto before = *Json::Read<std::map<std::string, std::string>>(game.Prefs().GetText("Records"));
        for (const auto& [event, record] : RecordsOfEvents()) EXPECT_EQ(record, before.at(event)) << event;
      });
    }
    start(40 * kDay, true, [&](Game& game) { EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestCurrentProgress), 17); });
  }
}

TEST(WrongClock, AWeekThatItHasEndedMinutesTooEarlyGoesOn) {
  constexpr double kAhead = 30 * 60;
  const DataFolder data = Player().Level(64);
  for (const double after : {0.0, kAhead, -kAhead}) {
    Play({.data = data, .after = after}, [&](Game& game) {
      game.SetOnline(after == 0);
      if (after == 0) game.SetUtc(InMarch(7, 23, 40));
      ComeHome(game);
      if (after == 0) game.Prefs().Set(DBKeys::HarvestCurrentProgress, 30);
      game.Advance(1);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestCurrentProgress), after > 0 ? 0 : 30) << after;
    });
  }
}

void BuyTrackAndPass(Game& game) {
  for (const std::string& product : {std::string("harvest.premium"), SeasonPassData::Of({})->product}) {
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy(product);
    game.Advance(2);
  }
  EXPECT_TRUE(HarvestTrack::IsBought(BoosterHarvestType::PremiumHarvest));
}

TEST(WrongClock, PurchaseWhileAheadCountsForTheRunningRound) {
  // At level 64 the player had the harvest and the pass before. At level 5 both unlock only after the first start.
  for (const int level : {64, 5}) {
    const DataFolder data = Player().Level(level);
    for (const double after : {0.0, 42 * kDay, -42 * kDay, 42 * kDay}) {
      SCOPED_TRACE(Concat("level ", level, ", after ", after));
      Play({.data = data, .after = after}, [&](Game& game) {
        // Only the cloud is offline. The player can buy in the app store, but the server can't correct the clock.
        if (after > 0) game.Cloud().GoOffline();
        game.SetOnline(after >= 0);
        after == 0 ? game.SetUtc(InMarch(3)) : game.Prefs().Set(DBKeys::Level, 64);
        ComeHome(game);
        const bool isBought = after < 0;
        EXPECT_EQ(HarvestTrack::IsBought(BoosterHarvestType::PremiumHarvest), isBought);
        EXPECT_EQ(SeasonPassController::instance->IsSeasonPassPurchased(), isBought);
        if (after <= 0 || game.Prefs().Has("Paid")) return;
        BuyTrackAndPass(game);
        game.Prefs().Set("Paid", 1);
        game.Advance(1);
      });
    }
  }
}

TEST(WrongClock, PurchaseInANewEventWhileBehindCountsForTheRunningRound) {
  const DataFolder data = Player().Level(5);
  for (const double after : {0.0, -35 * kDay, 35 * kDay}) {
    Play({.data = data, .after = after}, [&](Game& game) {
      if (after < 0) game.Cloud().GoOffline();
      after == 0 ? game.SetUtc(InMarch(3)) : game.Prefs().Set(DBKeys::Level, 64);
      ComeHome(game);
      if (after < 0) BuyTrackAndPass(game);
      EXPECT_EQ(HarvestTrack::IsBought(BoosterHarvestType::PremiumHarvest), after != 0) << after;
      EXPECT_EQ(SeasonPassController::instance->IsSeasonPassPurchased(), after != 0) << after;
      game.Advance(1);
    });
  }
}

TEST(WrongClock, PurchaseDuringCorrectionCountsForTheRunningRound) {
  for (const bool isPass : {true, false}) {
    const DataFolder data = Player().Level(64);
    Play({.data = data}, [](Game& game) {
      game.SetUtc(InMarch(3));
      ComeHome(game);
      Passes::SetKeys(30);
      game.Prefs().Set(DBKeys::HarvestActiveCellID, 4);
    });
    Play({.data = data, .after = -40 * kDay}, [&](Game& game) {
      game.SetOnline(false);
      game.Cloud().SetServerAhead(40 * kDay).SetDelay(5);
      ComeHome(game);
      game.SetOnline(true);
      isPass ? Passes::Open(game) : game.Open("BoosterHarvestPopUp");
      game.Tap(isPass ? "activate" : "premiumTab");
      game.Tap(isPass ? "buyCafe" : "premiumBuy");
      game.Until("the store asks", [&] { return game.Find("yes"); });
      EXPECT_FALSE(PlausibleTime::IsConfirmed());
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Tap("yes");
      game.Advance(1);
      EXPECT_TRUE(isPass ? SeasonPassController::instance->IsSeasonPassPurchased()
                         : HarvestTrack::IsBought(BoosterHarvestType::PremiumHarvest));
    });
  }
}

TEST(WrongClock, SetBackWithoutANetworkItBringsBackNoLostRace) {
  const DataFolder data = Player().Level(64);
  for (const double after : {0.0, -8.0 * 3600}) {
    Play({.data = data, .after = after}, [&](Game& game) {
      game.SetOnline(after == 0);
      if (after == 0) game.SetUtc(InMarch(3));
      ComeHome(game);
      if (after == 0) {
        game.Until("the server has answered", PlausibleTime::IsConfirmed);
        RaceAndDuel::PaceRacers({500, 600, 700, 800});
        game.SetUtc(InMarch(3, 20, 30));
      }
      CarRaceController::instance->UpdateCarRaceUsers();
      EXPECT_EQ(CarRaceController::instance->GetFinishedUsersCount(), CarRaceController::BotCount) << after;
    });
  }
}

TEST(WrongClock, DuelEndedOnlyByTheWrongClockContinues) {
  using enum DavazuzevIvezaController::EventState;
  Play({.data = Player().Level(64)}, [](Game& game) {
    game.SetUtc(InMarch(3));
    ComeHome(game);
    game.Until("the server has answered", PlausibleTime::IsConfirmed);
    DavazuzevIvezaController& duel = *DavazuzevIvezaController::instance;
    for (const int points : {0, 1}) {
      duel.ClearDataKey();
      RaceAndDuel::PaceRival(9999);
      SPrefs::SetInt(DBKeys::DavazuzevIvezaScore, points);
      game.SetUtc(InMarch(10));
      EXPECT_EQ(duel.UpdateScore(), points > 0 ? Win : Loss);
      duel.EndDuel();
      game.SetUtc(InMarch(3, 12, 5));
      EXPECT_EQ(duel.UpdateScore(), points > 0 ? NotActivate : Running) << "a won one is paid";
      game.SetUtc(InMarch(3));
    }

    // A duel doesn't go on if it is also over by the right clock, or if it was both begun and ended by the wrong one.
    for (const auto& [start, now] : {std::pair(InMarch(3), InMarch(3, 13)), {InMarch(10), InMarch(3)}}) {
      game.SetUtc(start);
      duel.ClearDataKey();
      RaceAndDuel::PaceRival(9999);
      game.SetUtc(InMarch(10, 13));
      EXPECT_EQ(duel.UpdateScore(), Loss);
      duel.EndDuel();
      game.SetUtc(now);
      EXPECT_EQ(duel.UpdateScore(), NotActivate) << start.ToText();
      EXPECT_EQ(duel.UpdateScore(), NotActivate) << start.ToText();
    }
  });
}

TEST(WrongClock, OwnedPassIsNotOfferedAfterTheCorrection) {
  for (const auto& [type, tab] : {std::pair(SeasonPassType::Cafe, "CafePass"), {SeasonPassType::Coin, "CoinPass"}}) {
    SCOPED_TRACE(tab);
    const DataFolder data = Player().Level(64);
    Play({.data = data}, [type = type](Game& game) {
      game.SetUtc(InMarch(3));
      ComeHome(game);
      StandIns::AnswerNext("Purchases.Buy", "buy");
      Purchases::Current().Buy(SeasonPassData::Of(type)->product);
      game.Advance(3);
    });
    Play({.data = data, .after = 40 * kDay}, [tab = tab](Game& game) {
      game.SetOnline(false);
      game.Cloud().SetServerAhead(-40 * kDay);
      ComeHome(game);
      Passes::Open(game);
      game.Tap(tab);
      game.Advance(0.5);
      game.Tap("activate");
      game.UntilPopup("SeasonPassPurchasePopUp");
      game.SetOnline(true);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
      EXPECT_FALSE(game.IsPopupOpen("SeasonPassPurchasePopUp"));
    });
  }
}

TEST(WrongClock, TeamPointsOfTheRunningRoundComeBack) {
  Play({.data = SignedIn(Player().Level(64))}, [](Game& game) {
    game.SetUtc(InMarch(5));
    ComeHome(game);
    const TeamPoints& points = TeamPoints::Tournament;
    const auto pointsAfter = [&](DateTime time, int won) {
      game.SetUtc(time);
      points.Follow();
      SPrefs::SetInt(points.scoreKey, SPrefs::GetInt(points.scoreKey) + won);
      return SPrefs::GetInt(points.scoreKey);
    };
    for (const auto& [day, won, sum] : {std::tuple(5, 7, 7), {5 + 42, 2, 2}, {5, 1, 8}, {5 + 42, 0, 2}, {5, 0, 8}})
      EXPECT_EQ(pointsAfter(InMarch(1).AddDays(day - 1), won), sum) << day;

    // Points that are won while the clock is behind are added to the running round once the clock is corrected.
    const DateTime behind = InMarch(5).AddDays(-42);
    EXPECT_EQ(pointsAfter(behind, 3), 3);
    game.SetUtc(InMarch(5));
    ServerClockPort::OnLeap.Raise({behind, behind.AddMinutes(1), InMarch(5) - behind});
    EXPECT_EQ(pointsAfter(InMarch(5), 0), 11);

    // Only those new points move. What the player had already won in the round of the 5th stays there.
    EXPECT_EQ(pointsAfter(InMarch(12), 4), 4);
    for (const auto& [day, won, sum] : {std::tuple(12, 2, 6), {19, 1, 1}}) {
      EXPECT_EQ(pointsAfter(InMarch(5), won), 11 + won);
      game.SetUtc(InMarch(day));
      ServerClockPort::OnLeap.Raise({InMarch(5), InMarch(5, 13), InMarch(day) - InMarch(5)});
      EXPECT_EQ(pointsAfter(InMarch(day), 0), sum);
    }
    EXPECT_EQ(points.Own(TeamPoints::OwnTeam(), InMarch(12).Ticks()), 6);
    // The player has really played in the round of the 19th, at an hour that the wrong clock showed too. These points
    // must not move either.
    game.SetUtc(InMarch(26));
    ServerClockPort::OnLeap.Raise({InMarch(19, 11), InMarch(19, 13), TimeSpan::FromDays(7)});
    EXPECT_EQ(pointsAfter(InMarch(26), 0), 0);
  });
}

TEST(WrongClock, EventsBegunWhileAheadKeepTheirNormalLength) {
  // Whole weeks and whole periods of the passes, so that the countdowns are the same with both clocks.
  constexpr double kAhead = 56 * kDay;
  for (const int day : kDaysWithEvents) {
    SCOPED_TRACE(day);
    const DataFolder data = SignedIn(Player().Level(64));
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(day).AddSeconds(kAhead));
      game.SetOnline(false);
      BeginAllOf(game, day);
      game.Prefs().Set("Countdowns", Json::Write(Countdowns()));
    });
    Play({.data = data, .after = -kAhead}, [&](Game& game) {
      ExpectAllGoesOn(game, day, *Json::Read<std::map<std::string, std::string>>(game.Prefs().GetText("Countdowns")));
    });
  }
}

TEST(WrongClock, HomeGoesByTheServersTimeAsSoonAsTheNetworkReturns) {
  for (const auto& [day, daysOff] : {std::pair(1, 40), {3, 40}, {5, -40}}) {
    SCOPED_TRACE(Concat("day ", day, ", ", daysOff, " days off"));
    const DataFolder data = SignedIn(Player().Level(64));
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(day));
      BeginAllOf(game, day);
      game.Prefs().Set("Countdowns", Json::Write(Countdowns()));
      game.Prefs().Set("Standings", Json::Write(Standings()));
    });
    Play({.data = data, .after = daysOff * kDay}, [&](Game& game) {
      const auto before = *Json::Read<std::map<std::string, std::string>>(game.Prefs().GetText("Countdowns"));
      game.SetOnline(false);
      game.Cloud().SetServerAhead(-daysOff * kDay);
      ComeHome(game);
      DataStoreManager::SetAmount(UnlimitedTypeEnum::Propeller, 15);
      VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
      VIPOfferManager::Instance->OnVIPOfferPurcahsed();
      if (day == 5) DavazuzevIvezaController::instance->ActivateDavazuzevIveza();
      LifeManager& lives = *LifeManager::Instance;
      const bool hasSpentLife = daysOff > 0 && lives.SpendLife(1, 0, 64) == 4;
      Passes::Open(game);

      game.SetOnline(true);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
      std::map<std::string, std::string> shown = Countdowns();
      const std::string timedBooster = "MainCanvas/hud/safe/bottom/timedBooster/timedFace/time";
      EXPECT_EQ(shown[timedBooster], "14m");
      shown.erase(timedBooster);
      if (day == 5) {
        EXPECT_EQ(DavazuzevIvezaController::instance->UpdateScore(), DavazuzevIvezaController::EventState::Running);
        DavazuzevIvezaController::instance->ClearDataKey();
        std::erase_if(shown,
                      [](const auto& countdown) { return countdown.first.find("duelButton") != std::string::npos; });
      }
      EXPECT_EQ(shown, before);
      EXPECT_EQ(Json::Write(Standings()), game.Prefs().GetText("Standings"));
      EXPECT_FALSE(ServerClockPort::Get().IsClockMatching());

      // The device corrects its own clock.
      Clock::SetUtc(GameUtilities::Now());
      game.Cloud().SetServerAhead(0);
      game.Advance(2);
      EXPECT_TRUE(ServerClockPort::Get().IsClockMatching());
      if (daysOff < 0) EXPECT_FALSE(WelcomeBackManager::IsTimerExpired()) << "he has not been away";
      game.Tap("activate");
      game.UntilPopup("SeasonPassPurchasePopUp");
      if (!hasSpentLife) return;
      game.SetUtc(Clock::Utc().AddMinutes(31));
      game.Until("the life has grown again", [&] { return lives.GetLife() == 5; }, 5);
    });
  }
}

constexpr CommonEventController::EventType kScoreContests[] = {CommonEventController::EventType::SpringSession,
                                                               CommonEventController::EventType::BlastFever};

// Joins the running contests, as their windows do. Wins `points` points in them, and three levels for the race.
void WinInContests(int points) {
  const auto isRunning = &CheckEventActivateDeActivate::IsEventActive;
  CarRaceController& race = *CarRaceController::instance;
  race.UpdateCarRaceUsers();
  race.CheckForClearData();
  if (isRunning(DBKeys::CarRaceEvent)) RaceAndDuel::PaceRacers({500, 600, 700, 800});
  StarLeagueController::instance->DeleteEndedGroup();
  if (isRunning(DBKeys::StarLeagueEvent)) StarLeagueController::instance->ActivateKeyLeague();
  for (const auto type : kScoreContests) {
    CommonEventController& contest = CommonEventController::Of(type);
    contest.DeleteEndedGroup();
    if (!isRunning(contest.EventNameKey)) continue;
    contest.ActivateEvent(true);
    SPrefs::SetInt(contest.EventScoreKey, SPrefs::GetInt(contest.EventScoreKey) + points);
  }
  if (isRunning(DBKeys::StarLeagueEvent))
    SPrefs::SetInt(DBKeys::StarLeagueScore, SPrefs::GetInt(DBKeys::StarLeagueScore) + points);
  SPrefs::SetInt(DBKeys::Level, SPrefs::GetInt(DBKeys::Level) + 3);
}

// Returns what the player has won in the running round of each contest, by the contest's name. Also expects that none
// of these contests has a prize to claim.
std::map<std::string, int> GainsOfToday() {
  std::map<std::string, int> gains;
  CarRaceController& race = *CarRaceController::instance;
  race.UpdateCarRaceUsers();
  if (race.carRaceUsersClass && race.IsTodaysData()) gains["race"] = race.carRaceUsersClass->Player()->Gain();
  StarLeagueController& league = *StarLeagueController::instance;
  if (league.HasDataKey()) league.UpdateStarLeagueUsers();
  if (league.keyLeagueUsersClass && league.GetIsNewRecord())
    gains["league"] = league.keyLeagueUsersClass->Player()->Gain();
  for (const auto type : kScoreContests) {
    CommonEventController& contest = CommonEventController::Of(type);
    contest.ActivateEvent(false);
    contest.UpdateEventUsers();
    if (contest.CheckIsNotNull() && contest.IsTodaysData())
      gains[contest.EventNameKey] = contest._EventClass->Player()->Gain();
    EXPECT_FALSE(contest.HasNewsFeedClaim()) << contest.EventNameKey;
  }
  EXPECT_FALSE(league.HasNewsFeedClaim());
  return gains;
}

TEST(WrongClock, ContestPointsMoveToTheRunningRoundOnceCorrected) {
  const std::string spring = DBKeys::SpringSeasonEvent;
  const std::string blast = DBKeys::BlastFeverEvent;
  using Gains = std::map<std::string, int>;
  struct Case {
    int day;
    int daysOff;
    bool hasJoinedBefore;
    Gains gains;
    int points = 3;
  };
  const Case cases[] = {
      {1, 35, false, {{"race", 3}, {blast, 3}}},
      {1, -35, false, {{"race", 3}, {blast, 3}}},
      {5, 35, false, {{"league", 3}, {spring, 3}}},
      {5, -35, false, {{"league", 3}, {spring, 3}}},
      {1, -35, true, {{"race", 6}, {blast, 6}}},
      {5, -35, true, {{"league", 6}, {spring, 6}}},
      // By the wrong clock, the contests that the player has joined are still to come.
      {1, -3, true, {{"race", 6}, {blast, 3}}},
      // Points that were won in a future round wait for that round. Levels count for the running race at once.
      {1, 35, true, {{"race", 6}, {blast, 3}}},
      // By the wrong clock, other contests are running. The player has more points in them than all rivals, but must
      // not win anything after the correction.
      {5, -39, false, {}, 500},
  };
  for (const auto& [day, daysOff, hasJoinedBefore, gains, points] : cases) {
    SCOPED_TRACE(Concat("day ", day, ", ", daysOff, " days off", hasJoinedBefore ? ", joined before" : ""));
    const DataFolder data = SignedIn(Player().Level(64));
    if (hasJoinedBefore) {
      Play({.data = data}, [&](Game& game) {
        game.SetUtc(InMarch(day));
        GameSteps::SkipEventDelays();
        ComeHome(game);
        WinInContests(points);
        game.Advance(1);
      });
    }
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(day).AddDays(daysOff));
      game.SetOnline(false);
      game.Cloud().SetServerAhead(-daysOff * kDay);
      GameSteps::SkipEventDelays();
      ComeHome(game);
      WinInContests(points);
      game.Advance(1);
      game.SetOnline(true);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
      GameSteps::SkipEventDelays();
      EXPECT_EQ(GainsOfToday(), gains);
    });
  }
}

TEST(WrongClock, ARaceThatItHasClosedGoesOnAndALostOneStaysLost) {
  for (const auto& [days, isAhead] : {std::pair(0.5, true), {1.0, true}, {3.0, true}, {0.5, false}}) {
    SCOPED_TRACE(Concat(days, isAhead ? " days ahead" : " days later"));
    const DataFolder data = SignedIn(Player().Level(64));
    const auto& race = CarRaceController::instance;
    Play({.data = data}, [](Game& game) {
      game.SetUtc(InMarch(3, 10));
      GameSteps::SkipEventDelays();
      ComeHome(game);
      WinInContests(3);
      game.Advance(1);
    });
    Play({.data = data, .after = days * kDay}, [&](Game& game) {
      game.SetOnline(false);
      ComeHome(game);
      // The race's window does this when it is closed.
      race->UpdateCarRaceUsers();
      race->CheckForClearData();
      EXPECT_FALSE(race->carRaceUsersClass);
      game.Advance(1);
    });
    Play({.data = data, .after = isAhead ? 600 - days * kDay : 600}, [&](Game& game) {
      ComeHome(game);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      race->UpdateCarRaceUsers();
      EXPECT_EQ(race->carRaceUsersClass ? race->carRaceUsersClass->Player()->Gain() : -1, isAhead ? 3 : -1);
    });
  }
}

TEST(WrongClock, PointsWonBeforeJoiningCountForTheRunningContest) {
  const auto win = [](int stars) {
    SPrefs::SetInt(DBKeys::StarLeagueScore, SPrefs::GetInt(DBKeys::StarLeagueScore) + stars);
  };
  for (const double off : {-42 * kDay, 42 * kDay}) {
    const DataFolder data = SignedIn(Player().Level(64));
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(5));
      GameSteps::SkipEventDelays();
      ComeHome(game);
      StarLeagueController::instance->ActivateKeyLeague();
      win(4);
      game.Advance(1);
    });
    Play({.data = data, .after = off}, [&](Game& game) {
      game.SetOnline(false);
      GameSteps::SkipEventDelays();
      ComeHome(game);
      EXPECT_EQ(SPrefs::GetInt(DBKeys::StarLeagueScore), 0) << off;
      win(3);
      game.Advance(2);
    });
    Play({.data = data, .after = -off}, [&](Game& game) {
      ComeHome(game);
      EXPECT_EQ(SPrefs::GetInt(DBKeys::StarLeagueScore), 7) << off;
    });
  }
}

TEST(WrongClock, AContestJoinedAheadIsTheRunningOneAtTheNextStart) {
  const DataFolder data = SignedIn(Player().Level(64));
  Play({.data = data}, [](Game& game) {
    game.SetUtc(InMarch(5).AddDays(35));
    game.SetOnline(false);
    GameSteps::SkipEventDelays();
    ComeHome(game);
    WinInContests(3);
    game.Advance(1);
  });
  Play({.data = data, .after = -35 * kDay}, [](Game& game) {
    ComeHome(game);
    game.Until("the server has answered", PlausibleTime::IsConfirmed);
    game.Advance(1);
    EXPECT_EQ(GainsOfToday(), (std::map<std::string, int>{{"league", 3}, {DBKeys::SpringSeasonEvent, 3}}));
  });
}

TEST(WrongClock, APrizeThatWaitsOutlastsAClockThatIsBehind) {
  // On the 5th other contests are running, on the 8th the same ones as on the 1st.
  for (const auto& [joinsAnew, day] : {std::pair(false, 5), {true, 5}, {true, 8}}) {
    SCOPED_TRACE(Concat("day ", day, joinsAnew ? ", joined anew" : ""));
    const DataFolder data = SignedIn(Player().Level(64));
    Play({.data = data}, [](Game& game) {
      game.SetUtc(InMarch(1));
      GameSteps::SkipEventDelays();
      ComeHome(game);
      WinInContests(500);
      game.Advance(1);
    });
    Play({.data = data}, [&](Game& game) {
      const int kDaysBehind = day == 5 ? 39 : 42;
      game.SetUtc(InMarch(day).AddDays(-kDaysBehind));
      game.SetOnline(false);
      game.Cloud().SetServerAhead(kDaysBehind * kDay);
      GameSteps::SkipEventDelays();
      ComeHome(game);
      if (joinsAnew) WinInContests(3);
      game.Advance(1);
      game.SetOnline(true);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
      EXPECT_TRUE(Payouts::IsPaid(BlastFeverController::instance->EventNameKey, {InMarch(1), InMarch(2)}));
    });
  }
}

// The player joins a race, and then wins another one while the clock is behind. After the correction that prize can
// still be claimed. If the first race is still running, it goes on, without the levels that have won the prize.
TEST(WrongClock, RaceWonWhileBehindIsPaidAndItsLevelsCountOnce) {
  constexpr int kDaysBehind = 35;
  constexpr int kFromOtherDevice = 4;
  for (const int day : {1, 5}) {
    SCOPED_TRACE(day);
    const DataFolder data = SignedIn(Player().Level(64));
    const auto join = [&](Game& game, DateTime date) {
      game.SetUtc(date);
      GameSteps::SkipEventDelays();
      ComeHome(game);
      WinInContests(3);
      CarRaceController::instance->UpdateCarRaceUsers();
    };
    Play({.data = data}, [&](Game& game) {
      join(game, InMarch(1));
      game.Advance(1);
    });
    Play({.data = data}, [&](Game& game) {
      game.SetOnline(false);
      game.Cloud().SetServerAhead(kDaysBehind * kDay);
      // A day on which races run by both clocks, or only by the wrong one.
      join(game, InMarch(day == 1 ? 1 : 3).AddDays(-kDaysBehind));
      CarRaceController& race = *CarRaceController::instance;
      SPrefs::SetInt(DBKeys::Level, SPrefs::GetInt(DBKeys::Level) + 12 + kFromOtherDevice);
      GameDelegates::OnLevelsRestored.Raise(kFromOtherDevice);
      race.UpdateCarRaceUsers();
      if (day == 5) game.Cloud().SetServerAhead((kDaysBehind + 2) * kDay);
      game.SetOnline(true);
      game.Until("the server has answered", PlausibleTime::IsConfirmed);
      game.Advance(3);
      EXPECT_FALSE(race.TakePrize().empty());
      // Four hours later, all rivals have reached the finish.
      game.SetUtc(Clock::Utc().AddHours(4));
      race.UpdateCarRaceUsers();
      race.CheckForClearData();
      race.UpdateCarRaceUsers();
      ASSERT_EQ(race.carRaceUsersClass.has_value(), day == 1);
      if (day == 1) EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), 3);
    });
  }
}

// The game ends before the server could tell that the clock is behind. At the next start the clock is right again, or
// the server corrects it.
TEST(WrongClock, EventsBegunWhileBehindContinueAtTheNextStart) {
  constexpr int kDaysBehind = 35;
  constexpr char kOrdered[] = "harvest.premium";
  for (const int day : {1, 3, 5}) {
    for (const bool isRightAgain : {true, false}) {
      SCOPED_TRACE(Concat("day ", day, isRightAgain ? ", right again" : ", still behind"));
      const DataFolder data = SignedIn(Player().Level(64));
      Play({.data = data}, [&](Game& game) {
        game.SetUtc(InMarch(day));
        ComeHome(game);
        game.Until("the server has answered", PlausibleTime::IsConfirmed);
      });
      Play({.data = data, .after = -kDaysBehind * kDay}, [&](Game& game) {
        game.SetOnline(false);
        GameSteps::SkipEventDelays();
        ComeHome(game);
        WinInContests(3);
        if (day == 3) RaceAndDuel::PaceRival(500);
        DataStoreManager::SetAmount(UnlimitedTypeEnum::Life, 60);
        VIPOfferManager::Instance->SetVIPOfferData(VipOfferType::Weekly);
        VIPOfferManager::Instance->OnVIPOfferPurcahsed();
        PendingOrder::Note(kOrdered, 4);
        game.Advance(2);
      });
      Play({.data = data, .after = isRightAgain ? kDaysBehind * kDay : 0}, [&](Game& game) {
        game.Cloud().SetServerAhead(isRightAgain ? 0 : kDaysBehind * kDay);
        game.SetOnline(false);
        ComeHome(game);
        game.SetOnline(true);
        game.Until("the server has answered", PlausibleTime::IsConfirmed);
        game.Advance(3);
        const std::map<std::string, int> gains = GainsOfToday();
        EXPECT_EQ(gains.size(), day == 3 ? 1 : 2);
        for (const auto& [contest, gain] : gains) EXPECT_EQ(gain, 3) << contest;
        if (day == 3)
          EXPECT_EQ(DavazuzevIvezaController::instance->UpdateScore(), DavazuzevIvezaController::EventState::Running);
        EXPECT_GE(DataStoreManager::GetAmount(UnlimitedTypeEnum::Life), 58);
        EXPECT_TRUE(VIPOfferManager::Instance->IsVIPOfferPurchased());
        const std::optional<PendingOrder> order = PendingOrder::Take(kOrdered);
        ASSERT_TRUE(order);
        EXPECT_LT((GameUtilities::Now() - order->placed).TotalMinutes(), 5);
      });
    }
  }
}

TEST(WrongClock, AnEventsFirstRoundThatItHasBegunAheadWaitsForItsTime) {
  constexpr char kApples[] = "PicnicApples";
  constexpr char kBasket[] = "Basket";
  // On the 1st the event is running, on the 5th it isn't.
  for (const auto& [day, daysAhead] : {std::pair(1, 35), {5, 38}}) {
    SCOPED_TRACE(day);
    const DataFolder data = Player().Level(64);
    const auto start = [&](double days, bool isOnline, const std::function<void(Game&)>& body) {
      Play({.data = data, .after = days * kDay}, [&](Game& game) {
        const LiveEvents::Row kPicnic({.id = AllEvents::Mystery_Box,
                                       .claimReached = &LiveEvents::OwesNothing,
                                       .schedule = DBKeys::GrannyMissionEvent,
                                       .calendar = {.start = "PicnicBegan"},
                                       .counts = {{kApples}}});
        game.SetOnline(isOnline);
        if (days == 0) game.SetUtc(InMarch(day));
        ComeHome(game);
        if (isOnline) game.Until("the server has answered", PlausibleTime::IsConfirmed);
        if (days != 0) Rounds::BeginIfOver(AllEvents::Mystery_Box);
        body(game);
        game.Advance(1);
      });
    };
    start(0, true, [](Game&) {});
    start(daysAhead, false, [&](Game&) {
      SPrefs::SetInt(kApples, 40);
      Rounds::NoteClaimed(AllEvents::Mystery_Box, kBasket, {});
    });
    start(-daysAhead, false, [&](Game&) {
      EXPECT_EQ(SPrefs::GetInt(kApples), 0);
      EXPECT_FALSE(Rounds::IsPaid(AllEvents::Mystery_Box, kBasket));
      EXPECT_EQ(SPrefs::HasKey("PicnicBegan"), day == 1);
      SPrefs::SetInt(kApples, 3);
    });
    start(daysAhead, true, [&](Game&) {
      EXPECT_EQ(SPrefs::GetInt(kApples), 40);
      EXPECT_TRUE(Rounds::IsPaid(AllEvents::Mystery_Box, kBasket));
    });
  }
}

}  // namespace
