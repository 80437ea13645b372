#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "game/core/items/ExchangeDataBase.h"

// How a reward or a price is shown. Boosters have the numbers of reward packs here, not those of Match3BoosterType.
namespace BalanceExchangeExtension {

// None for an item without an icon.
SpritePtr GetSprite(const ExchangeDataBase& exchange);
// "250", "x3", or "[[timespan]]" for a localised label to fill.
std::string GetValueAsLocalizedKey(const ExchangeDataBase& exchange);
inline bool IsTimeSpanValue(const ExchangeDataBase& exchange) { return exchange.Type == ExchangeTypeEnum::Unlimited; }
// Whether it may be offered: a booster only after the tutorial that hands it out.
bool IsUnlocked(const ExchangeDataBase& exchange);

}  // namespace BalanceExchangeExtension
