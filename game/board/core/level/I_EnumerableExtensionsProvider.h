#pragma once

#include "engine/time/Random.h"

// Shuffles lists for the board. The first function draws from random numbers that only shuffles use, so it doesn't
// change other random choices. With the same seed, the second one always produces the same order.
namespace I_EnumerableExtensionsProvider {

template <class List>
void Shuffle(List& list) {
  Random::Shuffle(list);
}

template <class List>
void Shuffle(List& list, int seed) {
  Random(seed).NextShuffle(list);
}

}  // namespace I_EnumerableExtensionsProvider
