#pragma once

#include "engine/time/Random.h"

// Shuffles lists for the board. The first function draws from random numbers that only shuffles use, so it doesn't
// change other random choices. The second one always gives the same order for the same seed.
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
