#pragma once

enum class Match3BoosterType;

// Reads from the settings at which level something unlocks.
namespace UnlockLevels {

// Returns the level that unlocks the booster. If the settings have none, returns a number that no player reaches.
int Of(Match3BoosterType booster);

}  // namespace UnlockLevels
