/*
 * Measures the active play between the player's wins, and derives the rivals' level times from it.
 * The contest score signal leads to NoteWin, which stores the time since the win before. Seconds
 * and UsualSeconds take the mean of a short and a long stretch of these times, and LevelTimes
 * varies the short one for each rival. The times and the last win's counter are kept in SPrefs,
 * not in the component.
 */
#include "game/liveops/common/RivalPace.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/time/Random.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"

REGISTER(RivalPace);

namespace {

// Seconds between wins, the latest last; and the play counter at the last win.
constexpr char kTimesKey[] = "SecondsBetweenWins";
constexpr char kLastWinKey[] = "PlayedSecondsAtLastWin";
// NoteWin drops the oldest time beyond this number, so a larger WinsRemembered would have no
// effect.
constexpr int kWinsOfAWeek = 24;

std::vector<int> StoredTimes() {
  // Text that can't be read gives an empty list, and the pace then falls back to FirstMinutes.
  return Json::Read<std::vector<int>>(SPrefs::GetString(kTimesKey, "[]")).value_or(std::vector<int>());
}

}  // namespace

void RivalSpeed::Describe(Description<RivalSpeed>& type) {
  type.Field("percentOfPace", &RivalSpeed::percentOfPace).Field("spread", &RivalSpeed::spread);
}

void RivalPace::Describe(Description<RivalPace>& type) {
  type.Field("WinsRemembered", &RivalPace::WinsRemembered)
      .Field("LeastMinutes", &RivalPace::LeastMinutes)
      .Field("MostMinutes", &RivalPace::MostMinutes)
      .Field("FirstMinutes", &RivalPace::FirstMinutes)
      .Field("Offsets", &RivalPace::Offsets);
}

void RivalPace::OnCreated() {
  Instance = this;
  BridgeSignals::OnContestsScore.Add(this, &RivalPace::NoteWin);
}

void RivalPace::NoteWin() const {
  const int played = GameTimeRecord::Played();
  // The first win has no earlier one to measure from, so it only stores the counter.
  if (SPrefs::HasKey(kLastWinKey)) {
    std::vector<int> times = StoredTimes();
    // The limits keep one very quick or very slow win from distorting the pace. With limits of 2
    // and 20 minutes, 30 seconds count as 120, and 3000 as 1200. LeastMinutes must not exceed
    // MostMinutes, as std::clamp requires.
    times.push_back(std::clamp(played - SPrefs::GetInt(kLastWinKey), int(LeastMinutes * 60), int(MostMinutes * 60)));
    if (int(times.size()) > kWinsOfAWeek) times.erase(times.begin());
    SPrefs::SetString(kTimesKey, Json::Write(times));
  }
  SPrefs::SetInt(kLastWinKey, played);
}

int RivalPace::Seconds() const { return MeanOfLast(WinsRemembered); }
int RivalPace::UsualSeconds() const { return MeanOfLast(kWinsOfAWeek); }

int RivalPace::MeanOfLast(int wins) const {
  const std::vector<int> times = StoredTimes();
  const int count = std::min(int(times.size()), wins);
  // Times of 300, 600 and 900 with two wins give (600 + 900) / 2 = 750. The check for 0 also
  // prevents a division by zero.
  return count == 0 ? int(FirstMinutes * 60) : std::accumulate(times.end() - count, times.end(), 0) / count;
}

std::vector<int> RivalPace::LevelTimes(int count, const RivalSpeed& speed) const {
  // The moment has its part, or a game that always begins with the same seed would always meet the same rivals.
  Random dice(uint64_t(GameUtilities::Now().Ticks()), uint64_t(Random::Range(0, std::numeric_limits<int>::max())));
  // A copy is shuffled, so the Offsets field keeps its order.
  std::vector<int> offsets = Offsets;
  std::vector<int> times;
  for (int i = 0; i < count; ++i) {
    // With five offsets, rivals 0 to 4 use each entry once, and rival 5 begins a new shuffle.
    // Offsets needs at least one entry if `count` is above 0, or this would divide by zero.
    const size_t drawn = size_t(i) % offsets.size();
    if (drawn == 0) dice.NextShuffle(offsets);
    // A pace of 600 seconds, 100 per cent, a spread of 0.5 and an offset of 20 give 600 * (100 +
    // 10) / 100 = 660 seconds.
    times.push_back(int(float(Seconds()) * (float(speed.percentOfPace) + speed.spread * float(offsets[drawn])) / 100));
  }
  return times;
}
