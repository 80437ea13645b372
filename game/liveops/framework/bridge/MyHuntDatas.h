#pragma once

#include <array>

#include "engine/objects/Enum.h"

template <class T>
class Description;

enum class DailyHuntEnum {
  ExtraCombo,
  PopularPropeller,
  Streak,
  BlastingBomb,
  MovesAddOn,
  MultiColorBooster,
  Superstar
};
ENUM_NAMES(DailyHuntEnum, ExtraCombo, PopularPropeller, Streak, BlastingBomb, MovesAddOn, MultiColorBooster, Superstar);

struct HuntData {
  static void Describe(Description<HuntData>& type);

  DailyHuntEnum huntType = DailyHuntEnum::ExtraCombo;
  int targetAmount = 0;
};

// A week of hunts: a file of content/collections/hunts/.
struct MyHuntDatas {
  static void Describe(Description<MyHuntDatas>& type);
  // The served sheet's target wins over the built-in one. A kind that the week lacks answers Monday's.
  int TargetValue(DailyHuntEnum huntType) const;

  int weekIndex = 0;
  // From Monday on.
  std::array<HuntData, 7> MyHuntData;
};
