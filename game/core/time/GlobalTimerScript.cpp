#include "game/core/time/GlobalTimerScript.h"

#include <charconv>
#include <set>

#include "engine/json/Format.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ServerClockPort.h"

namespace {

GlobalTimerScript::Countdown CountdownTo(DateTime end) {
  const TimeSpan left = end - GameUtilities::Now();
  return {Format("{0:D2}:{1:D2} ", left.Minutes(), left.Seconds()), left.Ticks() <= 0, TimeParts::Of(left)};
}

std::optional<DateTime> MomentOf(const std::string& text) {
  int64_t ticks = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), ticks);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return DateTime::FromTicks(ticks, DateTime::Kind::Utc);
}

// The keys whose text couldn't be read. Each is logged only once, because a countdown reads its key every second.
PerApp<std::set<std::string, std::less<>>> unreadable;

}  // namespace

void GlobalTimerScript::SetTimer(std::string_view TimerKey) { SetTimer(TimerKey, GameUtilities::Now()); }

void GlobalTimerScript::SetTimer(std::string_view TimerKey, DateTime dateTimerEnd) {
  MyDB::SETDATA(TimerKey, std::to_string(dateTimerEnd.Ticks()), GetTypeClass::StringType());
}

void GlobalTimerScript::SetTimer(std::string_view TimerKey, int eventTimeInMintues) {
  SetTimer(TimerKey, GameUtilities::Now().AddMinutes(eventTimeInMintues));
}

std::optional<DateTime> GlobalTimerScript::StoredMoment(std::string_view TimerKey) {
  const std::string text = MyDB::GetStringData(TimerKey);
  const std::optional<DateTime> moment = MomentOf(text);
  if (!moment && !text.empty() && !unreadable->contains(TimerKey)) {
    unreadable->emplace(TimerKey);
    Log::Warning("The stored ", TimerKey, " is no moment: ", text);
  }
  return moment;
}

GlobalTimerScript::Countdown GlobalTimerScript::GetTimer(std::string_view TimerKey) {
  if (!MyDB::HasKey(TimerKey)) return {};
  Countdown countdown{.text = ""};
  if (const std::optional<DateTime> end = MomentOf(MyDB::GetStringData(TimerKey))) {
    countdown = CountdownTo(*end);
  } else {
    DebugClass::DebugMessageWithColor(
        Concat("Wrong TimerKey-(", TimerKey, ") Fromat:", MyDB::GetStringData(TimerKey), " error: not a number"),
        "yellow");
    SPrefs::DeleteKey(TimerKey);
  }
  countdown.finished = countdown.finished && ServerClockPort::Get().IsClockMatching();
  return countdown;
}

GlobalTimerScript::Countdown GlobalTimerScript::GetTimer(std::string_view TimerKey, int TimerMinutes) {
  if (TimerKey.empty()) Log::Info("GetTimer: the key is empty");
  const std::optional<DateTime> start = StoredMoment(TimerKey);
  return start ? CountdownTo(start->AddMinutes(TimerMinutes)) : Countdown();
}

TimeParts GlobalTimerScript::GetTimer24() {
  const DateTime now = GameUtilities::Now();
  return TimeParts::Of(now.Date().AddDays(1) - now);
}

MyDateData::MyDateData() {
  const DateTime now = CurrentDate();
  Year = now.Year();
  Month = now.Month();
  Day = now.Day();
  Hour = now.Hour();
  Minute = now.Minute();
  Second = now.Second();
}

DateTime MyDateData::CurrentDate() { return GameUtilities::Now(); }
