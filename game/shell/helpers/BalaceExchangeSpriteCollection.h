#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/core/items/ExchangeDataBase.h"

// The icons of rewards and prices.
struct BalaceExchangeSpriteCollection {
  static constexpr char kPath[] = "ExchangeSpriteCollection";

  struct ExchangeSprite {
    static void Describe(Description<ExchangeSprite>& type);

    ExchangeTypeEnum Type = ExchangeTypeEnum::None;
    int SubType = 0;
    SpritePtr Sprite;
  };

  static void Describe(Description<BalaceExchangeSpriteCollection>& type);

  // Sorts the icons by Type, then by SubType.
  void Sort();

  std::vector<ExchangeSprite> ExchangeSprites;
};
