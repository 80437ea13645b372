#pragma once

#include <string_view>

#include "game/services/analytics/playdata/LevelStructure.h"
#include "game/services/analytics/playdata/PlayData.h"

struct BalanceChange;

// The balance at the end, and what was spent and collected.
struct AreaCounts {
  static void Describe(Description<AreaCounts>& type);

  int Total = 0;
  int Used = 0;
  int Col = 0;
};

struct AreaBoosterCounts {
  static void Describe(Description<AreaBoosterCounts>& type);

  std::string Id;
  AreaCounts Data;
};

struct AreaPurchases {
  static void Describe(Description<AreaPurchases>& type);

  std::vector<IdCount> Click;
  std::vector<IdCount> Buy;
};

struct AreaDataDocStructure {
  static void Describe(Description<AreaDataDocStructure>& type);

  AreaCounts Coins;
  AreaCounts Stars;
  std::vector<AreaBoosterCounts> Boosters;
  AreaPurchases InApp;
  std::string AreaCompleteDate;
};

// The play data of the area that is being restored. Finished ones wait in a map until they can be handed over.
class TestDocEntryAreaDoc {
 public:
  static constexpr char AREA_DOC_KEY[] = "AC_";
  static constexpr char AREA_DOC_DICT_KEY[] = "AC_Dict";

  // AddEntry stores the record. A product is listed once.
  static void AddEntry(const BalanceChange& entry);
  static void AddEntry(std::string_view inAppIdClick, std::string_view inAppIdBuy);
  // The wallet's balances, and the date.
  static void FinalFieldEntry();
  static std::string GetDocJson();

  static void SaveToOfflineDict(int areaNo);
  // The waiting areas, and this one.
  static PlayDataBatch GetDocDataToWriteOnFirebase(int areaNo);
  static void DeleteOfflineDict();

  static void InitOfflineSavedData();
  static void Init() { _areaDataDoc = {}; }
  static void Save();
  static void Delete();
  static void Reset();

 private:
  static AreaCounts& CountsOf(const std::string& boosterId);

  static inline AreaDataDocStructure _areaDataDoc;
  static inline PlayDataBatch _offlineDataDict;
};
