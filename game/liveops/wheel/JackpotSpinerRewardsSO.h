#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "game/liveops/eventdata/EventTables.h"

// One wheel: its prizes and its looks. It has ten slots, and the first one is the jackpot.
struct JackpotSpinerRewardsSO {
  static constexpr int kSlots = 10;
  static constexpr int kJackpotSlot = 0;

  static void Describe(Description<JackpotSpinerRewardsSO>& type);

  // Returns the slots that the content server has sent, if they are valid. Otherwise returns the wheel's own.
  const std::vector<RewardPercentagePair>& _rewardData() const;
  ItemAmountPair GetReward(int index) const { return _rewardData()[index].reward; }
  int GetPercentage(int index) const { return _rewardData()[index].rewardPercentage; }
  int RewardCount() const { return int(_rewardData().size()); }
  std::vector<int> Percentages() const;
  int GetRewardIndexBasedOnPercentage() const;

  // Draws a slot. Tries the slots from the last to the first, again and again, until one is taken. In one try, a slot
  // with the percentage 20 is taken in 21 of 100 cases. The jackpot has half of its chance, or none if the wheel
  // doesn't pay it.
  int DrawSlot() const;
  // Returns how likely DrawSlot returns each slot, from 0 to 1. That is not the slot's percentage, because the slots
  // that are tried first have an advantage.
  std::vector<double> Odds() const;
  // Returns Odds in whole percent. They always add up to 100.
  std::vector<int> ShownOdds() const;
  bool PaysJackpot() const { return SpinnerType == ZUR_Spinner::Purchase; }

  ZUR_Spinner SpinnerType{};
  // These two are text keys.
  std::string spinnerName;
  std::string tabName;
  std::vector<RewardPercentagePair> m_rewards;
  SpritePtr wheelImage;
  SpritePtr mainBG;
  // The picture of the wheel's rim.
  SpritePtr mainInnerBG;
  SpritePtr headerBG;
  SpritePtr stand;
  SpritePtr crest;
  // The colour of the title's outline.
  Color textHeader;
};

struct SpinWheelTypeBinder {
  static void Describe(Description<SpinWheelTypeBinder>& type);

  ZUR_Spinner spinWheelType{};
  std::shared_ptr<JackpotSpinerRewardsSO> spinWheelSO;
};

struct SpinWheelBinderSO {
  static void Describe(Description<SpinWheelBinderSO>& type);

  // Returns null if there is no wheel of this kind.
  const JackpotSpinerRewardsSO* GetSpinWheelSO(ZUR_Spinner spinWheelType) const;

  std::vector<SpinWheelTypeBinder> _spinWheelTypeBinders;
};
