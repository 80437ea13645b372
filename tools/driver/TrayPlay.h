#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Game;
class ItemTile;

// The tray game with a finger.
namespace TrayPlay {

// Makes it the stored level and starts it through the loader; returns when it takes touches.
void Start(Game& game, int level);
void UntilPlaying(Game& game);

void Tap(Game& game, const ItemTile& tile);
// An order of taps that clears the running level without boosters, found by knowing every face; none when the search
// gives up. The holding row must be empty.
std::optional<std::vector<Ref<ItemTile>>> Solve();
// Taps so many tiles of that order; all of them unless said. False when there is none.
bool PlaySolution(Game& game, int taps = -1);

}  // namespace TrayPlay
