#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "game/liveops/eventdata/EventTables.h"

// One wheel: its ten slots, of which the first is the jackpot, and its looks.
struct JackpotSpinerRewardsSO {
  static constexpr int kSlots = 10;
  static constexpr int kJackpotSlot = 0;

  static void Describe(Description<JackpotSpinerRewardsSO>& type);

  // The server's row if it is sound, else the wheel's own.
  const std::vector<RewardPercentagePair>& _rewardData() const;
  ItemAmountPair GetReward(int index) const { return _rewardData()[index].reward; }
  int GetPercentage(int index) const { return _rewardData()[index].rewardPercentage; }
  int RewardCount() const { return int(_rewardData().size()); }
  std::vector<int> Percentages() const;
  int GetRewardIndexBasedOnPercentage() const;

  // The slots are tried from the last to the first, round after round, until one accepts.
  int DrawSlot() const;
  // How likely DrawSlot gives each slot, from 0 to 1. The percentages are only the chances of one try.
  std::vector<double> Odds() const;
  // The odds in whole per cent, which add up to 100.
  std::vector<int> ShownOdds() const;
  bool PaysJackpot() const { return SpinnerType == ZUR_Spinner::Purchase; }

  ZUR_Spinner SpinnerType{};
  // Terms.
  std::string spinnerName;
  std::string tabName;
  std::vector<RewardPercentagePair> m_rewards;
  SpritePtr wheelImage;
  SpritePtr mainBG;
  // The rim.
  SpritePtr mainInnerBG;
  SpritePtr headerBG;
  SpritePtr stand;
  SpritePtr crest;
  // The title's outline.
  Color textHeader;
};

struct SpinWheelTypeBinder {
  static void Describe(Description<SpinWheelTypeBinder>& type);

  ZUR_Spinner spinWheelType{};
  std::shared_ptr<JackpotSpinerRewardsSO> spinWheelSO;
};

struct SpinWheelBinderSO {
  static void Describe(Description<SpinWheelBinderSO>& type);

  // None for a kind without a wheel of its own.
  const JackpotSpinerRewardsSO* GetSpinWheelSO(ZUR_Spinner spinWheelType) const;

  std::vector<SpinWheelTypeBinder> _spinWheelTypeBinders;
};
