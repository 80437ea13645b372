#pragma once

#include <optional>

#include "engine/objects/Callback.h"

namespace ExtraMoves {

// For a level whose moves had run out: they fly to the counter, the play log counts them under the offer's order
// number, and hints and touches begin anew. `isDivided` lets several things fly.
void Grant(int moves, bool isDivided, std::optional<int> offerIndex = {}, Callback<> arrived = {});

}  // namespace ExtraMoves
