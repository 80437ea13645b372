/*
 * Advance moves the stored clocks on by one frame, and the getters only read them. The calendar
 * time isn't stored: Utc works it out from the system's clock or from sinceStart, and adds the
 * shift that SetUtc has left. Local then converts that.
 */
#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"

namespace {

constexpr double kLongestStep = 0.1;

struct State {
  double now = 0;
  double unscaled = 0;
  double sceneBegan = 0;
  double sinceStart = 0;
  float delta = 0;
  float realDelta = 0;
  float scale = 1;
  int64_t frame = 0;
  TimeSpan utcShift;
};

PerApp<State> state;

DateTime UnshiftedUtc() {
  const App* const app = App::Current();
  if (app && app->GetSetup().drawing != Setup::Drawing::Window) {
    return app->GetSetup().startUtc.AddSeconds(state->sinceStart);
  }
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return DateTime::FromUnixMilliseconds(std::chrono::duration_cast<std::chrono::milliseconds>(sinceEpoch).count());
}

}  // namespace

double Clock::Now() { return state->now; }
float Clock::Delta() { return state->delta; }
double Clock::Unscaled() { return state->unscaled; }
float Clock::UnscaledDelta() { return state->realDelta; }
double Clock::SinceScene() { return state->now - state->sceneBegan; }
double Clock::SinceStart() { return state->sinceStart; }
int64_t Clock::Frame() { return state->frame; }

DateTime Clock::Utc() { return (UnshiftedUtc() + state->utcShift).As(DateTime::Kind::Utc); }
DateTime Clock::Local() { return Utc().ToLocal(); }
// Stores only the distance to the unshifted clock, so the time runs on from the new value.
void Clock::SetUtc(DateTime utc) { state->utcShift = utc - UnshiftedUtc(); }

void Clock::SetScale(float scale) { state->scale = std::max(scale, 0.0f); }
float Clock::Scale() { return state->scale; }

void Clock::Advance(double seconds) {
  // With 0.5 seconds and a scale of 2, unscaled grows by 0.1, now by 0.2 and sinceStart by 0.5.
  const double step = std::min(seconds, kLongestStep);
  state->realDelta = float(step);
  state->delta = float(step * state->scale);
  state->unscaled += step;
  state->now += step * state->scale;
  state->sinceStart += seconds;
  ++state->frame;
}

// Frame, Now and Unscaled stand still, so animations don't jump. Outside a window, Utc moves on
// too, because it is based on sinceStart.
void Clock::PassInBackground(double seconds) { state->sinceStart += seconds; }

void Clock::RestartScene() { state->sceneBegan = state->now; }
