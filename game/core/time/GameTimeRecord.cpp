#include "game/core/time/GameTimeRecord.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"

REGISTER(GameTimeRecord);

namespace {

constexpr char kTimeForm[] = "MM/dd/yyyy HH:mm:ss";
constexpr float kUncountedSeconds = 3;
// So much play a crash may forget.
constexpr int kSecondsBetweenWrites = 10;
constexpr char kPlayedKey[] = "PlayedSeconds";
// Of a day that an earlier version has begun.
constexpr char kPlayedBeforeTodayKey[] = "PlayedSecondsBeforeToday";

int StoredToday() {
  if (SPrefs::HasKey(GameTimeRecord::PlayedTodayKey)) return SPrefs::GetInt(GameTimeRecord::PlayedTodayKey);
  return SPrefs::GetInt(kPlayedKey) - SPrefs::GetInt(kPlayedBeforeTodayKey);
}

}  // namespace

int GameTimeRecord::sessionCount() { return MyDB::GetIntData(DBKeys::SessionCount); }
void GameTimeRecord::SetSessionCount(int count) { MyDB::SETDATA(DBKeys::SessionCount, count); }
std::string GameTimeRecord::LastOpenTime() { return MyDB::GetStringData(DBKeys::LastSessionTime); }

void GameTimeRecord::SetLastOpenTime(const std::string& time) {
  MyDB::SETDATA(DBKeys::LastSessionTime, time, GetTypeClass::StringType());
}

int GameTimeRecord::GetUserMinLevelPlayedTime() { return SPrefs::GetInt(MinPlayTimeKey); }
int GameTimeRecord::GetUserMaxLevelPlayedTime() { return SPrefs::GetInt(MaxPlayTimeKey); }

void GameTimeRecord::SetUserMinLevelPlayedTime(int seconds) {
  const int stored = GetUserMinLevelPlayedTime();
  if (stored == 0 || seconds < stored) SPrefs::SetInt(MinPlayTimeKey, seconds);
  MinPlayTimeValue = GetUserMinLevelPlayedTime();
}

void GameTimeRecord::SetUserMaxLevelPlayedTime(int seconds) {
  const int stored = GetUserMaxLevelPlayedTime();
  if (stored == 0 || seconds > stored) SPrefs::SetInt(MaxPlayTimeKey, seconds);
  MaxPlayTimeValue = GetUserMaxLevelPlayedTime();
}

int GameTimeRecord::Played() { return SPrefs::GetInt(kPlayedKey) + TimeSinceStart - storedSeconds; }
int GameTimeRecord::PlayedToday() { return StoredToday() + TimeSinceStart - storedSeconds; }

void GameTimeRecord::BeginDay() {
  StorePlayed();
  SPrefs::SetInt(PlayedTodayKey, 0);
}

void GameTimeRecord::StorePlayed() {
  if (TimeSinceStart == storedSeconds) return;
  const int today = PlayedToday();
  SPrefs::SetInt(kPlayedKey, Played());
  SPrefs::SetInt(PlayedTodayKey, today);
  storedSeconds = TimeSinceStart;
}

void GameTimeRecord::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
  CountSession();
}

void GameTimeRecord::CountSession() {
  const DateTime now = GameUtilities::Now();
  const std::optional<DateTime> last = DateTime::Parse(LastOpenTime(), kTimeForm);
  SetSessionCount(last && (now - *last).TotalDays() < 1 ? sessionCount() + 1 : 1);
  SetLastOpenTime(now.ToText(kTimeForm));
}

void GameTimeRecord::OnStart() { Run(CountPlayTime()); }

void GameTimeRecord::OnPause(bool paused) {
  if (!paused) return;
  StorePlayed();
  // Who comes back plays on with his next touch.
  IdleTimer = 0;
}

void GameTimeRecord::OnQuit() {
  StorePlayed();
  StopAll();
}

void GameTimeRecord::OnUpdate() {
  if (Input::TouchBegan()) IdleTimer = IdleMaxTimeDuration;
  isClick = IdleTimer > 0;
  if (isClick) IdleTimer -= Clock::RealDelta();
}

Routine GameTimeRecord::CountPlayTime() {
  co_await RealSeconds(kUncountedSeconds);
  while (true) {
    co_await RealSeconds(1);
    if (isClick) ++TimeSinceStart;
    if (TimeSinceStart - storedSeconds >= kSecondsBetweenWrites) StorePlayed();
  }
}
