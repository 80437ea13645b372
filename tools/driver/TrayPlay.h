#pragma once

#include <optional>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"

class Game;
class ItemTile;

// Plays the tray game with a finger.
namespace TrayPlay {

// Stores `level` as the player's level, and starts it through the loading scene. Returns when the board takes touches.
void Start(Game& game, int level);
void UntilPlaying(Game& game);

void Tap(Game& game, const ItemTile& tile);
// Returns an order of taps that clears the running level without boosters. The search also knows the tiles that are
// covered. Returns nothing if it finds no order. The holding row above the tray must be empty.
std::optional<std::vector<Ref<ItemTile>>> Solve();
// Taps the first `taps` tiles of the order that Solve returns; -1 taps all. Returns false if Solve finds no order.
bool PlaySolution(Game& game, int taps = -1);

}  // namespace TrayPlay
