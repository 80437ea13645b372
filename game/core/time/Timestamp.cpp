/*
 * Keeps a reference pair, the server's time and the device's time at one moment, and derives the
 * present time from it by adding the device's seconds since then. Without a pair, it asks
 * ServerClockPort. UpdateServerTime sets the pair once and saves it in SPrefs, from where
 * enterTime() loads it again in a later process.
 */
#include "game/core/time/Timestamp.h"

#include <cstdlib>

#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"
#include "game/core/json/JsonSupport.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/TimeUtils.h"
#include "game/ports/ServerClockPort.h"

namespace Timestamp {
namespace {

constexpr int64_t kMillisecondsPerSecond = 1000;

// Both times belong to the same moment. Only together do they tell how far the server's clock is
// from the device's.
struct TimestampRef {
  static void Describe(Description<TimestampRef>& type) {
    type.Field("enterTime", &TimestampRef::enterTime).Field("localTime", &TimestampRef::localTime);
  }

  int64_t enterTime = 0;
  int64_t localTime = 0;
};

struct State {
  bool isTimeInitialized = false;
  int64_t _enterTime = 0;
  int64_t enterLocalTime = 0;
  // The difference between the server's and the device's time at the first call of UpdateServerTime, or at the last
  // jump.
  int64_t timeDiff = 0;
  int64_t timeJumpThreshold = 120;
  int timeJumpCount = 0;
};

PerApp<State> state;

void LoadReference() {
  const auto stored = JsonSupport::LoadFromString<TimestampRef>(SPrefs::GetString(timeCheckKey));
  if (!stored) return;
  state->enterLocalTime = GetLocalTime();
  // Moves the saved server time forward by the device's seconds since it was saved. With 1000
  // saved at local 900, and local 950 now, the result is 1050. The pair then starts from the
  // present moment.
  state->_enterTime = stored->enterTime + state->enterLocalTime - stored->localTime;
}

}  // namespace

Event<int64_t, int> OnTimeJump;

DateTime GetServerDateTime() { return TimeUtils::SecondsToDateTime(GetServerTimeInSeconds()); }

int64_t GetServerTimeInSeconds() {
  // Must come before enterLocalTime is read below, because enterTime() may load the saved pair and
  // set both.
  const int64_t reference = enterTime();
  if (reference <= 0) return TimeUtils::DateTimeToSeconds(ServerClockPort::Get().GetServerDateTime());
  return reference + GetLocalTime() - state->enterLocalTime;
}

int64_t GetServerTimeInMilliseconds() { return GetServerTimeInSeconds() * kMillisecondsPerSecond; }
int64_t GetLocalTime() { return TimeUtils::DateTimeToSeconds(Clock::Utc()); }

int64_t enterTime() {
  if (state->_enterTime <= 0 && SPrefs::HasKey(timeCheckKey)) LoadReference();
  return state->_enterTime;
}

void SetEnterTime(int64_t time) { state->_enterTime = time; }
int64_t GetEnterTimeInSeconds() { return enterTime(); }
int64_t GetEnterTimeInMilliseconds() { return enterTime() * kMillisecondsPerSecond; }

void UpdateServerTime(int64_t time) {
  const int64_t local = GetLocalTime();
  const int64_t difference = std::abs(time - local);
  // Loading a saved pair doesn't set this flag, so the first call still replaces that pair with
  // the fresh time.
  if (!std::exchange(state->isTimeInitialized, true)) {
    state->_enterTime = time;
    state->enterLocalTime = local;
    state->timeDiff = difference;
    SPrefs::SetString(timeCheckKey, JsonSupport::Serialize(TimestampRef{time, local}));
  }
  const int64_t timeJump = std::abs(difference - state->timeDiff);
  if (timeJump < state->timeJumpThreshold) return;
  // The new difference becomes the measure for the next jump. If it was 5 and is now 130, the jump
  // of 125 is raised once, and further calls with 130 stay silent.
  state->timeDiff = difference;
  OnTimeJump.Raise(timeJump, ++state->timeJumpCount);
}

int64_t TimeJumpThreshold() { return state->timeJumpThreshold; }
void SetTimeJumpThreshold(int64_t seconds) { state->timeJumpThreshold = seconds; }

}  // namespace Timestamp
