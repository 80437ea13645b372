/*
 * Builds a document for the current area from balance changes and product ids, and saves it after
 * each entry, so that InitOfflineSavedData can pick it up after a restart. When the area is
 * finished, FinalFieldEntry adds the totals and the date, and GetDocDataToWriteOnFirebase files
 * the JSON in _offlineDataDict under the area's number. Reset has to come after that, because it
 * deletes the stored document.
 */
#include "game/services/analytics/playdata/TestDocEntryAreaDoc.h"

#include "engine/json/Format.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/services/DebugClass.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/AnalyticsPort.h"
#include "game/services/analytics/records/AnalyticsRecord.h"

void AreaCounts::Describe(Description<AreaCounts>& type) {
  type.Field("Total", &AreaCounts::Total).Field("Used", &AreaCounts::Used).Field("Col", &AreaCounts::Col);
}

void AreaBoosterCounts::Describe(Description<AreaBoosterCounts>& type) {
  type.Field("Id", &AreaBoosterCounts::Id).Field("Data", &AreaBoosterCounts::Data);
}

void AreaPurchases::Describe(Description<AreaPurchases>& type) {
  type.Field("Click", &AreaPurchases::Click).Field("Buy", &AreaPurchases::Buy);
}

void AreaDataDocStructure::Describe(Description<AreaDataDocStructure>& type) {
  type.Field("Coins", &AreaDataDocStructure::Coins)
      .Field("Stars", &AreaDataDocStructure::Stars)
      .Field("Boosters", &AreaDataDocStructure::Boosters)
      .Field("InApp", &AreaDataDocStructure::InApp)
      .Field("AreaCompleteDate", &AreaDataDocStructure::AreaCompleteDate);
}

void TestDocEntryAreaDoc::AddEntry(const BalanceChange& entry) {
  const auto add = [](AreaCounts& counts, int used, int collected) {
    counts.Used += used;
    counts.Col += collected;
  };
  add(_areaDataDoc.Coins, entry.usedCoins, entry.collectedCoins);
  add(_areaDataDoc.Stars, entry.usedStars, entry.collectedStars);
  // Without this check, a change of coins or stars alone would add a booster with an empty id.
  if (!entry.boosterId.empty()) add(CountsOf(entry.boosterId), entry.usedBoosterCount, entry.collectedBoosterCount);
  Save();
}

void TestDocEntryAreaDoc::AddEntry(std::string_view inAppIdClick, std::string_view inAppIdBuy) {
  const auto list = [](std::vector<IdCount>& products, std::string_view id) {
    // Lists a product once, so a second click on the same id changes nothing. An empty id is
    // skipped, which lets a caller report just a click or just a purchase.
    if (!id.empty() && std::ranges::count(products, id, &IdCount::Id) == 0) products.push_back({std::string(id), 1});
  };
  list(_areaDataDoc.InApp.Click, inAppIdClick);
  list(_areaDataDoc.InApp.Buy, inAppIdBuy);
  Save();
}

AreaCounts& TestDocEntryAreaDoc::CountsOf(const std::string& boosterId) {
  std::vector<AreaBoosterCounts>& boosters = _areaDataDoc.Boosters;
  const auto known = std::ranges::find(boosters, boosterId, &AreaBoosterCounts::Id);
  // The reference points into the list, and a later call that adds a booster can invalidate it.
  // Use it at once and don't keep it.
  return (known != boosters.end() ? *known : boosters.emplace_back(boosterId)).Data;
}

void TestDocEntryAreaDoc::FinalFieldEntry() {
  using enum Match3BoosterType;
  _areaDataDoc.Coins.Total = DataStoreManager::GetAmount(ScoreTypeEnum::Coin);
  _areaDataDoc.Stars.Total = DataStoreManager::GetAmount(ScoreTypeEnum::Star);
  _areaDataDoc.AreaCompleteDate = PlayData::NowText();
  // CountsOf adds missing boosters, so these seven are in the finished document even if the player
  // didn't touch them in this area.
  for (const auto booster :
       {MultiColorBooster, BombAndRocket, DoublePropellers, Mallet, MagicWand, CrossBooster, BombBooster})
    CountsOf(EnumName(booster)).Total = DataStoreManager::GetAmount(booster);
  Save();
}

std::string TestDocEntryAreaDoc::GetDocJson() { return Json::Write(_areaDataDoc); }

void TestDocEntryAreaDoc::SaveToOfflineDict(int areaNo) {
  AnalyticsRecord::Save(AREA_DOC_DICT_KEY, GetDocDataToWriteOnFirebase(areaNo));
  DebugClass::DebugNormalMessage("OfflineSaveUponWrite : \n", Json::Write(_offlineDataDict, Json::Indented));
}

PlayDataBatch TestDocEntryAreaDoc::GetDocDataToWriteOnFirebase(int areaNo) {
  // Area 7 is filed under AREA_DOC_KEY followed by 07. Filing the same area again replaces its
  // document.
  _offlineDataDict[Concat(AREA_DOC_KEY, Format("{0:00}", areaNo))] = GetDocJson();
  // Also contains the documents of earlier areas that are still waiting, so one handover covers
  // them all.
  return _offlineDataDict;
}

void TestDocEntryAreaDoc::DeleteOfflineDict() {
  // Memory and store are cleared together, or the batch of the next area would contain these
  // documents again.
  _offlineDataDict.clear();
  SPrefs::DeleteKey(AREA_DOC_DICT_KEY);
}

void TestDocEntryAreaDoc::InitOfflineSavedData() {
  // AREA_DOC_KEY holds the document in progress, and AREA_DOC_DICT_KEY the finished ones that wait
  // for a handover.
  _areaDataDoc = AnalyticsRecord::Load<AreaDataDocStructure>(AREA_DOC_KEY);
  _offlineDataDict = AnalyticsRecord::Load<PlayDataBatch>(AREA_DOC_DICT_KEY);
  DebugClass::DebugNormalMessage("InitOfflineSavedData-(AreaData): ", SPrefs::GetString(AREA_DOC_DICT_KEY));
}

// InitOfflineSavedData reads this text through AnalyticsRecord::Load, so the two have to agree on
// the format.
void TestDocEntryAreaDoc::Save() { SPrefs::SetString(AREA_DOC_KEY, GetDocJson()); }

void TestDocEntryAreaDoc::Delete() { SPrefs::DeleteKey(AREA_DOC_KEY); }

void TestDocEntryAreaDoc::Reset() {
  Delete();
  Init();
}
