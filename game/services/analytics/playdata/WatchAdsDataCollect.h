#pragma once

#include <string_view>
#include <vector>

#include "game/core/items/WatchAdTypes.h"
#include "game/services/analytics/playdata/PlayData.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct SignleWatchAdStructure {
  static void Describe(Description<SignleWatchAdStructure>& type);

  std::string WatchAd_Name;
  int Level_No = 0;
  bool Video_ads_available = false;
  bool Video_ads_started = false;
  bool Video_ads_watch = false;
  std::string Rewards_Granted;
  std::string ShowAdDate;
};

struct WatchAdsStructure {
  static void Describe(Description<WatchAdsStructure>& type);

  std::vector<SignleWatchAdStructure> list;
};

// A list of the rewarded ads that the player has watched to the end. If there are more than MaxDocCount, the rest is
// dropped.
class WatchAdsDataCollect {
 public:
  static constexpr int LevelWriteGap = 1;
  static constexpr size_t MaxDocCount = 10;
  static inline bool ModuleFunctional = true;

  static void AddRegistryOfWatchAdLoaded(WatchAdTypes WatchedAdName);
  static void AddRegistryOfWatchAdStarted(WatchAdTypes WatchedAdName);
  static void AddRegistryOfWatchAdSucess(WatchAdTypes WatchedAdName, const std::vector<ItemAmountPair>& rewards);
  static void AddRegistryOfWatchAdFailed(WatchAdTypes WatchedAdName, std::string_view WatchAdFailedLog);

  static void InitOfflineSavedData();
  // Adds a copy of the list to the stored snapshots. Returns false if no level was won since the last ForgetHandedOver.
  static bool TakeSnapshot();
  static PlayDataBatch Snapshots();
  static void ForgetHandedOver();

 private:
  static SignleWatchAdStructure& CurrentAd(WatchAdTypes placement);

  static inline WatchAdsStructure _WatchAdsStructure;
  static inline SignleWatchAdStructure ad;
};

using TestDocEntryAdsDoc = WatchAdsDataCollect;
