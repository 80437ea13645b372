#pragma once

// The main levels, which every player wins one after the other.
namespace LevelCatalogue {

bool Has(int levelNo);
// Whether the player has at least `count` levels left to win.
bool HasLevelsLeft(int count = 1);

}  // namespace LevelCatalogue
