#pragma once

#include <string>

struct ItemAmountPair;

// How packs, the bubbles that promise rewards and the screens that hand them out write an amount: timed items by the
// hour where they are whole ("6h").
std::string RewardAmount(const ItemAmountPair& pair);
