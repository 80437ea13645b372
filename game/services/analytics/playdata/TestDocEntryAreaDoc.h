#pragma once

#include <string_view>

#include "game/services/analytics/playdata/LevelStructure.h"
#include "game/services/analytics/playdata/PlayData.h"

struct BalanceChange;

// The balance when the area was finished (Total), what was spent (Used) and what was collected (Col).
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

// The play data of the area that the player is restoring. Records of finished areas wait in a map until they can be
// handed over.
class TestDocEntryAreaDoc {
 public:
  static constexpr char AREA_DOC_KEY[] = "AC_";
  static constexpr char AREA_DOC_DICT_KEY[] = "AC_Dict";

  // These two add to the current area's record and store it. A product is listed only once, however often the
  // player buys it.
  static void AddEntry(const BalanceChange& entry);
  static void AddEntry(std::string_view inAppIdClick, std::string_view inAppIdBuy);
  // Notes the player's balances and the time. Call this when the area is finished.
  static void FinalFieldEntry();
  static std::string GetDocJson();

  static void SaveToOfflineDict(int areaNo);
  // Returns the records of finished areas that wait, together with the current one, which becomes number `areaNo`.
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
