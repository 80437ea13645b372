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

// One track: its chests and its looks. The functions call a chest's index its level, from 0 on.
// The pictures are stored as paths. The tracks stay in memory all the time, but the pictures are needed only while the
// window is open.
struct HenryFortuneData {
  static void Describe(Description<HenryFortuneData>& type);

  int TotalLevels() const { return int(m_data.size()); }
  // Returns how many candies the chest needs, or 0 if there is no such chest.
  int TargetAmount(int level) const { return level >= 0 && level < TotalLevels() ? m_data[level].targetAmount : 0; }
  const std::vector<ItemAmountPair>& Rewards(int level) const { return m_data[level].item; }
  // Returns the rewards of the chests from `from` to `to` - 1. Items of the same kind are added up.
  std::vector<ItemAmountPair> SummedRewards(int from, int to) const;
  // Takes over the chests that the content server has sent. Ignores chests without rewards or without a target.
  void Apply(const std::vector<ChestHolder>& served);

  std::vector<FortuneData> m_data;
  FortuneType fortuneType{};
  // A text key.
  std::string displayName;
  // The track's product in the app store. Empty for the free track.
  std::string product;
  std::string mainBG;
  std::string headerBG;
  std::string island;
  std::string chestClosed;
  std::string chestOpen;
  Color titleOutline;
};
