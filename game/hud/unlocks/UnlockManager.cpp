/*
 * Keeps what is unlocked as one list of sub-types per type, and copies the booster list to two
 * places: the "Unlock" record and the local store. Loading prefers the record and falls back to
 * the local copy, so both LoadData and SaveData first need the record from the data manager and do
 * nothing without it.
 */
#include "game/hud/unlocks/UnlockManager.h"

#include "engine/inject/Signals.h"
#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/records/KovrinUnlockData.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kUnlockRecord[] = "Unlock";
// The key of the unlocked boosters in the local store. It is needed because the record "Unlock" is always saved without
// its list.
constexpr char kBoostersKey[] = "UnlockedBoosters";

}  // namespace

void UnlockManager::Describe(Description<UnlockManager>& type) {
  type.Inject(&UnlockManager::_dataManager).Inject(&UnlockManager::_signalBus);
}

bool UnlockManager::IsUnlocked(UnlockType type, int subType) const {
  const auto list = unlocked.find(type);
  return list != unlocked.end() && std::ranges::count(list->second, subType) > 0;
}

void UnlockManager::Unlock(UnlockType type, int subType) {
  // Keeps each list free of duplicates, so a repeated unlock neither fires the signal nor saves
  // again.
  if (IsUnlocked(type, subType)) return;
  unlocked[type].push_back(subType);
  // The list is changed first, so a subscriber that asks IsUnlocked about this item gets true.
  _signalBus->Fire(UnlockSignal{type, subType});
  Save();
}

std::vector<int> UnlockManager::GetUnlocked(UnlockType type) const {
  const auto list = unlocked.find(type);
  return list == unlocked.end() ? std::vector<int>() : list->second;
}

void UnlockManager::DeleteData() {
  unlocked.clear();
  // The local copy has to go together with the record. If it stayed, LoadData would meet an empty
  // record and bring the old boosters back.
  SPrefs::DeleteKey(kBoostersKey);
  _dataManager->SetData(kUnlockRecord, std::make_shared<KovrinUnlockData>());
}

bool UnlockManager::CanInitialize() { return _dataManager->IsReady(); }

Routine UnlockManager::InitializeManager() {
  LoadData();
  SetManagerReady();
  co_return;
}

void UnlockManager::LoadData() {
  const auto record = _dataManager->GetData<KovrinUnlockData>(kUnlockRecord);
  if (!record) return;
  if (record->Booster.empty() && SPrefs::HasKey(kBoostersKey))
    record->Booster = Json::Read<std::vector<int>>(SPrefs::GetString(kBoostersKey)).value_or(std::vector<int>());
  // A booster list that is already in memory stays as it is, because try_emplace doesn't
  // overwrite.
  unlocked.try_emplace(UnlockType::Booster, record->Booster);
}

void UnlockManager::SaveData(bool /*isImmediate*/) {
  const auto record = _dataManager->GetData<KovrinUnlockData>(kUnlockRecord);
  if (!record) return;
  if (unlocked.contains(UnlockType::Booster)) record->Booster = GetUnlocked(UnlockType::Booster);
  // An empty list is not written, so it can't replace a filled local copy.
  if (!record->Booster.empty()) SPrefs::SetString(kBoostersKey, Json::Write(record->Booster));
  _dataManager->SetData(kUnlockRecord, record);
}
