#include <gtest/gtest.h>

#include <fstream>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/liveops/boosterevents/BoosterRush.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/bridge/DailyHunt.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/granny/GranyMissionData.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/AutoPlay.h"

namespace {

constexpr char kHuntField[] = "GameOtherStringDataPrefixLiveEvent_Daily_Hunt";
constexpr char kStreakField[] = "GameOtherStringDataPrefixLiveEvent_Booster_Rush";
constexpr char kTasksField[] = "GameOtherStringDataPrefixLiveEvent_Daily_Quest";
constexpr int kToday = 3;
constexpr int kFull = 999;

struct Hunt {
  bool operator==(const Hunt&) const = default;

  int day = kToday;
  int progress = 0;
  bool isPaid = false;
};

std::ostream& operator<<(std::ostream& out, const Hunt& hunt) {
  return out << hunt.progress << (hunt.isPaid ? ", paid," : "") << " on day " << hunt.day;
}

void Store(Game& game, const Hunt& hunt) {
  game.Prefs().Set("DailyHuntDateKey", InMarch(hunt.day).ToText("yyyy-MM-dd"));
  game.Prefs().Set(DBKeys::DailyHuntCurrentProgress, hunt.progress);
  game.Prefs().Set(DBKeys::DailyHuntGiftCollectedInfosKey, int(hunt.isPaid));
}

Hunt StoredHunt(Game& game) {
  const std::string date = game.Prefs().GetText("DailyHuntDateKey");
  return {DateTime::Parse(date).value_or(DateTime()).Day(), game.Prefs().GetInt(DBKeys::DailyHuntCurrentProgress),
          game.Prefs().GetInt(DBKeys::DailyHuntGiftCollectedInfosKey) == 1};
}

Fields Copied(const char* field) { return {{field, DataToWriteOnServer::GetGameOtherStringData().at(field)}}; }

TEST(SharedEvents, IncludeEveryEventWithPlayerData) {
  // What these events owe is known to one device only, and paid there.
  constexpr AllEvents kOfOneDevice[] = {AllEvents::Secret_Hat, AllEvents::Spinner, AllEvents::PlayTime_Reward};
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.keys.empty() || std::ranges::count(kOfOneDevice, event.id) > 0) continue;
    EXPECT_TRUE(event.standing) << EnumName(event.id) << " starts anew on each device";
  }
}

TEST(SharedEvents, MergeTakesTheChangedSideOrAddsUpBoth) {
  const struct {
    const char* what;
    // The hunt at the last sync. Empty if the devices have never synced.
    std::optional<Hunt> known;
    Hunt own;
    Hunt theirs;
    Hunt joined;
    bool isPaidHere = false;
  } cases[] = {
      {"gathered there", Hunt{3, 2}, {3, 2}, {3, 4}, {3, 4}},
      {"gathered here", Hunt{3, 2}, {3, 4}, {3, 2}, {3, 4}},
      {"gathered on both", Hunt{3, 2}, {3, 3}, {3, 4}, {3, 5}},
      {"as much on both", Hunt{3, 2}, {3, 4}, {3, 4}, {3, 6}},
      {"gathered on both, which have last met the day before", Hunt{2, 2}, {3, 6}, {3, 4}, {3, 10}},
      {"a guest with less", {}, {3, 3}, {3, 4}, {3, 4}},
      {"a guest with more", {}, {3, 5}, {3, 4}, {3, 5}},
      {"paid there", Hunt{3, 2}, {3, kFull}, {3, 20, true}, {3, 20, true}},
      {"paid here", Hunt{3, 2}, {3, 20, true}, {3, kFull}, {3, 20, true}},
      {"played there yesterday", Hunt{2, 2}, {3, 1}, {2, 4}, {3, 1}},
      {"played here yesterday, and full", Hunt{2, 2}, {2, kFull}, {3, 1}, {3, 1}, true},
      {"left full there, in a drawer", Hunt{1, 2}, {3, 1}, {2, kFull}, {3, 1}, true},
      {"left full there, where it has been paid since", Hunt{2, kFull}, {2, kFull}, {3, 1}, {3, 1}},
      {"a clock that was ahead there", Hunt{3, 2}, {3, 2}, {9, 1}, {3, 2}},
      {"a clock that was ahead here", Hunt{3, 2}, {9, 1}, {3, 3}, {3, 3}},
  };
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    for (const auto& each : cases) {
      LastSync::Forget();
      Preferences::Delete("GivenOnce");
      if (each.known) {
        Store(game, *each.known);
        LastSync::NoteShares(Copied(kHuntField));
      }
      Store(game, each.theirs);
      const Fields theirs = Copied(kHuntField);
      Store(game, each.own);
      const int coins = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
      Payouts::MarkAllTold();
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
      EXPECT_EQ(StoredHunt(game), each.joined) << each.what;
      EXPECT_EQ(!Payouts::GetUntold().items.empty(), each.isPaidHere) << each.what;
      EXPECT_GE(DataStoreManager::GetAmount(ScoreTypeEnum::Coin), coins) << each.what;
    }
  });
}

// Two devices can have the hunts of different weeks, because only a device that is opened on a Monday changes to the
// next week's hunts.
TEST(SharedEvents, ProgressOnAnotherWeeksHuntIsConvertedByItsShare) {
  struct OfWeek {
    int week;
    float share;
  };
  const struct {
    const char* what;
    OfWeek own;
    OfWeek theirs;
    float joined;
  } cases[] = {
      {"full there", {1, 0.5f}, {2, 1}, 1.5f},
      {"full there, and more pieces here", {2, 0.5f}, {1, 1}, 1.5f},
      {"full here", {1, 1}, {2, 0.8f}, 1.8f},
      {"some on each", {2, 0.4f}, {1, 0.5f}, 0.9f},
  };
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    Store(game, {kToday - 1});
    const Fields yesterday = Copied(kHuntField);
    const auto hunt = [&](const OfWeek& hunted) {
      Store(game, {});
      game.Prefs().Set(DBKeys::DailyHuntOddEventKey, hunted.week);
      game.Prefs().Set(DBKeys::DailyHuntCurrentProgress, int(hunted.share * float(DailyHunt::TodaysTarget())));
      return Copied(kHuntField);
    };
    for (const auto& each : cases) {
      LastSync::NoteShares(yesterday);
      const Fields theirs = hunt(each.theirs);
      hunt(each.own);
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
      EXPECT_NEAR(DailyHunt::Progress(), each.joined * float(DailyHunt::TodaysTarget()), 1) << each.what;
      EXPECT_EQ(DailyHunt::CanCollectReward(), each.joined >= 1) << each.what;
    }
  });
}

TEST(SharedEvents, AStreakThatWasLostOnOneDeviceIsLostAndNothingForeignComesIn) {
  Play({.data = Player().Level(64)}, [&](Game& game) {
    GameSteps::GoHome(game);
    const auto setStreak = [&](int wins) { game.Prefs().Set(BoosterRush::BoosterRushWinStreak, wins); };
    setStreak(0);
    const Fields lost = Copied(kStreakField);
    setStreak(5);
    LastSync::NoteShares(Copied(kStreakField));
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({lost});
    EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 0);

    const std::string foreign = R"({"numbers":{"BoosterRushWinStreak":7,"CoinsStorage":9999}})";
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{kStreakField, foreign}}});
    EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 7);
    EXPECT_LT(game.Prefs().GetInt("CoinsStorage"), 9999);
    for (const char* const broken : {"", "{broken", "[]", "7"}) {
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{kStreakField, broken}}});
      EXPECT_EQ(game.Prefs().GetInt(BoosterRush::BoosterRushWinStreak), 7) << broken;
    }
  });
}

TEST(SharedEvents, WhoHasBegunGrannysNextRoundIsFurtherThanAtTheLastStep) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Grannys_Mission";
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    const auto at = [&](int step, int progress, const std::string& round) {
      game.Prefs().Set(DBKeys::GranyMissionCurrentLevel, step);
      game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, progress);
      game.Prefs().Set(GranyMissionData::kRoundKey, round);
      return Copied(kField);
    };
    const std::string next = InMarch(kToday, 9).ToText();
    const Fields known = at(22, 5, "");
    const Fields before = at(23, 2, "");
    const Fields begun = at(1, 4, next);
    for (const bool hasBegunHere : {true, false}) {
      LastSync::NoteShares(known);
      hasBegunHere ? at(1, 4, next) : at(23, 2, "");
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({hasBegunHere ? before : begun});
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentLevel), 1) << hasBegunHere;
      EXPECT_EQ(game.Prefs().GetText(GranyMissionData::kRoundKey), next) << hasBegunHere;
    }
  });
}

TEST(SharedEvents, GrannysRoundBegunByAFastClockContinues) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Grannys_Mission";
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    const auto stepIs = [&](int step) { return game.Prefs().GetInt(DBKeys::GranyMissionCurrentLevel) == step; };
    game.Prefs().Set(DBKeys::GranyMissionCurrentLevel, 22);
    LastSync::NoteShares(Copied(kField));
    game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, 2);
    const Fields theirs = Copied(kField);
    game.Prefs().Set(DBKeys::GranyMissionCurrentLevel, 3);
    game.Prefs().Set(GranyMissionData::kRoundKey, InMarch(kToday + 9).ToText());
    ServerTimeCheckController::OnServerTime.Raise();
    const Fields own = Copied(kField);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
    EXPECT_TRUE(stepIs(3)) << "he would do the steps again, and be paid again";
    game.Prefs().Set(DBKeys::GranyMissionCurrentLevel, 22);
    Preferences::Delete(GranyMissionData::kRoundKey);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({own});
    EXPECT_TRUE(stepIs(3)) << "on his other device";
  });
}

TEST(SharedEvents, ARaceThatWasWonIsOverOnTheDeviceThatStillDrivesIt) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Car_Race";
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    CarRaceController::instance->ActivateCarRace(true);
    const Fields known = Copied(kField);
    game.Prefs().Set(DBKeys::Level, 70);
    CarRaceController::instance->UpdateCarRaceUsers();
    const std::string driven = game.Prefs().GetText(DBKeys::CarRaceDataKey);
    const Fields driving = Copied(kField);
    const auto win = [&] {
      Preferences::Delete(DBKeys::CarRaceDataKey);
      game.Prefs().Set(CarRaceController::LastWinClaimDateKey, InMarch(kToday, 11).ToText("MM/dd/yyyy HH:mm:ss"));
    };
    win();
    const Fields won = Copied(kField);
    for (const bool isWonHere : {true, false}) {
      LastSync::NoteShares(known);
      Preferences::Delete(CarRaceController::LastWinClaimDateKey);
      game.Prefs().Set(DBKeys::CarRaceDataKey, driven);
      if (isWonHere) win();
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({isWonHere ? driving : won});
      EXPECT_FALSE(game.Prefs().Has(DBKeys::CarRaceDataKey)) << isWonHere;
      EXPECT_TRUE(game.Prefs().Has(CarRaceController::LastWinClaimDateKey)) << isWonHere;
    }
    const std::string atLastSync = SharedEvents::Records(false)["Car_Race"];
    CarRaceController::instance->ActivateCarRace(true);
    EXPECT_TRUE(SharedEvents::HasChanged("Car_Race", atLastSync)) << "the next race, in which no level is won yet";
  });
}

// After the bots have finished, the player joins a new race on one device. The other device still has the old race, and
// the player may have won a level there without a network.
TEST(SharedEvents, ANewRaceReplacesTheOneBeforeOnTheOtherDevice) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Car_Race";
  for (const int levelsWonThere : {0, 1}) {
    SCOPED_TRACE(levelsWonThere);
    Play({.data = Player().Level(50)}, [&](Game& game) {
      game.SetUtc(InMarch(kToday));
      GameSteps::GoHome(game);
      game.Advance(1);
      CarRaceController& race = *CarRaceController::instance;
      race.ActivateCarRace(true);
      const EventEntries before = EventEntries::Of(*LiveEvents::Find(AllEvents::Car_Race));
      LastSync::NoteShares(Copied(kField));
      game.SetUtc(InMarch(kToday).AddHours(9));
      race.UpdateCarRaceUsers();
      race.CheckForClearData();
      race.ActivateCarRace(true);
      const int64_t start = race.carRaceUsersClass->StartDate;
      const Fields saved = Copied(kField);

      before.StoreAs(*LiveEvents::Find(AllEvents::Car_Race));
      game.Prefs().Set(DBKeys::Level, 50 + levelsWonThere);
      race.UpdateCarRaceUsers();
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({saved});
      EXPECT_TRUE(race.LoadData());
      EXPECT_EQ(race.carRaceUsersClass->StartDate, start);
    });
  }
}

// The player has ended a race without an account, and then signs in to an account in whose race more levels are won.
TEST(SharedEvents, ANewRaceDoesNotReplaceTheAccountsOneAtTheFirstSync) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Car_Race";
  Play({.data = Player().Level(50)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    CarRaceController& race = *CarRaceController::instance;
    race.ActivateCarRace(true);
    const int64_t start = race.carRaceUsersClass->StartDate;
    game.Prefs().Set(DBKeys::Level, 52);
    race.UpdateCarRaceUsers();
    const Fields account = Copied(kField);
    game.SetUtc(InMarch(kToday).AddHours(9));
    race.UpdateCarRaceUsers();
    race.CheckForClearData();
    race.ActivateCarRace(true);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({account});
    EXPECT_TRUE(race.LoadData());
    EXPECT_EQ(race.carRaceUsersClass->StartDate, start);
  });
}

TEST(SharedEvents, SyncedLevelsDoNotChangeTheRacesProgress) {
  Play({.data = Player().Level(50)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    CarRaceController& race = *CarRaceController::instance;
    race.ActivateCarRace(true);
    game.Prefs().Set(DBKeys::Level, 52);
    race.UpdateCarRaceUsers();
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({{{DBKeys::Level, 67}}});
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), 67);
    race.UpdateCarRaceUsers();
    EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), 2);
  });
}

TEST(SharedEvents, EarlierLevelsDoNotCountForARaceFromAnotherDevice) {
  Play({.data = Player().Level(50)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    CarRaceController& race = *CarRaceController::instance;
    race.ActivateCarRace(true);
    game.Prefs().Set(DBKeys::Level, 52);
    race.UpdateCarRaceUsers();
    const Fields begunThere = Copied("GameOtherStringDataPrefixLiveEvent_Car_Race");
    Preferences::Delete(DBKeys::CarRaceDataKey);
    game.Prefs().Set(DBKeys::Level, 67);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({begunThere, {{DBKeys::Level, 52}}});
    race.UpdateCarRaceUsers();
    EXPECT_EQ(race.carRaceUsersClass->Player()->Gain(), 2);
  });
}

TEST(SharedEvents, MergeKeepsTheDuelWithMoreWinsOrElseTheEarlierOne) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Lightning_Clash";
  struct Duel {
    int minute;
    int wins;
    bool isOver = false;
  };
  const struct {
    const char* what;
    Duel kept;
    Duel left;
  } cases[] = {
      {"two wins, and a later one without any", {0, 2}, {1, 0}},
      {"two wins in the later one", {1, 2}, {0, 1}},
      {"nobody has played yet", {0, 0}, {1, 0}},
      {"the next one, after one that was won", {20, 0}, {0, 3, true}},
  };
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    const DateTime noon = InMarch(kToday, 12);
    DavazuzevIvezaController& duels = *DavazuzevIvezaController::instance;
    const auto fight = [&](const Duel& duel) {
      game.SetUtc(noon.AddMinutes(duel.minute));
      duels.ActivateDavazuzevIveza();
      game.Prefs().Set(DBKeys::DavazuzevIvezaScore, duel.wins);
      if (duel.isOver) duels.EndDuel();
      game.SetUtc(noon.AddMinutes(25));
      return Copied(kField);
    };
    for (const auto& each : cases) {
      for (const bool isKeptHere : {true, false}) {
        LastSync::Forget();
        fight(each.kept);
        ASSERT_TRUE(duels.HasDataKey());
        const int64_t start = duels.davazuzevIvezaUsersClass->StartDate;
        Fields theirs = Copied(kField);
        if (isKeptHere) {
          const std::string record = game.Prefs().GetText(DBKeys::DavazuzevIvezaDataKey);
          theirs = fight(each.left);
          game.Prefs().Set(DBKeys::DavazuzevIvezaDataKey, record);
          game.Prefs().Set(DBKeys::DavazuzevIvezaScore, each.kept.wins);
        } else {
          fight(each.left);
        }
        FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
        ASSERT_TRUE(duels.HasDataKey()) << each.what;
        EXPECT_EQ(duels.davazuzevIvezaUsersClass->StartDate, start) << each.what << ", here " << isKeptHere;
        EXPECT_EQ(game.Prefs().GetInt(DBKeys::DavazuzevIvezaScore), each.kept.wins) << each.what;
      }
    }
  });
}

TEST(SharedEvents, ALavaRunGoesOnOnTheOtherDeviceAndIsOverThereOnceItIsWon) {
  constexpr char kField[] = "GameOtherStringDataPrefixLiveEvent_Lava_Quest";
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    auto& run = FrozenQuestEvent::frozenQuestPlayerPrefs;
    const auto reach = [&](int streak) {
      run->frozenQuestEventMatchStartTime = GameUtilities::Now().Ticks();
      run->currentLevelStreak = streak;
      SPrefs::SetString(DBKeys::FrozenQuestEvent, Json::Write(*run));
      return Copied(kField);
    };
    run = {.frozenQuestStartTime = GameUtilities::Now().Ticks()};
    const Fields begun = reach(3);
    Preferences::Delete(DBKeys::FrozenQuestEvent);
    run.reset();
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({begun});
    EXPECT_EQ(FrozenQuestEvent::Record().currentLevelStreak, 3);
    EXPECT_EQ(FrozenQuestEvent::Instance->frozenQuestEventState, FrozenQuestEventState::EVENT_ONGOING);

    FrozenQuestEvent::Instance->OnFirstInitialize();
    const Fields known = reach(1);
    const Fields left = reach(5);
    run->eventResult = run->isEventFinished = true;
    FrozenQuestEvent::Instance->OnFirstInitialize();
    reach(2);
    LastSync::NoteShares(known);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({left});
    EXPECT_EQ(FrozenQuestEvent::Record().currentLevelStreak, 2);

    // This device has a run with three wins. On the other device, the player has lost that run, and has won three
    // levels in the next one.
    run = {.frozenQuestStartTime = GameUtilities::Now().AddSeconds(1).Ticks()};
    const Fields next = reach(3);
    const int64_t start = run->frozenQuestStartTime;
    run = {.frozenQuestStartTime = GameUtilities::Now().Ticks()};
    LastSync::NoteShares(reach(3));
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({next});
    EXPECT_EQ(FrozenQuestEvent::Record().frozenQuestStartTime, start);

    // The player has joined yesterday's cycle on one device. The other device doesn't know that. It has begun a new
    // cycle, has closed yesterday's cycle after 24 hours, or has ended an earlier run after 24 hours. The joined run
    // goes on.
    const DateTime now = GameUtilities::Now();
    const int64_t yesterday = now.AddHours(-26).Ticks();
    const int64_t before = now.AddHours(-27).Ticks();
    run = {.frozenQuestStartTime = yesterday};
    const Fields underWay = reach(5);
    const std::string recordOfRun = SPrefs::GetString(DBKeys::FrozenQuestEvent);
    const std::pair<const char*, FrozenQuestPlayerPrefs> others[] = {
        {"new cycle", {.frozenQuestStartTime = now.Ticks()}},
        {"closed cycle", {.frozenQuestStartTime = yesterday, .isEventFinished = true, .eventFinishTime = now.Ticks()}},
        {"earlier run",
         {.frozenQuestStartTime = before,
          .frozenQuestEventMatchStartTime = before,
          .currentLevelStreak = 6,
          .eventResultDeclareTime = now.Ticks()}}};
    for (const auto& [what, cycle] : others) {
      SPrefs::SetString(DBKeys::FrozenQuestEvent, Json::Write(cycle));
      const Fields other = Copied(kField);
      for (const bool isRunHere : {true, false}) {
        LastSync::NoteShares(known);
        SPrefs::SetString(DBKeys::FrozenQuestEvent, isRunHere ? recordOfRun : Json::Write(cycle));
        FirebaseDatabaseOperations::WriteOnlineDataToLocal({isRunHere ? other : underWay});
        EXPECT_EQ(SPrefs::GetString(DBKeys::FrozenQuestEvent), recordOfRun) << what << ", run here " << isRunHere;
      }
    }
  });
}

TEST(SharedEvents, ADailyTaskThatWasSwappedStaysSwappedAlsoWhenTheOtherDeviceHasGotOn) {
  Play({.data = Player().Level(64)}, [&](Game& game) {
    game.SetUtc(InMarch(kToday));
    GameSteps::GoHome(game);
    game.Advance(1);
    const auto drawn = [] { return DailyTaskDraw::TodaysTasks().at(0)->name; };
    const std::string first = drawn();
    const Fields known = Copied(kTasksField);
    for (int kind = 0; kind <= 16; ++kind) IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType(kind), 1);
    const Fields played = Copied(kTasksField);
    ASSERT_NE(played, known);
    for (const DailyTaskTemplate* const task : DailyTaskDraw::TodaysTasks()) task->TaskData.DeleteKeys();

    LastSync::NoteShares(known);
    DailyTaskDraw::Replace(0);
    const std::string second = drawn();
    ASSERT_NE(second, first);
    EXPECT_TRUE(EventsMerge::HasUnsaved()) << "the other device would not hear of it";
    const Fields swapped = Copied(kTasksField);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({played});
    EXPECT_EQ(drawn(), second);

    // From here on, this is the other device: it has made progress on the old task, and now learns of the swap.
    LastSync::NoteShares(swapped);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({played});
    ASSERT_EQ(drawn(), first);
    DailyTaskDraw::Activate();
    LastSync::NoteShares(known);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({swapped});
    EXPECT_EQ(drawn(), second);
    for (int kind = 0; kind <= 16; ++kind) IncreaseDailyTaskProgress::DailyTaskProgress(DailyTaskType(kind), 1);
    const auto& task = DailyTaskDraw::TodaysTasks().at(0)->TaskData;
    EXPECT_GT(IncreaseDailyTaskProgress::GetcalculatedTaskProgress(task).shown, 0) << "the next level counts for it";
  });
}

TEST(SharedEvents, InterruptedSaveIsNotMistakenForAnotherDevices) {
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", SignedIn(Player().Level(64).With("NotificationAllowedLevel", 99)));
  for (int cut = 0; cut < 8; ++cut) {
    Play(phone, [&](Game& game) {
      GameSteps::GoHome(game);
      game.Advance(4);
      if (cut % 2 == 1) FirebaseDataSync::SyncDatabase({}, true);
      game.Advance(2);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentProgress), cut);
      EXPECT_EQ(EventsMerge::CountTaken(), 0) << cut;
      game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, cut + 1);
      game.Cloud().SetDelay(0.05);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(0.02 + cut * 0.03);
      game.Kill();
    });
  }
}

TEST(SharedEvents, ALostLevelAndAJoinedLeagueAreOnTheOtherDeviceThoughNothingWasSpent) {
  const SharedCloud cloud;
  const auto device = [] { return SignedIn(Player().Level(64).With("NotificationAllowedLevel", 99)); };
  const PlayOptions phone = cloud.On("phone", device().With(DBKeys::CurrentWinStreak, 4));
  const PlayOptions tablet = cloud.On("tablet", device());
  const auto come = [](Game& game) {
    game.SetUtc(InMarch(5));
    CheckEventActivateDeActivate::SetActivateFirstNextTime(DBKeys::StarLeagueEvent);
    GameSteps::GoHome(game);
    game.Advance(5);
    GameSteps::GoHome(game);
  };
  Play(phone, [&](Game& game) {
    come(game);
    game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
    game.Advance(1);
  });
  Play(tablet, [&](Game& game) {
    come(game);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CurrentWinStreak), 4);
    GameSteps::EnterLevel(game, 64);
    StarLeagueController::instance->ActivateKeyLeague();
    std::ofstream(cloud.File("rival")) << StarLeagueController::instance->keyLeagueUsersClass->eventGrpUsers[1].UserID;
    InGameEventsHandler::Instance->GameLossCallback();
    GameSteps::GoHome(game);
    game.Advance(4);
    game.Kill();
  });
  Play(phone, [&](Game& game) {
    come(game);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CurrentWinStreak), 0);
    ASSERT_TRUE(StarLeagueController::instance->HasDataKey());
    EXPECT_EQ(StarLeagueController::instance->keyLeagueUsersClass->eventGrpUsers[1].UserID,
              ReadWholeFile(cloud.File("rival")).value_or(""));
    // Progress is also saved when the player closes a window on the main screen.
    game.Prefs().Set(DBKeys::GranyMissionCurrentProgress, 7);
    GameSteps::OpenPopup(game, "LivesPopup");
    game.Back();
    game.Advance(4);
    game.Kill();
  });
  Play(tablet, [&](Game& game) {
    come(game);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentProgress), 7);
  });
}

TEST(SharedEvents, AWinCountsOnTheOtherDeviceThoughTheGameIsClosedBeforeItsReward) {
  const struct {
    const char* what;
    int level;
    // What the other device saves while the level is played.
    const char* savedElsewhere = nullptr;
  } cases[] = {{"a level with goals", 64},
               // It is won with its last move, but counted only when all pieces have fallen.
               {"a bonus level", 60},
               {"the other game is open, and saves its counters", 64, "GameOtherIntData"},
               {"the player has joined a contest on the other device", 64, "GameOtherStringData"}};
  for (const auto& [what, level, savedElsewhere] : cases) {
    SCOPED_TRACE(what);
    const SharedCloud cloud;
    const auto device = [&] { return SignedIn(Player().Level(level).With("NotificationAllowedLevel", 99)); };
    const auto come = [](Game& game) {
      game.SetUtc(InMarch(7));
      GameSteps::GoHome(game);
      game.Advance(5);
      GameSteps::GoHome(game);
    };
    Play(cloud.On("phone", device()), [&](Game& game) {
      come(game);
      CarRaceController::instance->ActivateCarRace(true);
      game.Get<IFirebaseDataSave>()->WriteAllLocalDataToServer();
      game.Advance(1);
      GameSteps::EnterLevel(game, level);
      if (savedElsewhere) {
        const Fields fields = SavedElsewhere(SharedCloud::Progress("57", savedElsewhere).GetFields());
        DocumentClient& cloudOfOther = CloudServices::Current().OtherClient(std::nullopt);
        const std::string path = Concat("UserGameProgressData/57/Data/", savedElsewhere);
        cloudOfOther.At(path).Set(fields).Then(Forever(), [](CloudResult) {});
      }
      level == 60 ? void(AutoPlay::PlayLevel(game)) : AutoPlay::Win(game);
      game.Advance(3);
      ASSERT_FALSE(game.IsPopupOpen("LevelSuccessPopup"));
      game.Kill();
    });
    Play(cloud.On("tablet", device()), [&](Game& game) {
      come(game);
      EXPECT_EQ(game.Prefs().GetInt(DBKeys::Level), level + 1);
      ASSERT_TRUE(CarRaceController::instance->LoadData());
      EXPECT_EQ(CarRaceController::instance->carRaceUsersClass->Player()->Gain(), 1);
    });
  }
}

}  // namespace
