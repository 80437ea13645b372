#include "engine/time/Clock.h"

#include <algorithm>

#include "engine/objects/PerApp.h"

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
};

PerApp<State> state;

}  // namespace

double Clock::Now() { return state->now; }
float Clock::Delta() { return state->delta; }
double Clock::Unscaled() { return state->unscaled; }
float Clock::RealDelta() { return state->realDelta; }
double Clock::SinceScene() { return state->now - state->sceneBegan; }
double Clock::SinceStart() { return state->sinceStart; }
int64_t Clock::Frame() { return state->frame; }

void Clock::SetScale(float scale) { state->scale = std::max(scale, 0.0f); }
float Clock::Scale() { return state->scale; }

void Clock::Advance(double seconds) {
  const double step = std::min(seconds, kLongestStep);
  state->realDelta = float(step);
  state->delta = float(step * state->scale);
  state->unscaled += step;
  state->now += step * state->scale;
  state->sinceStart += seconds;
  ++state->frame;
}

void Clock::PassInBackground(double seconds) { state->sinceStart += seconds; }

void Clock::RestartScene() { state->sceneBegan = state->now; }
