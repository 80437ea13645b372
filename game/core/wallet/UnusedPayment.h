#pragma once

#include <optional>
#include <string>
#include <string_view>

// Coins that the player has paid for what only the running process holds, such as more moves in his level. Should the
// game end before he has made any use of it, the next start gives them back.
namespace UnusedPayment {

struct Payment {
  int coins = 0;
  // The term of what was bought.
  std::string name;
};

// In the frame that takes the coins.
void Note(int coins, std::string_view name);
// He uses it, or leaves it of his own will.
void Forget();
bool IsNoted();
// In the frame that pays it back.
std::optional<Payment> Take();

}  // namespace UnusedPayment
