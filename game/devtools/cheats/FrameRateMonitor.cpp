/*
 * Counts frames and, once at least half a second has passed, shows their rate in the label and
 * starts the next sample through OnEnabled.
 */
#include "game/devtools/cheats/FrameRateMonitor.h"

#include <cmath>

#include "engine/time/Clock.h"
#include "engine/ui/Text.h"

REGISTER(FrameRateMonitor);

void FrameRateMonitor::Describe(Description<FrameRateMonitor>& type) { type.Field("label", &FrameRateMonitor::label); }

void FrameRateMonitor::OnEnabled() {
  countedSince = Clock::SinceStart();
  frames = 0;
}

void FrameRateMonitor::OnUpdate() {
  constexpr double kSample = 0.5;
  ++frames;
  const double seconds = Clock::SinceStart() - countedSince;
  if (seconds < kSample) return;
  // Divides by the time really elapsed: 31 frames in 0.52 seconds give 59.6, rounded to 60.
  const int rate = int(std::lround(frames / seconds));
  const char* const colour = rate >= thresholds.good ? "#7dff6a" : rate >= thresholds.caution ? "#ffd84a" : "#ff6a5a";
  label->SetText(Concat("<color=", colour, ">", rate, " fps</color>"));
  OnEnabled();
}
