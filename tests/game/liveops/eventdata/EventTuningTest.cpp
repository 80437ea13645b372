#include "engine/objects/GameObject.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/liveops/eventdata/EventRewardManager.h"
#include "game/liveops/eventdata/tuning/BotTimerDataHandler.h"
#include "game/liveops/eventdata/tuning/CarRaceEventRewardDataSO.h"
#include "game/liveops/eventdata/tuning/EventTimerHandler.h"
#include "game/liveops/eventdata/tuning/EventsCalenderManager.h"
#include "game/liveops/shelf/EventRewardHandler.h"
#include "tests/support/EngineTest.h"

namespace {

class EventTuning : public EngineTest {
 protected:
  template <class T>
  static T& Make() {
    return GameObject::Create("tuning").Add<T>();
  }

  static std::shared_ptr<EventDayData> Schedule(AllEvents event, TimerType type) {
    const auto schedule = std::make_shared<EventDayData>();
    schedule->MyEventType = event;
    schedule->timerType = type;
    schedule->WeeklyStartDay = Weekday::Monday;
    schedule->MonthlyStartDate = 3;
    schedule->SpecificDays = {Weekday::Monday, Weekday::Wednesday};
    return schedule;
  }
};

TEST_F(EventTuning, TheCalendarExportsOnlyTheWindowOfEachKind) {
  auto& calendar = Make<EventsCalenderManager>();
  for (const TimerType type : {TimerType::Weekly, TimerType::Monthly, TimerType::Specific}) {
    calendar.eventsData.EventList.push_back(Schedule(AllEvents::Car_Race, type));
  }
  calendar.CreateCSVListClass();
  const Json::Node exported = Json::Parse(calendar.JsonData);
  std::vector<std::string> lines;
  for (const Json::Node& line : exported["EventList"]) {
    lines.push_back(Concat(line["timerType"].Text(), "|", line["WeeklyStartDay"].Text(), "|",
                           line["MonthlyStartDate"].Int(), "|", line["SpecificDays"].Text()));
  }
  EXPECT_EQ(lines, (std::vector<std::string>{"Weekly|Monday|0|", "Monthly||3|", "Specific||0|{1,3}"}));
  EXPECT_FALSE(calendar.eventsData.Version.empty());
}

TEST_F(EventTuning, AnEditedTextChangesTheScheduleOfItsEvent) {
  auto& timers = Make<EventTimerHandler>();
  timers.eventDayDatas = {Schedule(AllEvents::Car_Race, TimerType::Weekly)};
  timers.SetDataToJson();
  timers.JsonData = Strings::Replace(timers.JsonData, R"("UnlockedAt":40)", R"("UnlockedAt":15)");
  timers.eventDayDatas.insert(timers.eventDayDatas.begin(), Schedule(AllEvents::Spinner, TimerType::None));
  timers._LoadDataFromStrig();
  EXPECT_EQ(timers.eventDayDatas[0]->UnlockedAt, 40);
  EXPECT_EQ(timers.eventDayDatas[1]->UnlockedAt, 15);
  timers.JsonData = "[{";
  EXPECT_THROW(timers._LoadDataFromStrig(), std::runtime_error);
}

TEST_F(EventTuning, TheRaceTakesOnlyTheRewardsOfAnEditedText) {
  auto& race = Make<CarRaceEventRewardDataSO>();
  race.myEvent = AllEvents::Car_Race;
  auto& places = race.CarRaceRewardData->CarRaceRankDataList;
  places = {{1, {}, {}, {{RewardableItemEnum::Coin, 300}}}, {2, {}, {}, {{RewardableItemEnum::Coin, 150}}}};
  auto& all = Make<EventRewardHandler>();
  all.RewardDataSOs = {&race};
  all.SetDataToJson();
  EXPECT_TRUE(Json::Parse(all.JsonData)["Car_Race"].IsText());

  places.pop_back();
  places[0].Rank = 9;
  all.JsonData = Strings::Replace(all.JsonData, "300", "500");
  all.LoadDataFromStrig();
  ASSERT_EQ(places.size(), 1u);
  EXPECT_EQ(places[0].Rank, 9);
  EXPECT_EQ(places[0].RewardsList.at(0).amount, 500);
}

TEST_F(EventTuning, BotsDrawFromTheRangeOfTheirEvent) {
  auto& bots = Make<BotTimerDataHandler>();
  bots.JsonData = R"({"botTimerDatas":[{"EventName":10,"minRange":4,"maxRange":4}]})";
  bots._LoadDataFromStrig();
  EXPECT_EQ(bots.GetRandomRange(AllEvents::Car_Race), 4);
  EXPECT_EQ(bots.GetRandomRange(AllEvents::Spinner), -1);
}

TEST_F(EventTuning, TheCatalogueAnswersTheFirstAssetOfAKind) {
  struct Wheel : IEventRewardSO {};
  struct Race : IEventRewardSO {};
  auto& catalogue = Make<EventRewardManager>();
  EXPECT_FALSE(catalogue.GetRewardSO<Wheel>(EventReward::SpinWheel));
  Wheel& first = Make<Wheel>();
  const auto assets = std::make_shared<AllEventRewardSO>();
  assets->eventRewards = {{EventReward::SpinWheel, &first}, {EventReward::SpinWheel, &Make<Wheel>()}};
  catalogue.SetEventRewardFromAssetBundle(assets);
  EXPECT_EQ(catalogue.GetRewardSO<Wheel>(EventReward::SpinWheel), &first);
  EXPECT_FALSE(catalogue.GetRewardSO<Race>(EventReward::CarRace));
  EXPECT_THROW(catalogue.GetRewardSO<Race>(EventReward::SpinWheel), std::bad_cast);
}

}  // namespace
