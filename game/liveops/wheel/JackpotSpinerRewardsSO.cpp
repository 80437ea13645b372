#include "game/liveops/wheel/JackpotSpinerRewardsSO.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>

#include "engine/objects/Description.h"
#include "engine/time/Random.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"

namespace {

constexpr int kPercent = 100;
constexpr float kJackpotSecondDraw = 0.5f;

bool IsSoundWheel(const std::vector<RewardPercentagePair>& slots) {
  return int(slots.size()) == JackpotSpinerRewardsSO::kSlots &&
         std::ranges::none_of(slots, [](const RewardPercentagePair& slot) { return slot.rewardPercentage < 0; });
}

}  // namespace

void RewardPercentagePair::Describe(Description<RewardPercentagePair>& type) {
  type.Field("reward", &RewardPercentagePair::reward)
      .Field("rewardPercentage", &RewardPercentagePair::rewardPercentage);
}

void JackpotSpinerRewardsSO::Describe(Description<JackpotSpinerRewardsSO>& type) {
  using Self = JackpotSpinerRewardsSO;
  type.Field("SpinnerType", &Self::SpinnerType)
      .Field("spinnerName", &Self::spinnerName)
      .Field("tabName", &Self::tabName)
      .Field("m_rewards", &Self::m_rewards)
      .Field("wheelImage", &Self::wheelImage)
      .Field("mainBG", &Self::mainBG)
      .Field("mainInnerBG", &Self::mainInnerBG)
      .Field("headerBG", &Self::headerBG)
      .Field("stand", &Self::stand)
      .Field("crest", &Self::crest)
      .Field("textHeader", &Self::textHeader);
}

const std::vector<RewardPercentagePair>& JackpotSpinerRewardsSO::_rewardData() const {
  const SpinnerEventHandler* const handler = SpinnerEventHandler::instance;
  if (!handler || !handler->IsABTestingDataLoaded) return m_rewards;
  const std::vector<SpinWeelTypeClass>& rows = handler->_ABTestingdata.list;
  const auto row = std::ranges::find(rows, SpinnerType, &SpinWeelTypeClass::SpinnerType);
  return row != rows.end() && IsSoundWheel(row->list) ? row->list : m_rewards;
}

std::vector<int> JackpotSpinerRewardsSO::Percentages() const {
  std::vector<int> percentages;
  for (const RewardPercentagePair& slot : _rewardData()) percentages.push_back(slot.rewardPercentage);
  return percentages;
}

int JackpotSpinerRewardsSO::GetRewardIndexBasedOnPercentage() const {
  int left = Random::Range(0, kPercent);
  for (int slot = 0; slot < RewardCount(); ++slot) {
    left -= GetPercentage(slot);
    if (left < 0) return slot;
  }
  return 0;
}

int JackpotSpinerRewardsSO::DrawSlot() const {
  const std::vector<int> percentages = Percentages();
  for (;;) {
    for (int slot = RewardCount() - 1; slot >= 0; --slot) {
      if (percentages[slot] < Random::Range(0, kPercent)) continue;
      if (slot != kJackpotSlot || (PaysJackpot() && Random::Value() < kJackpotSecondDraw)) return slot;
    }
  }
}

std::vector<double> JackpotSpinerRewardsSO::Odds() const {
  std::vector<double> odds(RewardCount());
  double allDeclined = 1;
  for (int slot = RewardCount() - 1; slot >= 0; --slot) {
    double accepts = std::min((GetPercentage(slot) + 1.0) / kPercent, 1.0);
    if (slot == kJackpotSlot) accepts *= PaysJackpot() ? kJackpotSecondDraw : 0;
    odds[slot] = allDeclined * accepts;
    allDeclined -= odds[slot];
  }
  for (double& share : odds) share /= 1 - allDeclined;
  return odds;
}

std::vector<int> JackpotSpinerRewardsSO::ShownOdds() const {
  std::vector<int> shown;
  std::vector<std::pair<double, int>> cutOff;
  for (const double share : Odds()) {
    const double percent = share * kPercent;
    cutOff.emplace_back(percent - std::floor(percent), int(shown.size()));
    shown.push_back(int(percent));
  }
  // The percentages above were rounded down. Give the missing ones to the slots that have lost most by rounding, so
  // that the sum is 100.
  std::ranges::sort(cutOff, std::greater());
  const int missing = kPercent - std::accumulate(shown.begin(), shown.end(), 0);
  for (int i = 0; i < missing; ++i) ++shown[cutOff[i].second];
  return shown;
}

void SpinWheelTypeBinder::Describe(Description<SpinWheelTypeBinder>& type) {
  type.Field("spinWheelType", &SpinWheelTypeBinder::spinWheelType)
      .Field("spinWheelSO", &SpinWheelTypeBinder::spinWheelSO);
}

void SpinWheelBinderSO::Describe(Description<SpinWheelBinderSO>& type) {
  type.Field("_spinWheelTypeBinders", &SpinWheelBinderSO::_spinWheelTypeBinders);
}

const JackpotSpinerRewardsSO* SpinWheelBinderSO::GetSpinWheelSO(ZUR_Spinner spinWheelType) const {
  const auto pair = std::ranges::find(_spinWheelTypeBinders, spinWheelType, &SpinWheelTypeBinder::spinWheelType);
  return pair == _spinWheelTypeBinders.end() ? nullptr : pair->spinWheelSO.get();
}
