#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What the player has been given, from the moment it is stored until a ceremony has shown it to him. Should the game
// end in between, home tells him of it at the next start.
namespace UntoldReward {

struct Reward {
  std::vector<ItemAmountPair> items;
  // The term of what has paid.
  std::string name;
};

void Note(const std::vector<ItemAmountPair>& items, std::string_view name);
// He has seen it.
void Forget();
bool IsNoted();
// No items if there is none.
Reward Take();

}  // namespace UntoldReward
