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

// content/collections/BoosterInfo.json. A booster that it lacks has no price, amount or picture.
struct BoosterInfoData {
  static void Describe(Description<BoosterInfoData>& type);
  static BoosterInfoData Get();
  // Writes the booster's name and what it does.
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
