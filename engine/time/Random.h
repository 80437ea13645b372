#pragma once

#include <cstdint>
#include <iterator>
#include <span>
#include <utility>

#include "engine/math/Vec.h"

// Random numbers. With the same Setup::seed they are the same in every run and on every machine.
//
// The static functions draw from one series that the whole game shares, even if you call them through an object. If you
// need numbers that are always the same, or must not change what the rest of the game draws, create `Random own(seed)`
// and call the functions that begin with Next.
class Random {
 public:
  // Returns a number from `least` to `end` - 1, or `least` if the two are equal.
  static int Range(int least, int end) { return Shared().Next(least, end); }
  // Returns a number from `least` to `most`, both included.
  static float Range(float least, float most) { return Shared().Next(least, most); }
  // Returns a number from 0 to 1, both included.
  static float Value() { return Shared().NextValue(); }
  // Returns true with this probability: never for 0, always for 1.
  static bool Chance(float probability) { return Shared().NextChance(probability); }
  static Vec2 InCircle() { return Shared().NextInCircle(); }
  // Returns a random index. With the weights {1, 3}, 1 comes three times as often as 0. Returns -1 if no weight is
  // above 0.
  static int Weighted(std::span<const float> weights) { return Shared().NextWeighted(weights); }
  // Returns a random element. The list must not be empty.
  template <class List>
  static decltype(auto) Pick(List& list) {
    return *std::next(std::begin(list), Range(0, int(std::size(list))));
  }
  // Draws from a second series, so that shuffling doesn't change what the other functions draw.
  template <class List>
  static void Shuffle(List& list) {
    Shuffling().NextShuffle(list);
  }

  // With the same seed, each `stream` produces an independent series.
  explicit Random(uint64_t seed, uint64_t stream = 0);

  int Next(int least, int end);
  float Next(float least, float most) { return Lerp(least, most, NextValue()); }
  float NextValue();
  bool NextChance(float probability);
  // Returns a point that is at most 1 away from (0, 0).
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
