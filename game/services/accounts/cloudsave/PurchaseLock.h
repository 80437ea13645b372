#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/Purchases.h"

// Some products are sold to a player only once. A device locks such a product in the cloud save before the player pays,
// and meanwhile the player's other devices do not sell it.
namespace PurchaseLock {

// Locks the product for this device. Returns nullopt if the player may pay now, also if the cloud does not answer.
// Otherwise returns the reason. `isBought` tells whether the player has the product by now, from another device.
Promise<std::optional<PurchaseFailure>> Acquire(const std::string& product, std::function<bool()> isBought);
// Call this when the player has left the store without paying.
void Release(const std::string& product);

}  // namespace PurchaseLock
