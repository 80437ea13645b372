#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Color.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct ChestHolder;

struct FortuneData {
  static void Describe(Description<FortuneData>& type);

  int chestNo = 0;
  int targetAmount = 0;
  std::vector<ItemAmountPair> item;
};

// One track: a chest for each level, and its looks. The pictures are paths, as the tracks are known all the time and
// their atlas is needed only in the popup.
struct HenryFortuneData {
  static void Describe(Description<HenryFortuneData>& type);

  int TotalLevels() const { return int(m_data.size()); }
  // 0 past the last level.
  int TargetAmount(int level) const { return level >= 0 && level < TotalLevels() ? m_data[level].targetAmount : 0; }
  const std::vector<ItemAmountPair>& Rewards(int level) const { return m_data[level].item; }
  // Of the levels `from` up to but not `to`, equal items summed.
  std::vector<ItemAmountPair> SummedRewards(int from, int to) const;
  // A chest without an item or a target is passed over.
  void Apply(const std::vector<ChestHolder>& served);

  std::vector<FortuneData> m_data;
  FortuneType fortuneType{};
  // A term.
  std::string displayName;
  // Empty for the free track.
  std::string product;
  std::string mainBG;
  std::string headerBG;
  std::string island;
  std::string chestClosed;
  std::string chestOpen;
  Color titleOutline;
};
