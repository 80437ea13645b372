/*
 * Describes the stored fields of a track, adds up rewards over a range of chests, and overwrites
 * single chests with served values. A chest's index in m_data is its level, and both loops rely on
 * that.
 */
#include "game/liveops/fortune/HenryFortuneData.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/liveops/eventdata/EventTables.h"

void FortuneData::Describe(Description<FortuneData>& type) {
  type.Field("chestNo", &FortuneData::chestNo)
      .Field("targetAmount", &FortuneData::targetAmount)
      .Field("item", &FortuneData::item);
}

void HenryFortuneData::Describe(Description<HenryFortuneData>& type) {
  using Self = HenryFortuneData;
  type.Field("m_data", &Self::m_data)
      .Field("fortuneType", &Self::fortuneType)
      .Field("displayName", &Self::displayName)
      .Field("product", &Self::product)
      .Field("mainBG", &Self::mainBG)
      .Field("headerBG", &Self::headerBG)
      .Field("island", &Self::island)
      .Field("chestClosed", &Self::chestClosed)
      .Field("chestOpen", &Self::chestOpen)
      .Field("titleOutline", &Self::titleOutline);
}

std::vector<ItemAmountPair> HenryFortuneData::SummedRewards(int from, int to) const {
  std::vector<ItemAmountPair> sum;
  // The range is cut to the chests that exist: with 5 chests, from -1 to 9 sums levels 0 to 4. An
  // empty range gives an empty list.
  for (int level = std::max(from, 0); level < std::min(to, TotalLevels()); ++level) {
    for (const ItemAmountPair& reward : Rewards(level)) {
      const auto same = std::ranges::find(sum, reward.itemType, &ItemAmountPair::itemType);
      same == sum.end() ? sum.push_back(reward) : void(same->amount += reward.amount);
    }
  }
  return sum;
}

void HenryFortuneData::Apply(const std::vector<ChestHolder>& served) {
  for (int level = 0; level < TotalLevels(); ++level) {
    const auto chest = std::ranges::find(served, level, &ChestHolder::ChestNo);
    // A skipped chest keeps both its old target and its old rewards, so the two always change
    // together. Served chests count from 0, as levels do.
    if (chest == served.end() || chest->list.empty() || chest->TargetCapCount <= 0) continue;
    m_data[level].targetAmount = chest->TargetCapCount;
    m_data[level].item = chest->list;
  }
}
