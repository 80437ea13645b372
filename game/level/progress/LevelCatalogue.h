#pragma once

// The levels that a player can meet one after the other.
namespace LevelCatalogue {

bool Has(int levelNo);
// Whether there is a next level for this player, or so many of them.
bool HasLevelsLeft(int count = 1);

}  // namespace LevelCatalogue
