#pragma once

#include <memory>
#include <vector>

#include "game/liveops/eventdata/EventKinds.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct DishHarvestSheetData;

// The harvest's three tracks. The first one is free, the others are bought for a week.
NAMED_ENUM(BoosterHarvestType, BoosterHarvest, CoinHarvest, PremiumHarvest);

// The cells of the harvest's track, in their order. The last one is the grand prize.
struct HarvestDataFile {
  using Rewards = std::vector<ItemAmountPair>;

  // One cell with its target and its rewards. Rewards from the content server replace those of the file. The server's
  // target does so only while the harvest's panel is open.
  class HarvestData {
   public:
    static void Describe(Description<HarvestData>& type);

    HarvestData() = default;
    HarvestData(int index, int target, MyHarvestType kind)
        : index(index), RewardCellTarget(target), HarvestType(kind) {}

    int _RewardCellTarget() const;
    const Rewards& _NormalRewardData() const { return RewardsIn(SidePanels::MainPanel, NormalRewardData); }
    const Rewards& _CoinRewardData() const { return RewardsIn(SidePanels::Coin, CoinRewardData); }
    const Rewards& _PremiumRewardData() const { return RewardsIn(SidePanels::Booster, PremiumRewardData); }
    const Rewards& RewardsOf(BoosterHarvestType track) const;

   private:
    const DishHarvestSheetData* Served(SidePanels row) const;
    const Rewards& RewardsIn(SidePanels row, const Rewards& own) const;

    int index = 0;
    int RewardCellTarget = 0;
    MyHarvestType HarvestType{};
    Rewards NormalRewardData;
    Rewards CoinRewardData;
    Rewards PremiumRewardData;
  };

  static void Describe(Description<HarvestDataFile>& type);
  static std::shared_ptr<const HarvestDataFile> Load();

  // Returns a cell by its number, counted from 1, or null if there is no such cell.
  const HarvestData* Cell(int id) const;
  int CellCount() const { return int(MyHarvestData.size()); }
  bool IsAllMissionComplete() const;

  std::vector<HarvestData> MyHarvestData;
};
