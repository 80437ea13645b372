#pragma once

enum class Match3BoosterType;

// The levels from which things are there, as the settings have them.
namespace UnlockLevels {

// Out of reach for a booster that has none.
int Of(Match3BoosterType booster);

}  // namespace UnlockLevels
