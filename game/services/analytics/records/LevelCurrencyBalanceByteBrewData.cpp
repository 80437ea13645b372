/*
 * Sums coins, boosters and purchases in one record, which Current() loads from the store on first
 * use. AddEntry changes the record and normally saves it, GetDocDataToWrite turns it into event
 * parameters, and Reset starts again from zero. The purchases can be read and cleared apart from
 * the rest.
 */
#include "game/services/analytics/records/LevelCurrencyBalanceByteBrewData.h"

#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/AnalyticsPort.h"
#include "game/services/analytics/records/AnalyticsRecord.h"

void CurrencyDataGroup::Describe(Description<CurrencyDataGroup>& type) {
  type.Field("Used", &CurrencyDataGroup::Used).Field("Col", &CurrencyDataGroup::Col);
}

void BoosterDataGroup::Describe(Description<BoosterDataGroup>& type) {
  type.Field("Id", &BoosterDataGroup::Id).Field("Data", &BoosterDataGroup::Data);
}

void LevelCurrencyBalanceData::Describe(Description<LevelCurrencyBalanceData>& type) {
  type.Field("Coins", &LevelCurrencyBalanceData::Coins)
      .Field("Boosters", &LevelCurrencyBalanceData::Boosters)
      .Field("IapPurchased", &LevelCurrencyBalanceData::IapPurchased);
}

namespace LevelCurrencyBalanceByteBrewData {

namespace {

// Empty means "not loaded yet", which is different from a record full of zeros.
std::optional<LevelCurrencyBalanceData> _levelCurrencyDataDoc;

LevelCurrencyBalanceData& Current() {
  // Load falls back to a default record, so the optional holds a value after this call.
  if (!_levelCurrencyDataDoc) InitOfflineSavedData();
  return *_levelCurrencyDataDoc;
}

}  // namespace

// With `canSaveToPref` false the change stays in memory until something else saves the record.
void AddEntry(const BalanceChange& entry, int inAppcount, bool canSaveToPref) {
  LevelCurrencyBalanceData& balance = Current();
  balance.Coins.Used += entry.usedCoins;
  balance.Coins.Col += entry.collectedCoins;
  if (!entry.boosterId.empty()) {
    // Looks for the booster's entry and appends one with zero counts if there is none, so each id
    // is listed once.
    const auto known = std::ranges::find(balance.Boosters, entry.boosterId, &BoosterDataGroup::Id);
    CurrencyDataGroup& counts =
        (known != balance.Boosters.end() ? *known : balance.Boosters.emplace_back(entry.boosterId)).Data;
    counts.Used += entry.usedBoosterCount;
    counts.Col += entry.collectedBoosterCount;
  }
  balance.IapPurchased += inAppcount;
  if (canSaveToPref) Save();
}

// The balances come from the wallet at the time of the call, not from the record. A booster
// without an entry gets no parameters, and neither does an entry whose id matches no known kind.
EventParameters GetDocDataToWrite() {
  EventParameters parameters = {{"coins earn", Concat(Current().Coins.Col)},
                                {"coin spend", Concat(Current().Coins.Used)},
                                {"coin_Balance", Concat(DataStoreManager::GetAmount(ScoreTypeEnum::Coin))}};
  for (const BoosterDataGroup& booster : Current().Boosters) {
    for (const BoosterKind& kind : BoosterKinds::All()) {
      if (booster.Id != EnumName(kind.type)) continue;
      parameters.emplace_back(Concat("Earn_", kind.balanceName), Concat(booster.Data.Col));
      parameters.emplace_back(Concat("Spend_", kind.balanceName), Concat(booster.Data.Used));
      parameters.emplace_back(Concat("Balance_", kind.balanceName), Concat(DataStoreManager::GetAmount(kind.type)));
    }
  }
  return parameters;
}

EventParameters GetInAppData() { return {{"inapppurchased", Concat(Current().IapPurchased)}}; }

void ClearInAppData() {
  Current().IapPurchased = 0;
  Save();
}

std::string GetDocJson() { return Json::Write(Current()); }

void InitOfflineSavedData() {
  _levelCurrencyDataDoc = AnalyticsRecord::Load<LevelCurrencyBalanceData>(LEVELCURRENCY_BB_KEY);
}

// Setting an empty record also keeps Current() from loading the stored one.
void Init() { _levelCurrencyDataDoc.emplace(); }

void Save() { SPrefs::SetString(LEVELCURRENCY_BB_KEY, GetDocJson()); }

// Leaves the record in memory, so a later Save would store it again.
void Delete() { SPrefs::DeleteKey(LEVELCURRENCY_BB_KEY); }

void Reset() {
  Delete();
  Init();
}

}  // namespace LevelCurrencyBalanceByteBrewData
