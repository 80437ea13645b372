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

// After a pause, play time counts again from the player's next touch.
void GameTimeRecord::OnPause(bool paused) {
  if (paused) IdleTimer = 0;
}

void GameTimeRecord::OnUpdate() {
  if (Input::TouchBegan()) IdleTimer = IdleMaxTimeDuration;
  isClick = IdleTimer > 0;
  if (isClick) IdleTimer -= Clock::UnscaledDelta();
}

Routine GameTimeRecord::CountPlayTime() {
  co_await UnscaledSeconds(kUncountedSeconds);
  while (true) {
    co_await UnscaledSeconds(1);
    if (isClick) ++TimeSinceStart;
  }
}
