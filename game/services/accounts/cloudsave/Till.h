#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/device/Purchases.h"

// What is sold to a player once can be paid for on one of his devices at a time. Who goes to the till enters that in
// the cloud copy, and his other devices sell it only when he has left it without paying.
namespace Till {

// Tells why he may not pay for it; none when he may, also when the cloud gives no answer.
Promise<std::optional<PurchaseFailure>> Enter(const std::string& product, std::function<bool()> isBought);
// The player has left the till without paying.
void Leave(const std::string& product);

}  // namespace Till
