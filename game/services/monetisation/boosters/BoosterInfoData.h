#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Text;
enum class Match3BoosterType;
struct Sprite;

struct BoosterInfo {
  static void Describe(Description<BoosterInfo>& type);

  Match3BoosterType boosterType{};
  int price = 0;
  int buyableAmount = 0;
  std::shared_ptr<const Sprite> regularImage;
  std::shared_ptr<const Sprite> whiteStrokeImage;
};

// The prices, amounts and pictures of the boosters in content/collections/BoosterInfo.json. A booster that is not in
// this file has a price and an amount of 0, and no picture.
struct BoosterInfoData {
  static void Describe(Description<BoosterInfoData>& type);
  static BoosterInfoData Get();
  // Writes the booster's name into `title`, and what it does into `info`.
  static void Explain(Match3BoosterType booster, Text& title, Text& info);

  int BoosterPrice(Match3BoosterType booster) const { return Of(booster).price; }
  int BuyableAmount(Match3BoosterType booster) const { return Of(booster).buyableAmount; }
  std::shared_ptr<const Sprite> GetSprite_Regular(Match3BoosterType booster) const { return Of(booster).regularImage; }
  std::shared_ptr<const Sprite> GetSprite_WhiteStroke(Match3BoosterType booster) const {
    return Of(booster).whiteStrokeImage;
  }
  BoosterInfo Of(Match3BoosterType booster) const;

  std::vector<BoosterInfo> m_boostersInfo;
};
