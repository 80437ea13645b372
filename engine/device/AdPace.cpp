/*
 * Measures the time of play and stores, for full-screen ads and for banners, the second of play
 * from which the next one is allowed. WaitFor compares the two, and NoteShown moves the limit on.
 * The state is loaded once in the constructor and saved every minute, on a pause and after an ad.
 */
#include "engine/device/AdPace.h"

#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/motion/Tween.h"
#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

constexpr char kPaceFile[] = "device/ads.json";
constexpr double kBetweenAds = 10 * 60;
constexpr float kBetweenSaves = 60;

PerApp<AdPace> pace;

// Rewarded videos are not counted here, although they fill the screen too. Both callers deal with
// them beforehand.
bool FillsScreen(AdKind kind) { return kind == AdKind::Interstitial || kind == AdKind::AppOpen; }

}  // namespace

void AdPace::Seconds::Describe(Description<Seconds>& type) {
  type.Field("played", &Seconds::played).Field("nextScreen", &Seconds::nextScreen);
  type.Field("nextBanner", &Seconds::nextBanner);
}

AdPace& AdPace::Current() { return *pace; }

AdPace::AdPace() : begun(Clock::Unscaled()) {
  StandIns::Load(kPaceFile, kept);
  Tween::Every(this, kBetweenSaves, [this] { Save(); });
  App::OnPause.Add(this, [this] { Save(); });
}

double AdPace::WaitFor(AdKind kind) const {
  if (kind == AdKind::Rewarded) return 0;
  // If the next ad is due at 1800 and 1500 seconds have been played, the wait is 300. Once it is
  // overdue, the result is 0, not negative.
  return std::max((FillsScreen(kind) ? kept.nextScreen : kept.nextBanner) - Played(), 0.0);
}

void AdPace::NoteShown(AdKind kind) {
  if (kind == AdKind::Rewarded) return;
  (FillsScreen(kind) ? kept.nextScreen : kept.nextBanner) = Played() + kBetweenAds;
  Save();
}

// `kept.played` is the total at the start of this run, and the clock adds what came since. It must
// not be updated during the run, or that time would count twice. That is why Save changes a copy.
double AdPace::Played() const { return kept.played + Clock::Unscaled() - begun; }

void AdPace::Save() const {
  Seconds now = kept;
  now.played = Played();
  UserFiles::Write(kPaceFile, Json::Write(now));
}
