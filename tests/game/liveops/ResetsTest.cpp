#include <gmock/gmock.h>

#include <fstream>

#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/ui/Terms.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/achievements/AchievementPopupController.h"
#include "game/liveops/achievements/AchievementStaticClass.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/wheel/SpinWheelDataHandler.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/TeamEventPlay.h"
#include "tests/game/liveops/ReachedPrizes.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/SignIn.h"

namespace {

using namespace ReachedPrizes;

using Store = std::map<std::string, std::string>;
constexpr char kStoreFile[] = "store.json";

// Visits the main screen offline while the device's clock shows `utc`, and then kills the game. Returns all entries of
// the local store.
Store StartOffline(const SharedCloud& cloud, const DataFolder& data, DateTime utc) {
  Play(cloud.On("phone", data), [&](Game& game) {
    game.SetOnline(false);
    game.SetUtc(utc);
    GameSteps::GoHome(game);
    game.Advance(2);
    DailyTaskDraw::CheckForTodaysTasks();
    game.Advance(0.1);
    Store store;
    for (const std::string& key : Preferences::Keys()) {
      store[key] = std::visit([](const auto& value) { return Concat(value); }, *Preferences::Get(key));
    }
    UserFiles::Write(kStoreFile, Json::Write(store));
    game.Kill();
  });
  return Json::Read<Store>(ReadWholeFile(data.Path() / kStoreFile).value_or("")).value_or(Store());
}

// Starts the game offline with clocks that were set back by 8 days and by 6 years. Expects that this changes nothing in
// the local store. Only entries that change at every start may differ, and those in kLastDays, which tell the day of
// the last visit.
void MeetSetBackClocks(const SharedCloud& cloud, const DataFolder& data) {
  constexpr std::string_view kLastDays[] = {"EndlessCompleteKey", "LastCacheClearTime", "TotalGameOpenedDayCount",
                                            DBKeys::lastWelcomeBackRewardDate};
  const Store first = StartOffline(cloud, data, InMarch(kFriday, 13));
  const Store before = StartOffline(cloud, data, InMarch(kFriday, 14));
  for (const int days : {-8, -6 * 365}) StartOffline(cloud, data, InMarch(kFriday, 14, 5).AddDays(days));
  const Store after = StartOffline(cloud, data, InMarch(kFriday, 14, 10));
  for (const auto& [key, value] : first) {
    if (before.contains(key) && before.at(key) == value && std::ranges::count(kLastDays, key) == 0)
      EXPECT_EQ(after.contains(key) ? after.at(key) : "", value) << key;
  }
}

std::string WealthAndWins() {
  return Concat(Json::Write(Wealth()), " ", AchievementStaticClass::GetAmount(AchievementType::COMPLETE_ANY_EVENTS));
}

// Returns how many events are won when all prizes of kCases are reached. This leaves out Granny's mission and the
// harvest, of which only a part is reached there.
int EventsWon() {
  constexpr AllEvents kWonLater[] = {Grannys_Mission, Booster_Harvest};
  return int(std::ranges::count_if(kCases, [&](const ResetCase& row) {
    return LiveEvents::Find(row.event)->isWon && std::ranges::count(kWonLater, row.event) == 0;
  }));
}

TEST(EventResets, EveryEventHasItsCase) {
  // These events pay prizes, but can't be won.
  constexpr AllEvents kEndless[] = {Cafe_Pass, Secret_Hat, PlayTime_Reward, Spinner};
  // These two need no `hasClaim`: the lava quest opens by itself for its prize, and the start check of the team quest
  // switches the mark on its button.
  constexpr AllEvents kWithoutMark[] = {Lava_Quest, Team_Quest};
  for (const LiveEvent& event : LiveEvents::All()) {
    const auto row = std::ranges::find(kCases, event.id, &ResetCase::event);
    ASSERT_NE(row, std::end(kCases)) << EnumName(event.id) << ": say here what it owes when it begins anew";
    const auto* const take = event.claimReached.call.target<Rewards (*)()>();
    EXPECT_EQ(take && *take == &LiveEvents::OwesNothing, row->reach == nullptr) << EnumName(event.id);
    EXPECT_EQ(bool(event.isWon), row->reach && std::ranges::count(kEndless, event.id) == 0)
        << EnumName(event.id) << ": its row says with isWon whether what it owes wins it";
    EXPECT_TRUE(event.hasClaim || !row->reach || std::ranges::count(kWithoutMark, event.id) == 1)
        << EnumName(event.id) << ": its row says with hasClaim whether a prize waits, which marks its button";
  }
}

TEST(EventResets, WhatALevelWinsAfterMidnightCountsInTheNextRoundThoughTheGameEndsBeforeHome) {
  for (const bool isOnline : {true, false}) {
    SCOPED_TRACE(isOnline ? "online" : "offline");
    const DataFolder data = Reacher();
    Play({.data = data}, [](Game& game) {
      // Five minutes before a new week and a new period of the passes begin.
      GoHomeAt(game, InMarch(kMonday, 0).AddMinutes(-5));
      game.Prefs().Set(DBKeys::SeasonPassCollectedKeysCount, 2);
      game.SetUtc(InMarch(kMonday, 0, 5));
      for (int piece = 0; piece < 3; ++piece)
        InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::BlueColor);
      EventPlay::CountWin();
      game.Advance(0.1);
      game.Kill();
    });
    for (int start = 0; start < 2; ++start) {
      Play({.data = data}, [&](Game& game) {
        game.SetOnline(isOnline);
        GameSteps::GoHome(game);
        game.Advance(6);
        EXPECT_EQ(game.Prefs().GetText(DBKeys::HarvestEndDate), "2027-03-08 00:00:00");
        EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestCurrentProgress), 3);
        EXPECT_EQ(game.Prefs().GetInt(DBKeys::SeasonPassCollectedKeysCount), 1);
      });
    }
  }
}

TEST(EventResets, WhoTurnsHisClockForwardAndBackIsPaidOnce) {
  constexpr double kSixWeeks = 42 * 24 * 3600;
  const DataFolder data = Reacher();
  Play({.data = data}, [](Game& game) {
    GoHomeAt(game, InMarch(kMonday));
    for (const auto reach : {ReachHarvest, ReachTasks, ReachHunt, ReachPass}) Owe(game, reach(game));
    game.Advance(0.1);
  });
  for (const double after : {kSixWeeks, -kSixWeeks, kSixWeeks, -kSixWeeks, 7.0 * 24 * 3600}) {
    Play({.data = data, .after = after}, [&](Game& game) {
      game.SetOnline(false);
      GameSteps::GoHome(game);
      game.Advance(3);
      DailyTaskDraw::CheckForTodaysTasks();
      DailyHunt::CurrentDay();
      ExpectPaid(game);
      const std::string giftOfDay = Concat("Gift of ", GameUtilities::Now().Date().ToText());
      EXPECT_EQ(DailyRewardClaimHandler::IsClaimAvailable(), !game.Prefs().Has(giftOfDay)) << giftOfDay;
      DailyRewardClaimHandler::NoteClaimed(DailyRewardClaimHandler::Date(), {});
      game.Prefs().Set(giftOfDay, 1);
      game.Advance(0.1);
    });
  }
}

TEST(EventResets, ReachedPrizesArePaidOnceWhenARoundOrAccountEnds) {
  const SharedCloud cloud;
  const DataFolder data = Reacher();
  for (const int day : {kMonday, kWednesday, kFriday}) {
    Play(cloud.On("phone", data), [&](Game& game) {
      ArriveAt(game, InMarch(day));
      for (const ResetCase& row : kCases) {
        if (row.day == day) Owe(game, row.reach(game));
      }
      for (const char* const key : kCountersOfRest) game.Prefs().Set(key, 4);
      game.Advance(0.1);
    });
  }
  MeetSetBackClocks(cloud, data);
  // Everything is paid five weeks later, although the game is killed at the first, second and fourth payment. Contests
  // keep their prizes until the player looks, or until another player takes over the device.
  for (const int dyingAt : {1, 2, 4, 0}) {
    Play(cloud.On("phone", data), [&](Game& game) {
      Tracked owner;
      DieAtPayment(game, dyingAt, owner);
      ArriveAt(game, InMarch(kWednesday + 35));
      DailyTaskDraw::CheckForTodaysTasks();
      game.Advance(0.1);
      EventPeriodsPort::Get().PayBeforeLeaving();
      game.Advance(0.1);
      ExpectPaid(game);
      EventPeriodsPort::Get().PayBeforeLeaving();
      ExpectPaid(game);
      EXPECT_EQ(AchievementStaticClass::GetAmount(AchievementType::COMPLETE_ANY_EVENTS), EventsWon()) << dyingAt;
    });
  }
}

TEST(EventResets, AChangeOfTeamPaysFirstAndOpensNoChestTwice) {
  const SharedCloud cloud;
  const DataFolder data = Reacher();
  Play(cloud.On("phone", data), [](Game& game) {
    ArriveAt(game, InMarch(kMonday));
    FillTreasure(game);
    Rewards owed;
    for (const TeamTreasureChest& chest : TeamTreasureController::Instance->chests) {
      EventReset::Add(owed, chest.ContainsRewards.items);
    }
    Owe(game, owed);
    game.Advance(0.1);
    Tracked owner;
    DieAtPayment(game, 1, owner);
    TeamMembership::Move("80000002");
    game.Advance(5);
    ADD_FAILURE() << "nothing was paid";
  });
  Play(cloud.On("phone", data), [](Game& game) {
    ArriveAt(game, InMarch(kMonday, 13), "80000002");
    ExpectPaid(game);
    // The player returns to the old team and reaches the same chests again.
    TeamMembership::Move(TeamEventPlay::kTeam);
    game.Advance(3);
    FillTreasure(game);
    EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(Team_Treasure));
    EventPeriodsPort::Get().PayBeforeLeaving();
    ExpectPaid(game);
  });
  Play(cloud.On("phone", data), [](Game& game) {
    ArriveAt(game, InMarch(kWednesday));
    TeamTreasureController::Instance->ClearDataKey();
    game.Prefs().Set(kExpected, std::string());
    Owe(game, ReachTeamQuest(game));
    TeamMembership::Move("80000002");
    game.Advance(3);
    ExpectPaid(game);
  });
}

// The phone and the tablet pay the same prizes before they sync. The events in kOfEach are left out: what was begun or
// won on two devices is paid on both.
TEST(EventResets, APrizeThatTwoDevicesPayAtTheSameMomentIsInTheWalletOnce) {
  constexpr AllEvents kOfEach[] = {Car_Race, Lightning_Clash, Lava_Quest, Secret_Hat, PlayTime_Reward, Spinner};
  for (const int day : {kMonday, kWednesday, kFriday}) {
    const SharedCloud cloud;
    const std::map<std::string, DataFolder> devices{{"laptop", Reacher()}, {"phone", Reacher()}, {"tablet", Reacher()}};
    const auto play = [&](const std::string& device, int onDay, const std::function<void(Game&)>& body) {
      Play(cloud.On(device, devices.at(device)), [&](Game& game) {
        ArriveAt(game, InMarch(onDay));
        body(game);
      });
    };
    const auto save = [](Game& game) {
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
    };
    // The keys of the pass are won on one device and synced first. If each device had won its own, they would be added
    // up.
    play("laptop", day, [&](Game& game) {
      ReachPass(game);
      save(game);
    });
    for (const char* const device : {"phone", "tablet", "laptop", "phone"}) play(device, day, save);
    for (const auto& [device, data] : devices) {
      play(device, day, [&](Game& game) {
        game.Cloud().GoOffline();
        for (const ResetCase& row : kCases) {
          if (row.day == day && std::ranges::count(kOfEach, row.event) == 0) row.reach(game);
        }
        // Pays the team quest now, because its record belongs to the player and not to the device.
        GameExtensions::AddInInventory(TeamQuestEvent::Instance->TakePending());
        game.Advance(0.1);
        game.Kill();
      });
    }
    // Contests keep their prizes until the player looks, so they are paid five weeks later. The team quest has been
    // paid already, so less than a week is enough.
    const int later = day == kWednesday ? day + 6 : day + 35;
    Play(cloud.On("tablet", devices.at("tablet")), [&](Game& game) {
      game.SetOnline(false);
      GoHomeAt(game, InMarch(later));
      EventPeriodsPort::Get().PayBeforeLeaving();
      game.Kill();
    });
    play("phone", later, [&](Game& game) {
      EventPeriodsPort::Get().PayBeforeLeaving();
      save(game);
      EXPECT_GT(Wealth().front().amount, 100) << "nothing was paid, day " << day;
      std::ofstream(cloud.File("paid")) << WealthAndWins();
    });
    // The laptop has reached the same prizes. It syncs first, and so learns that they were paid.
    for (const char* const device : {"tablet", "laptop", "phone", "tablet"}) {
      play(device, later, [&](Game& game) {
        save(game);
        EventPeriodsPort::Get().PayBeforeLeaving();
        EXPECT_EQ(WealthAndWins(), ReadWholeFile(cloud.File("paid")).value_or("")) << device << ", day " << day;
      });
    }
  }
}

// Two devices of one player, who uses them in turns.
struct PhoneAndTablet {
  PlayOptions On(const std::string& device) const { return cloud.On(device, folders.at(device)); }

  void Visit(const std::string& device, int day, const std::function<void(Game&)>& body) const {
    Play(On(device), [&](Game& game) {
      ArriveAt(game, InMarch(day));
      // If the sync brings news from the other device, the game restarts, and must go home again.
      game.Advance(3);
      GoHomeAt(game, InMarch(day));
      body(game);
    });
  }

  const SharedCloud cloud;
  const std::map<std::string, DataFolder> folders{{"phone", Reacher()}, {"tablet", Reacher()}};
};

TEST(EventResets, WhatWasReachedOnOneDeviceIsOnTheOtherAndPaidOnce) {
  using Records = std::map<std::string, std::string>;
  for (const int day : {kMonday, kWednesday, kFriday}) {
    const PhoneAndTablet devices;
    const SharedCloud& cloud = devices.cloud;
    const auto play = std::bind_front(&PhoneAndTablet::Visit, &devices);
    const auto save = [](Game& game) {
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
    };
    for (const char* const device : {"phone", "tablet", "phone"}) play(device, day, save);
    play("phone", day, [&](Game& game) {
      for (const ResetCase& row : kCases) {
        // A pass lasts for four weeks, so it is still running next week.
        const bool isOverNextWeek = LiveEvents::Find(row.event)->standing && row.event != Cafe_Pass;
        if (row.day == day && isOverNextWeek) Owe(game, row.reach(game));
      }
      save(game);
      std::ofstream(cloud.File("owed")) << game.Prefs().GetText(kExpected);
      std::ofstream(cloud.File("records")) << Json::Write(SharedEvents::Records(false));
    });
    play("tablet", day, [&](Game&) {
      const auto theirs = Json::Read<Records>(ReadWholeFile(cloud.File("records")).value_or(""));
      ASSERT_TRUE(theirs);
      for (const auto& [event, record] : *theirs) EXPECT_FALSE(SharedEvents::HasChanged(event, record)) << event;
    });
    const int later = day + 7;
    for (const char* const device : {"phone", "tablet"}) {
      Play(devices.On(device), [&](Game& game) {
        game.SetOnline(false);
        // The phone pays two days before the tablet.
        GoHomeAt(game, InMarch(device == std::string("phone") ? later - 2 : later));
        EventPeriodsPort::Get().PayBeforeLeaving();
        game.Advance(0.1);
        EXPECT_EQ(Json::Write(Wealth()), ReadWholeFile(cloud.File("owed")).value_or("")) << device << ", day " << day;
        game.Kill();
      });
    }
    for (const char* const device : {"tablet", "phone", "tablet"}) {
      play(device, later, [&](Game& game) {
        save(game);
        EventPeriodsPort::Get().PayBeforeLeaving();
        EXPECT_EQ(Json::Write(Wealth()), ReadWholeFile(cloud.File("owed")).value_or("")) << device << ", day " << day;
      });
    }
  }
}

// Begins the next round of the day's events, before this device has synced with the other one.
void BeginNextPeriod(Game& game, int day) {
  // The other device has reached this level. Without it, the new race would count those levels after the sync.
  game.Prefs().Set("Level", 80);
  if (day == kMonday) BlastFeverController::instance->ActivateEvent(true);
  if (day == kFriday) SpringSeasonController::instance->ActivateEvent(true);
  if (day == kFriday) StarLeagueController::instance->ActivateKeyLeague();
  if (day == kWednesday) CarRaceController::instance->ActivateCarRace(true);
  if (day == kWednesday) DavazuzevIvezaController::instance->ActivateDavazuzevIveza();
  if (day == kFriday) FrozenQuestEvent::Instance->OnFirstInitialize();
  game.Advance(0.1);
}

TEST(EventResets, PrizesReachedOnAnUnusedDeviceArePaidOnAnother) {
  constexpr AllEvents kOfTheDevice[] = {Secret_Hat, Spinner, PlayTime_Reward};
  // On which day prizes are reached, and after how many days the next round has begun. A pass lasts for four weeks.
  constexpr std::pair<int, int> kDaysAndPauses[] = {{kMonday, 7}, {kWednesday, 7}, {kFriday, 7}, {kFriday, 28}};
  for (const auto& [day, pause] : kDaysAndPauses) {
    const auto isInTurn = [&](const ResetCase& row) {
      return row.day == day && (row.event == Cafe_Pass) == (pause == 28) &&
             std::ranges::count(kOfTheDevice, row.event) == 0;
    };
    const PhoneAndTablet devices;
    const SharedCloud& cloud = devices.cloud;
    const auto play = std::bind_front(&PhoneAndTablet::Visit, &devices);
    const auto save = [](Game& game) {
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      UserManager::UpdatedUserIfRequire();
      game.Advance(1);
    };
    for (const char* const device : {"phone", "tablet", "phone"}) play(device, day, save);
    play("phone", day, [&](Game& game) {
      for (const ResetCase& row : kCases) {
        if (isInTurn(row)) Owe(game, row.reach(game));
      }
      save(game);
      game.Advance(3);
      std::ofstream(cloud.File("owed")) << game.Prefs().GetText(kExpected);
    });
    const int later = day + pause;
    Play(devices.On("tablet"), [&](Game& game) {
      game.SetOnline(false);
      GoHomeAt(game, InMarch(later));
      BeginNextPeriod(game, day);
      game.Kill();
    });
    for (const char* const device : {"tablet", "phone", "tablet"}) {
      play(device, later, [&](Game& game) {
        save(game);
        EventPeriodsPort::Get().PayBeforeLeaving();
        EXPECT_EQ(Json::Write(Wealth()), ReadWholeFile(cloud.File("owed")).value_or(""))
            << device << ", day " << day << " + " << pause;
        save(game);
      });
    }
  }
}

// A team quest that is paid late must be noted for its own week. Otherwise a device that paid the quest in time would
// take this for a different payment, and the player would be paid twice.
TEST(EventResets, ATeamQuestIsPaidForItsOwnWeekHoweverLate) {
  const SharedCloud cloud;
  Play(cloud.On("phone", Reacher()), [](Game& game) {
    ArriveAt(game, InMarch(kWednesday));
    ReachTeamQuest(game);
    const std::string id = TeamQuestEvent::Instance->GetActiveTaskID();
    TeamQuestEvent::Instance->eventStartDateTime = InMarch(kWednesday + 7);
    EXPECT_FALSE(TeamQuestEvent::Instance->TakePending().empty());
    EXPECT_TRUE(Payouts::IsPaid(id, {InMarch(kWednesday), InMarch(kWednesday, 13)}));
  });
}

// The event runs from Sunday to Wednesday, like Granny's mission. One case sets the clock back, from the 8th to the
// 3rd, which must not begin a new round.
TEST(EventResets, EventDefinedByARowAlonePaysBeforeItsNextRound) {
  static constexpr char kApples[] = "PicnicApples";
  Play({.data = Player().Level(30).Coins(0)}, [&](Game& game) {
    const auto takeBasket = [] {
      if (SPrefs::GetInt(kApples) < 40 || Rounds::IsPaid(Mystery_Box, "Basket")) return Rewards();
      Rounds::NoteClaimed(Mystery_Box, "Basket", {{RewardableItemEnum::Coin, 70}});
      return Rewards{{RewardableItemEnum::Coin, 70}};
    };
    const LiveEvents::Row kPicnic({.id = Mystery_Box,
                                   .claimReached = takeBasket,
                                   .schedule = DBKeys::GrannyMissionEvent,
                                   .calendar = {.start = "PicnicBegan"},
                                   .counts = {{kApples}}});
    GameSteps::GoHome(game);
    const struct {
      int day, apples, coins;
    } cases[] = {{1, 0, 0}, {3, 44, 0}, {5, 44, 0}, {7, 0, 70}, {8, 44, 70}, {3, 44, 70}, {8, 44, 70}, {15, 0, 140}};
    for (const auto& [day, apples, coins] : cases) {
      game.SetUtc(InMarch(day));
      Rounds::BeginIfOver(Mystery_Box);
      EXPECT_EQ(SPrefs::GetInt(kApples), apples) << day;
      EXPECT_EQ(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins) << day;
      SPrefs::SetInt(kApples, 44);
    }
  });
}

TEST(EventResets, WhoIsRemovedFromHisTeamGetsThePrizeThatItHasWon) {
  const SharedCloud cloud;
  const DataFolder data = Reacher();
  Play(cloud.On("phone", data), [](Game& game) {
    ArriveAt(game, InMarch(kFriday));
    Owe(game, WinTournament(game));
    game.Advance(0.1);
  });
  for (int start = 0; start < 2; ++start) {
    Play(cloud.On("phone", data), [](Game& game) {
      ArriveAt(game, InMarch(kFriday + 2));
      // The player's record looks like this after a leader has removed them from the team.
      CurrentUser::User()->TeamID.clear();
      Preferences::Delete(PlayerTexts::kTeamIdKey);
      EXPECT_FALSE(RewardClaimManger::IsClaimAvailable(Team_Tournament));
      ExpectPaid(game);
    });
  }
}

TEST(EventResets, BoughtSpinsArePaidBeforeAnotherPlayerTakesTheDevice) {
  Play({.data = Reacher().With(SpinWheelDataHandler::kOwedKey, std::string("2344"))}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(1);
    EventPeriodsPort::Get().PayBeforeLeaving();
    EXPECT_FALSE(SpinWheelDataHandler::FirstOwed());
    EXPECT_FALSE(Payouts::GetUntold().items.empty());
  });
}

TEST(EventResets, PrizePaidAtAPlayerSwitchIsShownOnTheNextDevice) {
  const PhoneAndTablet devices;
  int hour = 12;
  const auto open = [&](const std::string& device, const std::function<void(Game&)>& body) {
    ++hour;
    Play(devices.On(device), [&](Game& game) {
      GoHomeAt(game, InMarch(kFriday, hour));
      body(game);
    });
  };
  const auto isTold = [](Game& game) {
    for (int step = 0; step < 60; ++step, game.Advance(0.2)) {
      if (game.IsPopupOpen("RibbonRewardChestScreen")) return true;
    }
    return false;
  };
  const auto changePlayer = [](Game& game, int person) {
    game.Open("SettingsPopup");
    game.Tap("signIn/googleOut");
    game.Tap("MiniLoginPopup/signOut");
    game.Until("he is signed out", [] { return !MyLoginManager::IsLoggedIn(); });
    game.Advance(4);
    SignIn::Begin(game, person);
  };
  const auto hasSignedIn = [](const std::string& id) {
    return [id] { return MyLoginManager::IsLoggedIn() && (SPrefs::GetString("Login_UserID") == "57") == (id == "57"); };
  };
  for (const char* const device : {"phone", "tablet", "phone"}) {
    open(device, [](Game& game) {
      game.Cloud().SeedText(R"({"UniqueIDPlatformRoot/57": { "Goolge": ["hazel@example.com"] },
                                "UniqueIDRoot/UniqueIDDoc": { "UniqueIDDocName": 58 } })");
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
    });
  }
  open("tablet", [&](Game& game) {
    ReachHunt(game);
    changePlayer(game, 1);
    game.Tap("ShareManorQuestion/apart");
    game.Until("the other one is signed in", hasSignedIn("58"), 90);
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    // The second player is new, so the first reward screen shows their gift for signing in.
    isTold(game);
    game.Advance(3);
    EXPECT_FALSE(game.Shows(Terms::Get(LiveEvents::NameOf(Daily_Hunt)))) << "it is not his";
  });
  open("phone", [&](Game& game) {
    EXPECT_TRUE(isTold(game));
    EXPECT_TRUE(game.Shows("Kept for you!"));
    game.UntilShows(Terms::Get(LiveEvents::NameOf(Daily_Hunt)));
    game.Advance(3);
    game.Kill();
  });
  open("phone", [&](Game& game) { EXPECT_FALSE(isTold(game)); });
  open("tablet", [&](Game& game) {
    changePlayer(game, 0);
    game.Until("he is back", hasSignedIn("57"), 90);
    SignIn::AwaitRestart(game);
    GameSteps::GoHome(game);
    EXPECT_FALSE(isTold(game));
  });
}

TEST(EventResets, PaymentsShownOnAnotherOpenDeviceAreNotRepeated) {
  Play({.data = Player().Level(12), .open = "MiniLoginPopup"}, [](Game& game) {
    game.Step();
    Payouts::AddReceipt({{RewardableItemEnum::Coin, 5}}, "Gift");
    const std::string theirs = Strings::Replace(Payouts::NotesForCloud({}).notes, Installation::Name(), "tablet-1");
    Payouts::MarkAllTold();
    SPrefs::SetString(Payouts::Key, Payouts::MergeNotes("", theirs, ""));
    EXPECT_TRUE(Payouts::GetUntold().items.empty());
    game.SetUtc(Clock::Utc().AddSeconds(90));
    EXPECT_EQ(Payouts::GetUntold().items.size(), 1u) << "it was closed before";
  });
}

TEST(EventResets, PrizeMessageLeavesOutWhatIsAlreadySpent) {
  Play({.data = Player().Level(12).Stars(0).Coins(20)}, [](Game& game) {
    Payouts::AddReceipt({{RewardableItemEnum::Star, 7}, {RewardableItemEnum::Coin, 30}}, "GoalsMet");
    GameSteps::GoHome(game);
    game.UntilShows("Kept for you!");
    game.UntilShows("20");
    EXPECT_FALSE(game.Shows("7") || game.Shows("30"));
  });
}

TEST(EventResets, RewardsHiddenByAKillAreShownOnceOnTheMainScreen) {
  using enum RewardableItemEnum;
  const DataFolder data = Player().Level(12).Coins(0);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    SidePanelPopUp::MoveItemInScreen({{Coin, 11}}, {}, "Gift");
    SidePanelPopUp::MoveItemsInCart({{Mallet, 2}, {Unlimited_Life, 60}}, {});
    SidePanelPopUp::MoveItemInChest({{TNT, 3}}, {}, "Spinner");
    game.Advance(0.3);
    game.Kill();
  });
  Play({.data = data, .after = 3 * 3600}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilShows("Kept for you!");
    game.UntilShows("11");
    EXPECT_EQ(DataStoreManager::GetAmount(Coin), 11);
    EXPECT_GE(DataStoreManager::GetAmount(Unlimited_Life), 59) << "his hour begins now";
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    EXPECT_FALSE(game.Shows("Kept for you!"));
  });
}

TEST(EventResets, AWrongClockResetsNothingBackwards) {
  // The progress that is stored on Wednesday.
  constexpr std::pair<const char*, int> kHeld[] = {{DBKeys::HarvestActiveCellID, 3},
                                                   {DBKeys::HarvestCurrentProgress, 20},
                                                   {DBKeys::SeasonPassCollectedKeysCount, 5},
                                                   {DBKeys::DailyRewardCurrentStreak, 4}};
  const DataFolder data = Reacher();
  const auto start = [&](DateTime utc, const std::function<void(Game&)>& look) {
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(utc);
      GameSteps::GoHome(game);
      game.Advance(2);
      DailyTaskDraw::CheckForTodaysTasks();
      look(game);
      game.Advance(0.1);
    });
  };
  start(InMarch(kWednesday), [&](Game& game) {
    for (const auto& [key, value] : kHeld) game.Prefs().Set(key, value);
    game.Prefs().Set("LoadPrefab0 then", game.Prefs().GetText("LoadPrefab0"));
    game.Prefs().Set(DBKeys::CoinDishHarvestPurchaseDate, game.Prefs().GetText(DBKeys::HarvestEndDate));
  });
  // A start in 2020 must not change the progress. A later start in 2031 does begin new rounds, which then last as long
  // as usual.
  start({2020, 1, 1, 12, 0, 0, DateTime::Kind::Utc}, [](Game&) {});
  start(InMarch(kWednesday, 20), [&](Game& game) {
    for (const auto& [key, value] : kHeld) EXPECT_EQ(game.Prefs().GetInt(key), value) << key;
    EXPECT_EQ(game.Prefs().GetText("LoadPrefab0"), game.Prefs().GetText("LoadPrefab0 then"));
  });
  start({2031, 1, 1, 12, 0, 0, DateTime::Kind::Utc}, [](Game&) {});
  start(InMarch(kWednesday + 1), [](Game& game) {
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestActiveCellID), 1);
    game.Prefs().Set(DBKeys::HarvestActiveCellID, 4);
  });
  start(InMarch(kWednesday + 2), [](Game& game) {
    EXPECT_EQ(game.Prefs().GetText(DailyTaskDraw::kDateKey), "2027-03-05");
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestActiveCellID), 4);
  });
  start(InMarch(kWednesday + 15), [](Game& game) {
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::HarvestActiveCellID), 1);
    EXPECT_FALSE(HarvestTrack::IsBought(BoosterHarvestType::CoinHarvest));
  });
}

// A player with an account has reached prizes on the phone, but not claimed them. On two other devices, the same prizes
// are reached and claimed without an account. Then each of these devices signs in to the account, which gets the prizes
// from the first device only. Afterwards, the phone can't claim them again.
TEST(GuestsPrizes, GoToTheAccountOnceIfNotClaimedThere) {
  static constexpr AchievementType kTrophy = AchievementType::USE_HAMMER_BOOSTERS;
  const SharedCloud cloud;
  const auto reach = [](Game& game) {
    Rewards sum = ReachPass(game);
    EventReset::Add(sum, ReachGrannysStep(game));
    EventReset::Add(sum, WinContest<SpringSeasonController>(game));
    AchievementStaticClass::SetAmount(kTrophy, 9999, true);
    AchievementPopupController::instance->UpdateScoreData();
    const AchievemtCellData& trophy = AchievementPopupController::instance->GetAchievemtCellData(kTrophy);
    EventReset::Add(sum, {trophy.achievementTargetDatas[0].rewardData});
    return sum;
  };
  const auto claim = [] {
    EventPeriodsPort::Get().PayBeforeLeaving();
    EventReset::PayAndRestart(Cafe_Pass, [] {});
    AchievementPopupController& list = *AchievementPopupController::instance;
    const ItemAmountPair trophy = list.GetAchievemtCellData(kTrophy).achievementTargetDatas[0].rewardData;
    if (list.StoreClaim(kTrophy)) GameExtensions::AddInInventory({trophy});
  };
  const PlayOptions phone = cloud.On("phone", Player().Level(64).Coins(50000));
  Play(phone, [&](Game& game) {
    GoHomeAt(game, InMarch(kFriday));
    SignIn::As(game);
    game.Advance(2);
    Owe(game, reach(game));
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(3);
    std::ofstream(cloud.File("owed")) << game.Prefs().GetText(kExpected);
  });
  const DateTime later = InMarch(kFriday + 4);
  const auto expectOnce = [&](const std::string& device) {
    EXPECT_EQ(Json::Write(Wealth()), ReadWholeFile(cloud.File("owed")).value_or("")) << device;
  };
  for (const char* const device : {"first guest", "second guest"}) {
    const PlayOptions guest = cloud.On(device, Player().Level(64).Coins(100));
    Play(guest, [&](Game& game) {
      GoHomeAt(game, InMarch(kFriday));
      reach(game);
      game.Advance(1);
    });
    Play(guest, [&](Game& game) {
      GoHomeAt(game, later);
      const std::string before = Json::Write(Wealth());
      claim();
      EXPECT_NE(Json::Write(Wealth()), before);
      SignIn::As(game);
      game.Advance(5);
      expectOnce(device);
    });
  }
  Play(phone, [&](Game& game) {
    GoHomeAt(game, later);
    game.Advance(5);
    claim();
    expectOnce("phone");
  });
}

}  // namespace
