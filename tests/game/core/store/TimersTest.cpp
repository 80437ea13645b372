#include "engine/files/Preferences.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/core/records/ActiveSerialQuestData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/time/LocalDate.h"
#include "game/core/time/SavedDate.h"
#include "game/core/time/TimeUtils.h"
#include "game/core/time/Timestamp.h"
#include "tests/game/core/store/StoreTest.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

class NamedTimers : public StoreTest {
 protected:
  void SetUp() override {
    StoreTest::SetUp();
    Start();
    client = &TimerClient::Create();
  }
  void Begin(float seconds, bool repeats = false) {
    key = Timers().startTimeEntry(client->Object(), "k", seconds, repeats).value();
  }
  void ExpectCallAfter(double seconds) {
    client->calls.clear();
    Advance(seconds - 0.1);
    EXPECT_THAT(client->calls, IsEmpty());
    Advance(0.2);
    EXPECT_THAT(client->calls, ElementsAre(Pair("k", 1)));
  }
  void ReplaceClient() {
    if (client) client->Object().Destroy();
    client = &TimerClient::Create();
  }

  Ref<TimerClient> client;
  std::string key;
};

TEST_F(NamedTimers, AOneShotCallsOnceInRealTimeAndLeavesNothing) {
  Clock::SetScale(0);
  Begin(30);
  EXPECT_THAT(key, testing::MatchesRegex("[0-9a-f]{32}"));
  EXPECT_FALSE(Timers().reboundTimeEntry(client->Object(), "k"));
  EXPECT_FALSE(Timers().startTimeEntry(GameObject::Create("Stranger"), "k", 1, false));
  ExpectCallAfter(30);
  EXPECT_FALSE(Timers().activeEntryExists(key));
  EXPECT_FALSE(Timers().activeEntryLogExists(key));
}

TEST_F(NamedTimers, TimeRunsOnInTheBackground) {
  Begin(30);
  Pause(10);
  ExpectCallAfter(20);
  Begin(30);
  Pause(300);
  EXPECT_EQ(client->calls.size(), 2u);
  Advance(40);
  EXPECT_EQ(client->calls.size(), 2u);
}

TEST_F(NamedTimers, AfterARestartOnlyTheLogIsThereUntilTheClientAttachesIt) {
  Begin(60);
  StartAgain(19);
  ReplaceClient();
  EXPECT_FALSE(Timers().activeEntryExists("Client", "k"));
  EXPECT_TRUE(Timers().activeEntryLogExists(key));
  Timers().reboundAllUnboundedTimeEntries(client->Object());
  ExpectCallAfter(40);
}

TEST_F(NamedTimers, ARepeatingEntryStartsItsPeriodAnewWhenTheClockWentBack) {
  Begin(60, true);
  Clock::SetUtc(Clock::Utc().AddSeconds(-10));
  Timers().restartAllActiveEntries();
  ExpectCallAfter(60);
  ExpectCallAfter(59.9);
}

TEST_F(NamedTimers, OneFromTheFutureBeginsAnewAndThatIsStoredAtOnce) {
  Clock::SetUtc(Clock::Utc().AddSeconds(3600));
  Begin(60);
  Timers().SaveData(true);
  Advance(0.1);
  Clock::SetUtc(Clock::Utc().AddSeconds(-3600));
  const std::string before = Stored();
  Timers().BeginAnewIfFromFuture(client->Object(), "k");
  Advance(0.1);
  EXPECT_NE(Stored(), before);
  ExpectCallAfter(59.9);
}

TEST_F(NamedTimers, DeletedAndFrozenEntriesNeverCall) {
  Begin(5);
  EXPECT_TRUE(Timers().deleteTimeEntry(client->Object(), "k"));
  EXPECT_FALSE(Timers().deleteTimeEntry(client->Object(), "k"));
  EXPECT_FALSE(Timers().deleteTimeEntryLog(client->Object(), "k"));
  Begin(5);
  Timers().unboundAndFreezeTimeEntry(Timers().getActiveEntry(key));
  Advance(7);
  EXPECT_THAT(client->calls, IsEmpty());
  EXPECT_TRUE(Timers().IsEntryCompleted("Client", "k"));

  Timers().updateAndReboundTimeEntry(client->Object(), "k", Timestamp::GetServerDateTime().AddSeconds(4));
  ExpectCallAfter(4);
}

TEST_F(NamedTimers, TheSuccessorOfADestroyedClientTakesOverRunningOrRunOut) {
  Begin(30);
  Advance(10);
  ReplaceClient();
  EXPECT_TRUE(Timers().reboundTimeEntry(client->Object(), "k"));
  ExpectCallAfter(20);

  Begin(5);
  client->Object().Destroy();
  Advance(6);
  ReplaceClient();
  Timers().reboundAllUnboundedTimeEntries(client->Object());
  EXPECT_THAT(client->calls, ElementsAre(Pair("k", 1)));
}

TEST_F(NamedTimers, TheDevelopersTimeScaleShortensTheWaitOnly) {
  Preferences::SetInt("TimeScale", 60);
  Begin(3600);
  EXPECT_EQ(Timers().getActiveEntry(key)->GetSecondsToFinish(), 3600);
  ExpectCallAfter(60);
}

using SavedDates = EngineTest;

TEST_F(SavedDates, OldRegionalFormsAreReadAndTheNewOneEverywhere) {
  const DateTime thirdOfApril(2026, 4, 3, 15, 4, 5);
  const std::pair<const char*, std::string> cases[] = {
      {"US", "4/3/2026 3:04:05 PM"},          {"US", "4/3/2026 3:04:05\u202fPM"}, {"GB", "03/04/2026 15:04:05"},
      {"DE", "03.04.2026 15:04:05"},          {"JP", "2026/04/03 15:04:05"},      {"IN", "03-04-2026 15:04:05"},
      {"US", SavedDate::Write(thirdOfApril)}, {"GB", "2026-04-03T15:04:05Z"},
  };
  Device device;
  device.timeZone = "Asia/Tokyo";
  for (const auto& [region, text] : cases) {
    device.region = region;
    Device::Change(device);
    EXPECT_EQ(SavedDate::Read(text).ToText(), thirdOfApril.ToText()) << text;
  }
  const auto quest = ActiveSerialQuestData::FromRecord({1, 1, SavedDate::Write(thirdOfApril), 0, "soon"});
  EXPECT_EQ(quest.ToRecord().ActivationTime, "2026-04-03T15:04:05Z");
  EXPECT_EQ(quest.ExpirationTime, Clock::Utc());
}

using LocalDates = EngineTest;

TEST_F(LocalDates, AreWrittenAsInTheDevicesRegion) {
  const DateTime thirdOfApril(2026, 4, 3, 15, 4, 5);
  const std::pair<const char*, const char*> cases[] = {{"US", "4/3/2026 3:04 PM"},  {"GB", "03/04/2026 15:04"},
                                                       {"DE", "03.04.2026 15:04"},  {"JP", "2026/4/3 15:04"},
                                                       {"KR", "2026. 4. 3. 15:04"}, {"", "3/4/2026 15:04"}};
  for (const auto& [region, text] : cases) {
    Device::Change({.region = region});
    EXPECT_EQ(LocalDate::Moment(thirdOfApril), text) << region;
  }
}

using ServerClock = EngineTest;

TEST_F(ServerClock, ItFollowsTheFirstServerTimeIntoTheNextRunAndReportsJumps) {
  const int64_t local = Timestamp::GetLocalTime();
  EXPECT_EQ(Timestamp::GetServerTimeInSeconds(), local);
  Tracked listener;
  std::vector<std::pair<int64_t, int>> jumps;
  Timestamp::OnTimeJump.Add(&listener, [&](int64_t jump, int count) { jumps.emplace_back(jump, count); });
  for (const int ahead : {30, 149, 150, 151}) Timestamp::UpdateServerTime(local + ahead);
  EXPECT_THAT(jumps, ElementsAre(Pair(120, 1)));
  EXPECT_EQ(Timestamp::GetServerTimeInSeconds(), local + 30);

  setup.startUtc = Clock::Utc().AddSeconds(500);
  Restart();
  EXPECT_EQ(Timestamp::GetServerTimeInSeconds(), local + 530);
}

TEST(TimeUtils, DurationsAndRounding) {
  const std::pair<int, const char*> cases[] = {
      {59, "0:59"}, {3599, "59:59"}, {3600, "1:00:00"}, {3725, "1:02:05"}, {86400, "24:00:00"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(TimeUtils::SecondsToString(seconds, ":"), text);
  EXPECT_EQ(TimeUtils::DateTimeToSeconds(TimeUtils::MillisecondsToDateTime(2500)), 2);
  EXPECT_EQ(TimeUtils::DateTimeToSeconds(TimeUtils::MillisecondsToDateTime(3500)), 4);
}

}  // namespace
