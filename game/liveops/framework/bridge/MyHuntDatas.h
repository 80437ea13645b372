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
  // Text keys. The second text contains the target, as in "Launch {0} propellers today".
  std::string HuntName{};
  std::string HuntHintText{};
  // The paths of three pictures and of a template with a hint. They are loaded only when they are shown.
  std::string iconSprite{};
  std::string PanelHuntSprite{};
  std::string TargetHuntSprite{};
  std::string hintObject{};
};

// The hunts of one week, from a file in content/collections/hunts/.
struct MyHuntDatas {
  static void Describe(Description<MyHuntDatas>& type);
  // These two return the value from the content server, or the built-in one if the server has none. If the week has no
  // hunt of this kind, they return Monday's value.
  int TargetValue(DailyHuntEnum huntType) const;
  const std::vector<HuntRewardData>& _RewardData(DailyHuntEnum huntType) const;
  int HuntDataCount() const { return int(MyHuntData.size()); }

  int weekIndex = 0;
  // One hunt for each day, from Monday on.
  std::array<HuntData, 7> MyHuntData;
};
