/*
 * Draws numbers, chances, points and weighted choices, all by way of NextBits. The same seed,
 * stream and order of calls therefore give the same results. Shared and Shuffling use separate
 * streams, so drawing from one doesn't shift the other.
 */
#include "engine/time/Random.h"

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "engine/time/RandomRestart.h"

namespace {

// The generator is SplitMix64: it adds kStep to a counter each time, and Stirred mixes the bits of the result.
constexpr uint64_t kStep = 0x9e3779b97f4a7c15;

constexpr uint64_t Stirred(uint64_t bits) {
  bits = (bits ^ bits >> 30) * 0xbf58476d1ce4e5b9;
  bits = (bits ^ bits >> 27) * 0x94d049bb133111eb;
  return bits ^ bits >> 31;
}

// A float can hold whole numbers of up to 24 bits exactly.
constexpr int kValueBits = 24;
constexpr int kValues = 1 << kValueBits;

struct Series {
  uint64_t seed = App::Current() ? App::Current()->GetSetup().seed : 0;
  Random shared{seed, 1};
  Random shuffling{seed, 2};
};

PerApp<Series> series;

}  // namespace

// Builds both generators anew from the seed, through the initializers in Series.
void RestartRandom(uint64_t seed) { *series = {seed}; }

Random& Random::Shared() { return series->shared; }
Random& Random::Shuffling() { return series->shuffling; }

// Stirring the seed first keeps seed 1 with stream 2 apart from seed 2 with stream 1, whose plain
// sums are equal.
Random::Random(uint64_t seed, uint64_t stream) : state(Stirred(Stirred(seed) + stream)) {}

uint64_t Random::NextBits() { return Stirred(state += kStep); }

// `end` is excluded and may be below `least`: Next(5, 2) gives 5, 4 or 3. The difference needs 64
// bits, as it can exceed an int.
int Random::Next(int least, int end) {
  const int64_t count = int64_t(end) - least;
  if (count == 0) return least;
  const auto offset = int64_t(NextBits() % uint64_t(std::abs(count)));
  return int(count > 0 ? least + offset : least - offset);
}

// Both 0 and 1 can come up.
float Random::NextValue() { return float(Next(0, kValues)) / (kValues - 1); }

// The draw stays below kValues, so a probability of 1 always succeeds and 0 never does.
bool Random::NextChance(float probability) { return float(Next(0, kValues)) < probability * kValues; }

Vec2 Random::NextInCircle() {
  while (true) {
    // Redrawing the corners of the square keeps the spread even, but the number of draws varies.
    const Vec2 point{Next(-1.0f, 1.0f), Next(-1.0f, 1.0f)};
    if (point.Dot(point) <= 1) return point;
  }
}

// Weights 1, 0, 3 and a draw of 0.5 leave 2, then 1, then -2, so the result is 2. Returns -1 if no
// weight is positive.
int Random::NextWeighted(std::span<const float> weights) {
  float total = 0;
  for (const float weight : weights) total += std::max(weight, 0.0f);
  float left = NextValue() * total;
  int chosen = -1;
  for (int i = 0; i < int(weights.size()) && left >= 0; ++i) {
    if (weights[i] <= 0) continue;
    chosen = i;
    left -= weights[i];
  }
  return chosen;
}
