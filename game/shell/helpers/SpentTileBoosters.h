#pragma once

#include <string_view>

// The boosters that the player has used on the open board of a tile game. If his phone closes the game there, the board
// counts as never begun, and he has them again on the next one. They go by the names under which their stock is kept.
namespace SpentTileBoosters {

void Note(std::string_view booster);
// The board is over, or left of his own will.
void Forget();
bool IsNoted();
// False if nothing was used.
bool Restore();
// How many of them come back, once: the game that keeps the stock adds them.
int TakeBack(std::string_view booster);

}  // namespace SpentTileBoosters
