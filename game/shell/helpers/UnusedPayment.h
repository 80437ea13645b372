#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What the player has paid for something that has not arrived yet, such as more moves in his level, and what he has
// earned by watching a video to its end, until it is given. Should the game end before, the next start gives it back.
namespace UnusedPayment {

enum class By { Coins, Video };

struct Payment {
  std::vector<ItemAmountPair> items;
  // The term of what was bought.
  std::string name;
};

// In the frame that takes it from the wallet.
void Note(const std::vector<ItemAmountPair>& items, std::string_view name);
// Notes a payment in coins. They count as spent (GameDelegates::onCoinsUsedInGame) once they can no longer come back.
void NoteCoins(int price, std::string_view name);
void NoteVideo(const std::vector<ItemAmountPair>& items);
// What was paid for is there, or the video's gift is given.
void Forget(By by = By::Coins);
bool IsNoted(By by = By::Coins);
bool IsAnyNoted();
// In the frame that pays it back.
std::optional<Payment> Take(By by = By::Coins);

}  // namespace UnusedPayment
