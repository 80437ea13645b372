#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/objects/Enum.h"

enum class RewardableItemEnum;

template <class T>
class Description;

NAMED_ENUM(DailyHuntEnum, ExtraCombo, PopularPropeller, Streak, BlastingBomb, MovesAddOn, MultiColorBooster, Superstar);

struct HuntRewardData {
  static void Describe(Description<HuntRewardData>& type);

  RewardableItemEnum RewardKey{};
  int RewardAmount = 0;
};

struct HuntData {
  static void Describe(Description<HuntData>& type);

  DailyHuntEnum huntType = DailyHuntEnum::ExtraCombo;
  int targetAmount = 0;
  std::vector<HuntRewardData> RewardData{};
  // Terms; the second takes the target.
  std::string HuntName{};
  std::string HuntHintText{};
  // Paths, so that nothing is loaded before it is shown.
  std::string iconSprite{};
  std::string PanelHuntSprite{};
  std::string TargetHuntSprite{};
  std::string hintObject{};
};

// A week of hunts: a file of content/collections/hunts/.
struct MyHuntDatas {
  static void Describe(Description<MyHuntDatas>& type);
  // The served sheet wins over what is built in. A kind that the week lacks answers Monday's.
  int TargetValue(DailyHuntEnum huntType) const;
  const std::vector<HuntRewardData>& _RewardData(DailyHuntEnum huntType) const;
  int HuntDataCount() const { return int(MyHuntData.size()); }

  int weekIndex = 0;
  // From Monday on.
  std::array<HuntData, 7> MyHuntData;
};
