#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// What the player has paid for something that only the running process holds, such as more moves in his level. Should
// the game end before he has made any use of it, the next start gives it back. The same holds for what he has earned by
// watching a video to its end, until it is given.
namespace UnusedPayment {

enum class By { Coins, Video };

struct Payment {
  std::vector<ItemAmountPair> items;
  // The term of what was bought.
  std::string name;
};

// In the frame that takes it from the wallet.
void Note(const std::vector<ItemAmountPair>& items, std::string_view name);
// The same for coins. They count as spent (GameDelegates::onCoinsUsedInGame) once they can no longer come back.
void NoteCoins(int price, std::string_view name);
void NoteVideo(const std::vector<ItemAmountPair>& items);
// He makes use of it on a board. Only if that counts as never begun it comes back: it is then unused again.
void Use();
void Restore();
// What is used in the same moment, such as a tool. A negative amount has missed and is his again.
void NoteUsed(const ItemAmountPair& item, std::string_view name);
// It is used up, with all that was used before, or left of his own will; a video's gift is given.
void Forget(By by = By::Coins);
bool IsNoted(By by = By::Coins);
// Of any kind, used or not.
bool IsAnyNoted();
// In the frame that pays it back.
std::optional<Payment> Take(By by = By::Coins);

}  // namespace UnusedPayment
