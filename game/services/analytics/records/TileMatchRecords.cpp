/*
 * Implements one record template for four kinds of tile game records. Each kind has a table that
 * pairs a name with a field, and adding, reporting, storing and loading all walk through that
 * table. Each AddEntry writes the whole record to the store, so InitOfflineSavedData has to run
 * first, or the stored counts are replaced by those of a record that started at zero.
 * FinalFieldEntry completes a record before it is reported, and Reset begins the next one.
 */
#include "game/services/analytics/records/TileMatchRecords.h"

#include "game/core/items/ITEMHELP_TYPE.h"
#include "game/core/items/PUType.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/ports/MiniGamesPort.h"
#include "game/services/analytics/records/AnalyticsRecord.h"

// A new field needs a row here, or it is neither stored nor reported, and AddEntry with a whole
// entry skips it. The names are both the event parameters and the keys in the stored JSON, so
// after a rename the old stored count is no longer found and reads as 0.
std::span<const TileCounter<TileMatchBalanceDocStructure>> TileMatchBalanceDocStructure::Counters() {
  using Doc = TileMatchBalanceDocStructure;
  // Static, because the returned span only points to the table and must stay valid after the call.
  static constexpr TileCounter<Doc> kAll[] = {{"TM_LevelNo", &Doc::TM_LevelNo},
                                              {"Coins_Earn", &Doc::Coins_Earn},
                                              {"Coins_Spend", &Doc::Coins_Spend},
                                              {"Coins_Balance", &Doc::Coins_Balance},
                                              {"TM_UNDO_Spend", &Doc::TM_UNDO_Spend},
                                              {"TM_SUGGEST_Spend", &Doc::TM_SUGGEST_Spend},
                                              {"TM_SHUFFLE_Spend", &Doc::TM_SHUFFLE_Spend},
                                              {"TM_Extractor_Spend", &Doc::TM_Extractor_Spend},
                                              {"TM_AddOneSlot_Spend", &Doc::TM_AddOneSlot_Spend},
                                              {"TM_UNDO_Earn", &Doc::TM_UNDO_Earn},
                                              {"TM_SUGGEST_Earn", &Doc::TM_SUGGEST_Earn},
                                              {"TM_SHUFFLE_Earn", &Doc::TM_SHUFFLE_Earn},
                                              {"TM_Extractor_Earn", &Doc::TM_Extractor_Earn},
                                              {"TM_AddOneSlot_Earn", &Doc::TM_AddOneSlot_Earn},
                                              {"TM_UNDO_Balance", &Doc::TM_UNDO_Balance},
                                              {"TM_SUGGEST_Balance", &Doc::TM_SUGGEST_Balance},
                                              {"TM_SHUFFLE_Balance", &Doc::TM_SHUFFLE_Balance},
                                              {"TM_Extractor_Balance", &Doc::TM_Extractor_Balance},
                                              {"TM_AddOneSlot_Balance", &Doc::TM_AddOneSlot_Balance},
                                              {"TM_IAP_Purchased", &Doc::TM_IAP_Purchased},
                                              {"TM_IAP_Clicked", &Doc::TM_IAP_Clicked},
                                              {"TM_IAP_Failed", &Doc::TM_IAP_Failed},
                                              {"TM_WatchAd_Count", &Doc::TM_WatchAd_Count}};
  return kAll;
}

// Some names also appear in the other tables. The counts don't mix, because each kind is stored
// under its own key.
std::span<const TileCounter<TileMatchLevelBalanceDocStructure>> TileMatchLevelBalanceDocStructure::Counters() {
  using Doc = TileMatchLevelBalanceDocStructure;
  static constexpr TileCounter<Doc> kAll[] = {{"TM_LevelNo", &Doc::TM_LevelNo},
                                              {"TM_LevelStartAttempts", &Doc::TM_LevelStartAttempts},
                                              {"TM_LevelComplete", &Doc::TM_LevelComplete},
                                              {"TM_TotalFailCount", &Doc::TM_TotalFailCount},
                                              {"TM_Useboardfull", &Doc::TM_Useboardfull},
                                              {"TM_watchadcount", &Doc::TM_watchadcount},
                                              {"TM_inapppurchased", &Doc::TM_inapppurchased},
                                              {"TM_totalboosterused", &Doc::TM_totalboosterused}};
  return kAll;
}

// This kind has a coin balance but no booster balances, so FinalFieldEntry fills in just the
// coins.
std::span<const TileCounter<TileMatchLevelCompleteDocStructure>> TileMatchLevelCompleteDocStructure::Counters() {
  using Doc = TileMatchLevelCompleteDocStructure;
  static constexpr TileCounter<Doc> kAll[] = {{"TM_LevelNo", &Doc::TM_LevelNo},
                                              {"TM_totalboosterused", &Doc::TM_totalboosterused},
                                              {"TM_UseboardfullUsed", &Doc::TM_UseboardfullUsed},
                                              {"TM_Useboardfullcoinused", &Doc::TM_Useboardfullcoinused},
                                              {"TM_inapppurchased", &Doc::TM_inapppurchased},
                                              {"TM_watchadcount", &Doc::TM_watchadcount},
                                              {"Coins_Balance", &Doc::Coins_Balance}};
  return kAll;
}

// Has no balance fields at all, so FinalFieldEntry only sets the level number here.
std::span<const TileCounter<TileMatchLevelFailedDocStructure>> TileMatchLevelFailedDocStructure::Counters() {
  using Doc = TileMatchLevelFailedDocStructure;
  static constexpr TileCounter<Doc> kAll[] = {{"TM_LevelNo", &Doc::TM_LevelNo},
                                              {"TM_totalboosterused", &Doc::TM_totalboosterused},
                                              {"TM_LevelStartAttempts", &Doc::TM_LevelStartAttempts},
                                              {"TM_totalFailcount", &Doc::TM_totalFailcount},
                                              {"TM_Useboardfullcoinused", &Doc::TM_Useboardfullcoinused},
                                              {"TM_inapppurchased", &Doc::TM_inapppurchased},
                                              {"TM_UseboardfullCount", &Doc::TM_UseboardfullCount},
                                              {"TM_watchad", &Doc::TM_watchad},
                                              {"TM_UNDO_Use", &Doc::TM_UNDO_Use},
                                              {"TM_SUGGEST_Use", &Doc::TM_SUGGEST_Use},
                                              {"TM_SHUFFLE_Use", &Doc::TM_SHUFFLE_Use},
                                              {"TM_Extractor_Use", &Doc::TM_Extractor_Use},
                                              {"TM_AddOneSlot_Use", &Doc::TM_AddOneSlot_Use}};
  return kAll;
}

template <class Doc>
void TileMatchRecord<Doc>::AddEntry(const Doc& entry) {
  // Has to be worked out before the loop, because the level number is in the table too and gets
  // summed with the rest. With 7 stored and 8 in the entry, the loop leaves 15 and the line after
  // it sets 8. An entry with level 0 keeps the 7.
  const int level = entry.TM_LevelNo != 0 ? entry.TM_LevelNo : _tileMatchDataDoc.TM_LevelNo;
  for (const auto& [name, count] : Doc::Counters()) _tileMatchDataDoc.*count += entry.*count;
  _tileMatchDataDoc.TM_LevelNo = level;
  Save();
}

// Changes one counter and leaves the level number as it is. Don't pass TM_LevelNo here, since it
// would be added to and not replaced.
template <class Doc>
void TileMatchRecord<Doc>::AddEntry(int Doc::* counter, int amount) {
  _tileMatchDataDoc.*counter += amount;
  Save();
}

// The balances go through AddEntry, which adds them to the record. That gives the right amount
// only while the balance fields are still 0: with 100 coins, a second call would make it 200.
template <class Doc>
void TileMatchRecord<Doc>::FinalFieldEntry(int LevelNo) {
  Doc entry{.TM_LevelNo = LevelNo};
  // The check is made at compile time for each kind of record. A branch whose field is missing is
  // dropped, so kinds without balances still compile.
  if constexpr (requires { entry.Coins_Balance; }) entry.Coins_Balance = SPrefs::GetInt(DBKeys::CoinStorage);
  // One field stands for all five: a kind that has TM_UNDO_Balance must have the other four
  // booster balances as well.
  if constexpr (requires { entry.TM_UNDO_Balance; }) {
    const MiniGamesPort& tray = MiniGamesPort::Get();
    entry.TM_UNDO_Balance = tray.GetCount_ItemHelp(ITEMHELP_TYPE::UNDO);
    entry.TM_SUGGEST_Balance = tray.GetCount_ItemHelp(ITEMHELP_TYPE::SUGGEST);
    entry.TM_SHUFFLE_Balance = tray.GetCount_ItemHelp(ITEMHELP_TYPE::SHUFFLE);
    entry.TM_Extractor_Balance = tray.GetCount_ItemHelp(ITEMHELP_TYPE::Extractor);
    entry.TM_AddOneSlot_Balance = tray.GetCount_ItemHelp(ITEMHELP_TYPE::AddOneSlot);
  }
  // Also saves the record. A `LevelNo` of 0 would keep the number that is already there.
  AddEntry(entry);
  DebugClass::DebugErrorMessage(GetDocJson());
}

// The parameters come in the order of the table, with the numbers turned into text. The record
// isn't changed, so the caller has to reset it after reporting.
template <class Doc>
EventParameters TileMatchRecord<Doc>::GetDocDataToWrite() {
  EventParameters parameters;
  for (const auto& [name, count] : Doc::Counters()) parameters.emplace_back(name, Concat(_tileMatchDataDoc.*count));
  return parameters;
}

// The map sorts the counters by name, so the JSON has another order than the table. Loading goes
// by name and doesn't depend on it.
template <class Doc>
std::string TileMatchRecord<Doc>::GetDocJson() {
  std::map<std::string, int> counts;
  for (const auto& [name, count] : Doc::Counters()) counts[name] = _tileMatchDataDoc.*count;
  return Json::Write(counts);
}

// Replaces the counts in memory and doesn't add to them. A name that isn't in the stored text
// reads as 0, because operator[] inserts a zero, so a missing or unreadable text gives an empty
// record. Stored names that are no longer in the table are ignored.
template <class Doc>
void TileMatchRecord<Doc>::InitOfflineSavedData() {
  auto counts = AnalyticsRecord::Load<std::map<std::string, int>>(Doc::kKey);
  for (const auto& [name, count] : Doc::Counters()) _tileMatchDataDoc.*count = counts[name];
}

template <class Doc>
void TileMatchRecord<Doc>::Save() {
  SPrefs::SetString(Doc::kKey, GetDocJson());
}

// Removes just the stored text. The counts stay in memory, and the next AddEntry would store them
// again.
template <class Doc>
void TileMatchRecord<Doc>::Delete() {
  SPrefs::DeleteKey(Doc::kKey);
}

// Both steps are needed: one clears the store, the other the memory. The zeros aren't written
// until the next change.
template <class Doc>
void TileMatchRecord<Doc>::Reset() {
  Delete();
  Init();
}

// The member templates are defined in this source file, so each kind has to be instantiated here.
// Without its line, a new kind would compile elsewhere but fail to link.
template class TileMatchRecord<TileMatchBalanceDocStructure>;
template class TileMatchRecord<TileMatchLevelBalanceDocStructure>;
template class TileMatchRecord<TileMatchLevelCompleteDocStructure>;
template class TileMatchRecord<TileMatchLevelFailedDocStructure>;
