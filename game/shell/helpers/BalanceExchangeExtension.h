#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "game/core/items/ExchangeDataBase.h"

// Helps to show a reward or a price. For boosters, SubType is the number in reward packs here: 1 is bomb and rocket, 5
// is the magic wand. It isn't a Match3BoosterType.
namespace BalanceExchangeExtension {

// Returns null for an item without an icon.
SpritePtr GetSprite(const ExchangeDataBase& exchange);
// Returns "250", or "x3" for stars and boosters. For an item that runs for some time, returns "[[timespan]]", which the
// label replaces by the time.
std::string GetValueAsLocalizedKey(const ExchangeDataBase& exchange);
inline bool IsTimeSpanValue(const ExchangeDataBase& exchange) { return exchange.Type == ExchangeTypeEnum::Unlimited; }
// Whether the item can be offered to the player. A booster can only be offered after the tutorial in which the player
// gets it.
bool IsUnlocked(const ExchangeDataBase& exchange);

}  // namespace BalanceExchangeExtension
