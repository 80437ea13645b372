#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What the player has paid for something that only the running process holds, such as more moves in his level. Should
// the game end before he has made any use of it, the next start gives it back.
namespace UnusedPayment {

struct Payment {
  std::vector<ItemAmountPair> items;
  // The term of what was bought.
  std::string name;
};

// In the frame that takes it from the wallet.
void Note(const std::vector<ItemAmountPair>& items, std::string_view name);
// He uses it, or leaves it of his own will.
void Forget();
bool IsNoted();
// In the frame that pays it back.
std::optional<Payment> Take();

}  // namespace UnusedPayment
