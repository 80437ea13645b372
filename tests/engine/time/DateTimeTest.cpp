#include "engine/time/DateTime.h"

#include "engine/json/Json.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "tests/support/EngineTest.h"

namespace {

class DateTimeTest : public EngineTest {
 protected:
  DateTimeTest() { setup.device.timeZone = "Europe/Berlin"; }
};

TEST_F(DateTimeTest, KnowsTheCalendar) {
  const DateTime leapDay(2024, 2, 29, 23, 59, 58);
  EXPECT_EQ(leapDay.Ticks(), 638448479980000000);
  EXPECT_EQ(leapDay.Unix(), 1709251198);
  EXPECT_EQ(leapDay.DayOfWeek(), Weekday::Thursday);
  EXPECT_EQ(leapDay.DayOfYear(), 60);
  EXPECT_EQ(leapDay.AddYears(1).Date(), DateTime(2025, 2, 28));
  EXPECT_EQ(DateTime(2026, 1, 31).AddMonths(-2), DateTime(2025, 11, 30));
  EXPECT_EQ(leapDay.StartOfWeek(), DateTime(2024, 2, 26));
  EXPECT_EQ(DateTime(2027, 1, 3).WeekOfYear(), 53);
  EXPECT_FALSE(DateTime::IsLeapYear(2100));
  EXPECT_EQ(DateTime::Max().AddDays(1e30).ToText(), "9999-12-31 23:59:59");
  EXPECT_EQ(DateTime::Min().AddDays(-1), DateTime::Min());
  EXPECT_EQ(DateTime::FromUnixMilliseconds(1709251198123).UnixMilliseconds(), 1709251198123);
}

TEST_F(DateTimeTest, WritesAndReadsForms) {
  const DateTime moment = DateTime(2026, 3, 7, 14, 5, 9, DateTime::Kind::Utc).AddMilliseconds(120);
  const std::pair<const char*, const char*> cases[] = {
      {"o", "2026-03-07T14:05:09.1200000Z"},
      {"dd/MM/yyyy HH:mm:ss", "07/03/2026 14:05:09"},
      {"yyMMddHHmmssff", "26030714050912"},
      {"r", "Sat, 07 Mar 2026 14:05:09 GMT"},
      {"MMMM d yyyy 'at' h:mm tt", "March 7 2026 at 2:05 PM"},
  };
  for (const auto& [form, text] : cases) {
    EXPECT_EQ(moment.ToText(form), text);
    EXPECT_EQ(DateTime::Parse(text, form).value_or(DateTime()).ToText(form), text);
  }
  for (const char* text :
       {"2026-03-07 14:05", "2026-03-07T16:05:00+02:00", "3/7/2026 2:05:00 PM", "07.03.2026 14:05"}) {
    EXPECT_EQ(DateTime::Parse(text), DateTime(2026, 3, 7, 14, 5)) << text;
  }
  for (const char* text : {"", "2026-02-29", "2026-03-07 24:00", "2026-03-07x", "soon"}) {
    EXPECT_FALSE(DateTime::Parse(text)) << text;
  }
}

TEST_F(DateTimeTest, SpansHavePartsAndTexts) {
  const TimeSpan span = DateTime(2026, 3, 1) - DateTime(2026, 3, 3, 4, 5, 6).AddMilliseconds(500);
  EXPECT_EQ(span.ToText(), "-2.04:05:06.5000000");
  EXPECT_EQ(span.ToText("d'd' h'h' mm"), "2d 4h 05");
  EXPECT_EQ(TimeSpan::Parse(span.ToText()), span);
  EXPECT_EQ(TimeSpan::Parse("1:30"), TimeSpan::FromHours(1.5));
  EXPECT_FALSE(TimeSpan::Parse("1:60"));
}

TEST_F(DateTimeTest, LocalTimeHasTheOffsetOfItsMomentAndSurvivesJson) {
  const DateTime summer = DateTime(2026, 7, 1, 12).ToLocal();
  EXPECT_EQ(DateTime(2026, 1, 1, 12).ToLocal().Hour(), 13);
  EXPECT_EQ(summer.ToUtc(), DateTime(2026, 7, 1, 12));
  EXPECT_EQ(Json::Write(summer), "\"2026-07-01T14:00:00+02:00\"");
  for (const DateTime moment : {summer, summer.ToUtc().AddTicks(1), DateTime::Min(), DateTime::Max()}) {
    const DateTime read = Json::Read<DateTime>(Json::Write(moment)).value();
    EXPECT_EQ(read, moment);
    EXPECT_EQ(read.GetKind(), moment.GetKind());
  }
}

TEST_F(DateTimeTest, ADayThatBeginsWithSummerTimeBeginsAsTheLastOneEnds) {
  const DateTime midnight(2026, 3, 29, 0, 0, 0, DateTime::Kind::Local);
  EXPECT_EQ(midnight.ToUtc(), DateTime(2026, 3, 28, 23));
  Device device = Device::Current();
  device.timeZone = "Asia/Beirut";
  Device::Change(device);
  EXPECT_EQ(midnight.ToUtc(), DateTime(2026, 3, 28, 22)) << "its clocks go from midnight to one";
  EXPECT_EQ(midnight.ToUtc().ToLocal(), midnight.AddHours(1));
  EXPECT_EQ(midnight.AddHours(1).ToUtc(), DateTime(2026, 3, 28, 22));
}

TEST_F(DateTimeTest, TheDevicesClockRunsInTheBackgroundAndCanBeSet) {
  Clock::SetScale(0);
  Advance(1);
  app->SetInBackground(true);
  app->Step(3599);
  EXPECT_EQ(Clock::Utc(), setup.startUtc.AddHours(1));
  Clock::SetUtc(DateTime(2030, 1, 1));
  app->Step(60);
  EXPECT_EQ(Clock::Local(), DateTime(2030, 1, 1, 1, 1));
}

}  // namespace
