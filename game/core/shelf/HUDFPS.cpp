/*
 * Measures the frame rate. OnUpdate adds up frames and their time, and the ShowRate routine,
 * started in OnStart, turns both sums into an average and resets them.
 */
#include "game/core/shelf/HUDFPS.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Text.h"

REGISTER(HUDFPS);

namespace {

constexpr float kHudPeriod = 0.5f;
constexpr float kMinChange = 0.01f;
constexpr float kFairRate = 20;
constexpr float kHudGoodRate = 40;

// Red below 20, yellow from 20 to just under 40, green from 40.
Color ColorOf(float rate) {
  if (rate < kFairRate) return {1, 0, 0};
  return rate < kHudGoodRate ? Color{1, 0.92156863f, 0.015686275f} : Color{0, 1, 0};
}

}  // namespace

void HUDFPS::Describe(Description<HUDFPS>& type) {
  type.Field("isShown", &HUDFPS::isShown).Field("FPStext", &HUDFPS::FPStext);
}

void HUDFPS::OnCreated() {
  if (!isShown || Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

void HUDFPS::OnStart() { Run(ShowRate()); }

void HUDFPS::OnUpdate() {
  ++frames;
  duration += Clock::Delta();
}

Routine HUDFPS::ShowRate() {
  float shown = 0;
  while (FPStext) {
    // 30 frames in 0.5 seconds give 60. The check avoids a division by zero while no time has been
    // counted.
    const float rate = duration > 0 ? float(frames) / duration : 0;
    // Leaves the text alone if the rate has hardly changed.
    if (std::abs(rate - shown) >= kMinChange) {
      shown = rate;
      FPStext->SetPlain(Format("{0:F2} FPS", rate));
      FPStext->SetColor(ColorOf(rate));
    }
    frames = 0;
    duration = 0;
    co_await Seconds(kHudPeriod);
  }
}
