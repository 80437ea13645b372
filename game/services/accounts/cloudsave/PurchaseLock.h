#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/Purchases.h"

// Some products are sold to a player only once. A device locks such a product in the cloud save before the player pays,
// and meanwhile the player's other devices do not sell it.
namespace PurchaseLock {

// Returns why the player must not pay now, or nullopt. Also allows it if the cloud does not answer.
Promise<std::optional<PurchaseFailure>> Acquire(const std::string& product, std::function<bool()> isBought);
// Call this when the player has left the store without paying.
void Release(const std::string& product);

}  // namespace PurchaseLock
