/*
 * Describes a list of icons, each found by its Type and SubType, to the content system, and can
 * put that list in order.
 */
#include "game/shell/helpers/BalaceExchangeSpriteCollection.h"

#include <algorithm>

#include "engine/files/Assets.h"

CHECK_CONTENT(BalaceExchangeSpriteCollection::kPath, BalaceExchangeSpriteCollection);

void BalaceExchangeSpriteCollection::ExchangeSprite::Describe(Description<ExchangeSprite>& type) {
  type.Field("Type", &BalaceExchangeSpriteCollection::ExchangeSprite::Type)
      .Field("SubType", &BalaceExchangeSpriteCollection::ExchangeSprite::SubType)
      .Field("Sprite", &BalaceExchangeSpriteCollection::ExchangeSprite::Sprite);
}

void BalaceExchangeSpriteCollection::Describe(Description<BalaceExchangeSpriteCollection>& type) {
  type.Field("ExchangeSprites", &BalaceExchangeSpriteCollection::ExchangeSprites);
}

void BalaceExchangeSpriteCollection::Sort() {
  // Pairs compare Type first and SubType only on a tie, so (1, 5) comes before (2, 0). The sort
  // isn't stable: entries with equal pairs may change places.
  std::ranges::sort(ExchangeSprites, {},
                    [](const ExchangeSprite& entry) { return std::pair(entry.Type, entry.SubType); });
}
