#include <gmock/gmock.h>

#include "engine/objects/Template.h"
#include "engine/web/FakeWeb.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/eventdata/ABTestingEventsPriortyManager.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/liveops/framework/starters/EventsDataManager.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/liveops/framework/starters/MyEventsInitializer.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/game/liveops/Calendar.h"

namespace {

namespace Schedules = CheckEventActivateDeActivate;

// The start check of an invented event. It has no screen, and only counts in `opened` how often the button was used.
class StagedStartCheck final : public MyEventsInitializer {
 public:
  bool IsEventAvailable() const override { return true; }
  void StartThisEvent() override {
    Run(GenerateEventInScene("picnic", {this, [this](GameObject* made) { own = made; }}));
  }
  void InitEventUIButton() override {}
  void DataLoadResult(bool) override { ++opened; }

  Ref<GameObject> own;
  int opened = 0;
};

[[maybe_unused]] const bool isPicnicKnown =
    TypeInfo::Register("StagedStartCheck", typeid(StagedStartCheck), &TypeOf<StagedStartCheck>);

// Adds an event's button to the main screen. `data` is JSON: the path of a schedule in quotes, or a whole schedule in
// braces.
WeekMonthlyEventTimer& AddEventButton(const std::string& name, const std::string& data, int x = 0) {
  const std::string text =
      Concat(R"({ "name": ")", name, R"(", "size": [200, 200], "at": [)", x, R"(, 0], "components": {
      "StagedStartCheck": { "timeScript": "#", "ResourcePath": "part/icon" },
      "WeekMonthlyEventTimer": { "EventName": ")",
             name, R"(", "EventDayData": )", data, R"(, "TimerTextAr": ["#left"],
        "MainRootOfButton": "#face", "UnlockedButton": "#open", "LockedButton": "#locked" } },
    "children": [
      { "name": "face", "children": [
        { "name": "open", "from": "button/green", "press": "WeekMonthlyEventTimer.UnlockedBtnClick" },
        { "name": "left", "text": "", "size": [200, 60], "at": [0, -120] } ] },
      { "name": "locked", "from": "button/green", "press": "WeekMonthlyEventTimer.LockBtnClicked" } ] })");
  GameObject& button = Template::Parse(name, text)->Spawn(Scenes::Find("MainCanvas/hud"));
  return *button.Get<WeekMonthlyEventTimer>();
}

std::string ScheduleOf(const std::string& event) { return Concat("\"collections/schedules/", event, "\""); }

void ReloadMainScene(Game& game) {
  LoadingManager::Instance->LoadMainScene();
  game.Step(2);
  game.Until("the main scene is back", [] { return !LoadingManager::Instance->IsLoading(); }, 30);
  game.Advance(3);
}

void AtHomeOn(DateTime moment, int level, const std::function<void(Game&)>& body, bool realEvents = false) {
  Play({.data = Player().Level(level), .realEvents = realEvents}, [&](Game& game) {
    game.SetUtc(moment);
    LevelRoad::GoHome(game);
    game.SetUtc(moment);
    body(game);
  });
}

TEST(EventSchedule, AWeeklyButtonCountsDownLetsInAndFinishes) {
  AtHomeOn(InMarch(2, 10, 20, 30), 23, [](Game& game) {
    WeekMonthlyEventTimer& timer = AddEventButton("Picnic", ScheduleOf("GrannyMissionEvent"));
    const StagedStartCheck& check = *timer.Object().Get<StagedStartCheck>();
    game.Step();
    EXPECT_EQ(game.Text("left"), "01d 13h");
    EXPECT_EQ(timer.GetEventStartDateTime().ToText(), "2027-02-28 00:00:00");
    EXPECT_EQ(timer.GetEventEndDateTime().ToText(), "2027-03-03 23:59:59");
    game.Tap("open");
    EXPECT_EQ(check.opened, 1);
    EXPECT_TRUE(check.own);

    for (const auto& [secondsLeft, text] :
         {std::pair(3700, "01h 01m"), {65, "01m 05s"}, {9, "9 sec"}, {1, "Finished"}}) {
      // The event ends at midnight. The countdown runs until two seconds later, but says "Finished" when less than two
      // seconds are left.
      game.SetUtc(InMarch(4, 0, 0, 2).AddSeconds(-secondsLeft));
      game.Background(0);
      EXPECT_EQ(game.Text("left"), text);
    }
    game.Advance(1);
    game.Tap("open");
    game.UntilShows("Come back next week");
    EXPECT_EQ(check.opened, 1);
  });
}

TEST(EventSchedule, ButtonsSayWhyTheyRefuse) {
  AtHomeOn(InMarch(3), 35, [](Game& game) {
    Schedules::SetRank("Later", 3);
    AddEventButton("Later", ScheduleOf("BoosterRushEvent"), -400);
    AddEventButton("Online", R"({ "UnlockedAt": 1, "timerType": "None" })");
    game.Tap("Later/locked");
    game.UntilShows("Later unlocks at level 45!");
    EXPECT_EQ(Schedules::GetRank("Later"), 0);

    game.SetOnline(false);
    game.Tap("Online/open");
    game.UntilPopup("NoInternetPopUp");
    game.SetOnline(true);
    game.Back();
    game.Tap("Online/open");
    game.UntilPopup("MiniLoginPopup");
  });
}

TEST(EventSchedule, OneDelayedEventIsSwitchedOnInALoadTierByTier) {
  AtHomeOn(InMarch(1, 8), 60, [](Game& game) {
    // Deletes the main screen's own event buttons before they start, so that only the test's three events take turns.
    struct : Tracked {
    } listener;
    Scenes::OnLoaded.Add(&listener, [](auto&&...) {
      for (auto* const timer : Scenes::FindAll<WeekMonthlyEventTimer>(true)) timer->Object().Destroy();
    });
    Schedules::ActiveEventList.clear();
    Schedules::PriorityDict.clear();
    const auto runningAfter = [&](int minutes) {
      game.Background(minutes * 60);
      ReloadMainScene(game);
      std::string running;
      const std::string events[] = {"BlastFeverEvent", "CarRaceEvent", "TeamTreasureEvent"};
      for (const std::string& event : events) AddEventButton(event, ScheduleOf(event));
      game.Step();
      for (const std::string& event : events) {
        EXPECT_EQ(bool(game.Find(event + "/open")), Schedules::IsEventUnlockedAndActive(event)) << event;
        if (game.Find(event + "/open")) running += event[0];
      }
      return running;
    };
    EXPECT_EQ(runningAfter(60), "C");
    EXPECT_EQ(runningAfter(1), "C");
    EXPECT_EQ(runningAfter(2), "BC");
    EXPECT_EQ(runningAfter(1), "BC");
    EXPECT_EQ(runningAfter(2), "BCT");
  });
}

TEST(EventSchedule, AWeekOfShortSittingsBringsEveryEvent) {
  const auto body = [](Game& game) {
    std::vector<std::string> events;
    for (const auto* const timer : Scenes::FindAll<WeekMonthlyEventTimer>(true)) {
      if (timer->schedule.ActivateTime > 0) events.push_back(timer->EventName);
    }
    ASSERT_FALSE(events.empty());
    std::set<std::string> met;
    const auto stayOpen = [&](DateTime moment, int levels) {
      game.SetUtc(moment);
      for (int level = 0; level < levels; ++level) {
        Schedules::BeginSceneLoad();
        std::vector<GameObject*> buttons;
        for (const std::string& event : events) buttons.push_back(&AddEventButton(event, ScheduleOf(event)).Object());
        game.Step();
        std::ranges::copy_if(events, std::inserter(met, met.end()), Schedules::IsEventUnlockedAndActive);
        for (GameObject* const button : buttons) button->Destroy();
        game.Background(150);
      }
    };
    const auto sit = [&](DateTime moment, int levels) {
      // Forgets what the schedules hold in memory, as if the phone had closed the game between two sittings.
      Schedules::ActiveEventList.clear();
      Schedules::CurrentActiveEventList.clear();
      Schedules::PriorityDict.clear();
      Schedules::currentPriority = 1;
      Schedules::LastOpenEventTime = Clock::SinceStart();
      stayOpen(moment, levels);
    };
    for (int sitting = 0; sitting < 14; ++sitting) {
      const int day = sitting / 2 - 1;
      sit(InMarch(1, sitting % 2 == 0 ? 8 : 20).AddDays(day), 4);
    }
    EXPECT_THAT(met, testing::UnorderedElementsAreArray(events));

    met.clear();
    sit(InMarch(12, 20), 5);
    EXPECT_THAT(met, testing::Contains("TeamTournamentEvent")) << "who begins on Friday has a team to help";

    // Events that ended on Saturday don't keep Sunday's events waiting.
    sit(InMarch(20, 20), 1);
    met.clear();
    stayOpen(InMarch(21, 10), 6);
    EXPECT_THAT(met, testing::IsSupersetOf({"CarRaceEvent", "BlastFeverEvent", "TeamTreasureEvent"}));

    // With a single short visit a day, one event a day can appear. From Thursday to Saturday, four want to.
    met.clear();
    for (int day = 0; day < 14; ++day) sit(InMarch(22, 20).AddDays(day), 2);
    EXPECT_GE(met.size(), events.size() - 1);
  };
  AtHomeOn(InMarch(1, 8).AddDays(-1), 66, body, true);
}

TEST(EventSchedule, AnEventThatHasAppearedOnThePhoneRunsOnTheTabletToo) {
  const auto body = [](Game&) {
    constexpr char kLeague[] = "Star_League";
    const std::string atLastSync = SharedEvents::Records(false)[kLeague];
    Schedules::SetActivateFirstNextTime(DBKeys::StarLeagueEvent);
    EXPECT_TRUE(SharedEvents::HasChanged(kLeague, atLastSync));
    const std::string phones = SharedEvents::Records(false)[kLeague];

    Schedules::DeleteAchieveFirstNextTime(DBKeys::StarLeagueEvent);
    EXPECT_FALSE(SharedEvents::Merge(kLeague, phones, atLastSync)) << "the game would restart";
    EXPECT_TRUE(Schedules::IsAchieveFirstNextTime(DBKeys::StarLeagueEvent));
    EXPECT_FALSE(SharedEvents::HasChanged(kLeague, phones)) << "the devices would answer each other for ever";
  };
  AtHomeOn(InMarch(5, 8), 60, body, true);
}

TEST(EventSchedule, CountdownsAndOpenedMarksFollowTheSchedule) {
  AtHomeOn(InMarch(1), 20, [](Game& game) {
    const std::string repeating = R"("timerType": "Monthly", "MonthlyStartDate": 1, "MonthlyEndDate": 7,
                                     "IsResetInCurrentInterval": true)";
    const std::string weekend = R"("WeeklyStartDay": "Friday", "WeeklyEndDay": "Sunday")";
    const struct {
      std::string schedule;
      int day;
      std::string text;
    } cases[] = {{repeating, 10, "04d 12h"},
                 {repeating, 14, "@Finished"},
                 {weekend, 5, "02d 12h"},
                 {weekend, 7, "12h 00m"},
                 {weekend, 4, "@Finished"},
                 {R"("WeeklyStartDay": "Friday", "WeeklyEndDay": "Tuesday")", 6, "@Finished"},
                 {R"("timerType": "Specific", "SpecificDays": ["Tuesday"])", 2, "12h 00m"}};
    for (const auto& [schedule, day, text] : cases) {
      game.SetUtc(InMarch(day));
      WeekMonthlyEventTimer& timer = AddEventButton("Fair", "{ \"UnlockedAt\": 1, " + schedule + " }");
      game.Step();
      EXPECT_EQ(timer.TimerString, text) << schedule << day;
      if (schedule == weekend) EXPECT_EQ(Schedules::GetEventInterval("Fair"), 6);
      timer.Object().Destroy();
    }

    Schedules::SetIsOpenOnce("Fair");
    EXPECT_TRUE(Schedules::CheckIsOpenOnce("Fair"));
    game.SetUtc(InMarch(9));
    EXPECT_FALSE(Schedules::CheckIsOpenOnce("Fair"));

    const Complaints complaints;
    game.Prefs().Set("FirstTimerOpenInFirstInterval_CarRaceEvent", std::string("13/45/"));
    AddEventButton("CarRaceEvent", R"({ "UnlockedAt": 1, "WeeklyEndDay": "Saturday" })");
    game.Step();
    EXPECT_FALSE(Schedules::IsEventUnlockedAndActive("CarRaceEvent"));
    EXPECT_EQ(complaints.lines.size(), 1u);
  });
}

void ServeEventFile(Game& game, const std::string& name, const std::string& text) {
  game.Web().ServeText(MyAssetBundleManager::GetAndroidBundleLink() + "a/" + name + ".json", text);
}

std::pair<float, int> DelayAndTierOfRace(Game& game) {
  LevelRoad::GoHome(game);
  AddEventButton("CarRaceEvent", ScheduleOf("CarRaceEvent"));
  game.Step();
  return {Schedules::GetActivateTime("CarRaceEvent"), Schedules::GetPriority("CarRaceEvent")};
}

TEST(EventFiles, TheServersRowChangesDelayAndTierAndOfflineItsCopyDoes) {
  const DataFolder data = Player().Level(3);
  Play({.data = data}, [](Game& game) {
    ServeEventFile(game, "Session_Time_Wise_Event", R"([{"EventName": "CarRaceEvent", "Time": 1, "Priority": 1},
      {"EventName": "CarRaceEvent", "Time": 42, "Priority": 3}, {"EventName": "carraceevent", "Time": 7},
      {"EventName": "CarRaceEvent", "Time": -1, "Priority": 2}])");
    ServeEventFile(game, "AllEventRewardFile", "[{\"SheetName\": \"A\"\t\"Data\": [1]}, {\"SheetName\": \"A\"}]");
    EXPECT_EQ(DelayAndTierOfRace(game), std::pair(42.0f, 3));
    ASSERT_TRUE(ABTestingEventsManager::instance->GetSheetJsonData("A"));
    EXPECT_EQ(ABTestingEventsManager::instance->GetSheetJsonData("A")->Size(), 1u);
  });
  Play({.data = data, .device = {.reachability = Reachability::None}}, [](Game& game) {
    EXPECT_EQ(DelayAndTierOfRace(game), std::pair(42.0f, 3));
    EXPECT_TRUE(ABTestingEventsManager::instance->IsFaulted);
  });
}

TEST(EventFiles, ABadFileCostsOneLogLineAndLeavesTheBuiltInValues) {
  for (const std::string text : {"", R"([{"EventName": "CarRaceEvent", "Time": 4)", R"({"error": 1})"}) {
    SCOPED_TRACE(text);
    Play({.data = Player().Level(3)}, [&](Game& game) {
      const Complaints complaints;
      for (const char* const file : {"Session_Time_Wise_Event", "AllEventRewardFile"}) ServeEventFile(game, file, text);
      EXPECT_EQ(DelayAndTierOfRace(game), std::pair(2.0f, 1));
      EXPECT_FALSE(game.Prefs().Has("Session_Time_Wise_Event"));
      for (const char* const file : {"Session_Time_Wise_Event", "AllEventRewardFile"}) {
        EXPECT_THAT(complaints.lines, testing::Contains(testing::HasSubstr(file)).Times(1));
      }
    });
  }
}

struct Marathon final : IBasicEvent, IAPIHandlerPlayerDataDependentEvent {
  void InitializeBasicEvent() override { isRunning = isDue; }
  EventsNames GetMyName() const override { return EventsNames::TeamQuestEvent; }
  void CollectEventRewards() override {}
  bool IsEventRunning() const override { return isRunning; }
  bool CanCollectProgress() const override { return true; }
  EventStateData GetEventStateData(int) const override { return {}; }
  void OnPlayerDataParseComplete() override { ++records; }

  bool isDue = true;
  bool isRunning = false;
  int records = 0;
};

TEST(EventStarters, PlayerRecordReachesOnlyEventsActiveAtTheLastWin) {
  Play({.data = Player(), .open = "PopupStage"}, [](Game& game) {
    game.Step(2);
    Marathon& marathon = GameObject::Create("marathon").Add<Marathon>();
    EventsStarterController::instance->AllMyEventsSceneObject = {&marathon, &marathon};
    EXPECT_EQ(EventsStarterController::instance->GetEvent<Marathon>(), &marathon);
    for (const bool isDue : {true, false}) {
      marathon.isDue = isDue;
      GameDelegates::RaiseOnLevelWin();
      GameDelegates::RaiseOnUserDataParsed();
      EXPECT_EQ(marathon.records, 1);
    }
  });
}

}  // namespace
