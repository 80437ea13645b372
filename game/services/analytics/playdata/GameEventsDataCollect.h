#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "game/services/analytics/playdata/PlayData.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct GrantedBoosters {
  static void Describe(Description<GrantedBoosters>& type);

  int MultiColorBooster = 0;
  int BombRocket = 0;
  int Propeller = 0;
  int Mallet = 0;
  int MagicWand = 0;
  int MultiRocket = 0;
  int TNT = 0;
  int OutOfMoves = 0;
};

struct GrantedBoosterTimes {
  static void Describe(Description<GrantedBoosterTimes>& type);

  int MultiColorBooster_Infinite = 0;
  int BombRocket_Infinite = 0;
  int Propeller_Infinite = 0;
};

struct EventStructure {
  static void Describe(Description<EventStructure>& type);

  std::string EventName;
  int Level = 0;
  int Coins = 0;
  int InfiniteHeartTime = 0;
  GrantedBoosters Boosters;
  GrantedBoosterTimes InfiniteBoosters;
  int Cards = 0;
  std::string RewardGrantedString;
};

// Adds up what each live event or offer has given the player since the last won level. If there are more than
// MaxDocCount entries, the rest is dropped.
class GameEventsDataCollect {
 public:
  static constexpr char All_EventDataKey[] = "All_EventDataKey";
  static constexpr char KeyFormat[] = "ERC_{0}";
  static constexpr char AllDataSaveKey[] = "TestDocEventsDataKey";
  static constexpr size_t MaxDocCount = 30;
  static inline bool ModuleFunctional = true;

  // `RewardGrantedString` says why the rewards were given, for example "Reset_date_..". If it is missing, the time is
  // noted instead.
  static void AddEventRewardData(std::string_view EventName, const std::vector<ItemAmountPair>& rewards,
                                 std::optional<std::string> RewardGrantedString = {});
  static bool HasData() { return !_EventStructure_List.empty(); }

  static void InitOfflineSavedData();
  // Stores the present entries as a batch. Returns all stored batches, also those of earlier levels.
  static PlayDataBatch SaveDataToDictionary();
  // DeleteAllData deletes the stored batches, DeleteData the present entries.
  static void DeleteAllData();
  static void DeleteData();

 private:
  static inline std::vector<EventStructure> _EventStructure_List;
};
