#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

// Stores what the player has paid for something that hasn't arrived yet, such as more moves in a level. Also stores
// what the player has earned with a video but not received yet. If the game ends in between, its next start pays all
// this back.
namespace UnusedPayment {

enum class By { Coins, Video };

struct Payment {
  std::vector<ItemAmountPair> items;
  // The text key of what was bought.
  std::string name;
};

// Call this in the frame in which the price is taken from the wallet. Otherwise the price would be lost if the game
// ended in between.
void Note(const std::vector<ItemAmountPair>& items, std::string_view name);
// Like Note, for a price in coins. The coins only count as spent (GameDelegates::onCoinsUsedInGame) when Forget is
// called, because until then they can be paid back.
void NoteCoins(int price, std::string_view name);
void NoteVideo(const std::vector<ItemAmountPair>& items);
// Call this when the player has received what was bought, or the reward for the video.
void Forget(By by = By::Coins);
bool IsNoted(By by = By::Coins);
bool IsAnyNoted();
// Returns the stored payment and deletes it. Pay it back in the same frame. Returns nullopt if there is none.
std::optional<Payment> Take(By by = By::Coins);

}  // namespace UnusedPayment
