#pragma once

#include "engine/time/Random.h"

// The board's list shuffle. It draws from a series of its own, so shuffling changes no other draw.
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
