#pragma once

#include <cstdint>
#include <iterator>
#include <span>
#include <utility>

#include "engine/math/Vec.h"

// Chance that repeats with Setup::seed, on every machine.
//
// The static functions draw from the game's shared series, also when they are called through an object. Who needs a
// fixed series, or must leave the shared one alone, makes `Random own(seed)` and calls the functions named Next...
class Random {
 public:
  // From `least` to `end` - 1; `least` when they are equal.
  static int Range(int least, int end) { return Shared().Next(least, end); }
  // From `least` to `most`, both included.
  static float Range(float least, float most) { return Shared().Next(least, most); }
  // From 0 to 1, both ends included.
  static float Value() { return Shared().NextValue(); }
  // Never for 0, always for 1.
  static bool Chance(float probability) { return Shared().NextChance(probability); }
  static Vec2 InCircle() { return Shared().NextInCircle(); }
  // An index, each as likely as its weight; -1 when no weight is above 0.
  static int Weighted(std::span<const float> weights) { return Shared().NextWeighted(weights); }
  // The list must not be empty.
  template <class List>
  static decltype(auto) Pick(List& list) {
    return *std::next(std::begin(list), Range(0, int(std::size(list))));
  }
  // Draws from a second series of the same seed, so shuffling changes no other draw.
  template <class List>
  static void Shuffle(List& list) {
    Shuffling().NextShuffle(list);
  }

  // Series of one seed and different streams have nothing to do with each other.
  explicit Random(uint64_t seed, uint64_t stream = 0);

  int Next(int least, int end);
  float Next(float least, float most) { return Lerp(least, most, NextValue()); }
  float NextValue();
  bool NextChance(float probability);
  // Within a radius of 1.
  Vec2 NextInCircle();
  int NextWeighted(std::span<const float> weights);
  uint64_t NextBits();
  template <class List>
  void NextShuffle(List& list) {
    for (int count = int(std::size(list)); count > 1; --count) {
      std::iter_swap(std::begin(list) + (count - 1), std::begin(list) + Next(0, count));
    }
  }

 private:
  static Random& Shared();
  static Random& Shuffling();

  uint64_t state;
};
