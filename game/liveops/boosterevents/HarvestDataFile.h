#pragma once

#include <vector>

template <class T>
class Description;

// The cells of the harvest's track, in their order.
struct HarvestDataFile {
  struct HarvestData {
    static void Describe(Description<HarvestData>& type) {
      type.Field("RewardCellTarget", &HarvestData::RewardCellTarget);
    }

    int RewardCellTarget = 0;
  };

  static void Describe(Description<HarvestDataFile>& type) {
    type.Field("MyHarvestData", &HarvestDataFile::MyHarvestData);
  }

  std::vector<HarvestData> MyHarvestData;
};
