#pragma once

#include <optional>

#include "engine/objects/Callback.h"

namespace ExtraMoves {

// Adds moves to a level that has run out of them, and resets the hints and the player's selection. With `isDivided`, up
// to three things fly to the counter instead of one. `offerIndex` tells the play log which offer it was. `arrived` runs
// when the moves have reached the counter.
void Grant(int moves, bool isDivided, std::optional<int> offerIndex = {}, Callback<> arrived = {});

}  // namespace ExtraMoves
