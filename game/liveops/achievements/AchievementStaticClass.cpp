#include "game/liveops/achievements/AchievementStaticClass.h"

#include <algorithm>
#include <limits>

#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"

namespace {

constexpr char kCounterDateForm[] = "MM/dd/yyyy HH:mm:ss";

template <class Map>
void ReadStoredMap(Map& map, const char* key) {
  map.clear();
  const std::string text = SPrefs::GetString(key);
  if (text.empty() || Json::ReadInto(map, text)) return;
  map.clear();
  Log::Error(key, ": ", Json::Error());
}

int CappedSum(int first, int second) {
  return int(std::clamp<int64_t>(int64_t(first) + second, 0, std::numeric_limits<int>::max()));
}

// The player's other devices learn the counts from the records, which a level's save sends before anybody opens them.
void RaiseInRecords(const std::map<AchievementType, int>& counts) {
  Json::Node records = Json::Parse(SPrefs::GetString(AchievementStaticClass::AchievementDataKey));
  Json::Node* const list = records.IsObject() ? records.Find("achivementProgressDatas") : nullptr;
  if (!list) return;
  for (Json::Node& record : *list) {
    if (record["IsCountedElsewhere"].Bool()) continue;
    const auto count = counts.find(AchievementType(record["type"].Int()));
    if (count != counts.end() && count->second > record["CurrentProgress"].Int())
      record.Set("CurrentProgress", count->second);
  }
  SPrefs::SetString(AchievementStaticClass::AchievementDataKey, records.ToText());
}

}  // namespace

bool AchievementStaticClass::IsUnlocked() { return SPrefs::GetInt(DBKeys::Level) > UnlockedAt; }

void AchievementStaticClass::LoadDict() {
  if (!IsUnlocked()) return ClearKeys();
  std::string stored = SPrefs::GetString(ProgressDictKey);
  if (IsLoaded && stored == knownText) return;
  ReadStoredMap(ProgressDict, ProgressDictKey);
  if (const auto retired = ProgressDict.extract(AchievementType::USE_RAINBOW_BOOSTERS)) {
    int& heir = ProgressDict[AchievementType::USE_MultiColorBooster_BOOSTERS];
    heir = CappedSum(heir, retired.mapped());
  }
  ReadStoredMap(ProgressDateDict, ProgressDateDictKey);
  knownText = std::move(stored);
  IsLoaded = true;
}

void AchievementStaticClass::AddAmount(AchievementType type, int addAmount, bool wantSave) {
  SetAmount(type, CappedSum(GetAmount(type), addAmount), wantSave);
}

void AchievementStaticClass::SetAmount(AchievementType type, int amount, bool wantSave) {
  if (!IsUnlocked()) return;
  LoadDict();
  ProgressDict[type] = amount;
  ProgressDateDict[type] = NowAsText();
  if (wantSave) SaveProgress();
}

int AchievementStaticClass::GetAmount(AchievementType type) {
  if (!IsUnlocked()) return 0;
  LoadDict();
  const auto found = ProgressDict.find(type);
  return found == ProgressDict.end() ? 0 : found->second;
}

DateTime AchievementStaticClass::GetAchievemetScoreDate(AchievementType type) {
  const DateTime now = GameUtilities::Now();
  if (!IsUnlocked()) return now;
  LoadDict();
  const auto found = ProgressDateDict.find(type);
  return found == ProgressDateDict.end() ? now : DateTime::Parse(found->second, kCounterDateForm).value_or(now);
}

std::string AchievementStaticClass::NowAsText() { return GameUtilities::Now().ToText(kCounterDateForm); }

void AchievementStaticClass::SaveProgress() {
  if (!IsUnlocked()) return ClearKeys();
  LoadDict();
  knownText = Json::Write(ProgressDict);
  SPrefs::SetString(ProgressDictKey, knownText);
  SPrefs::SetString(ProgressDateDictKey, Json::Write(ProgressDateDict));
  RaiseInRecords(ProgressDict);
}

void AchievementStaticClass::ClearKeys() {
  SPrefs::DeleteKey(ProgressDictKey);
  SPrefs::DeleteKey(ProgressDateDictKey);
  ClearCurrentUserData();
}

void AchievementStaticClass::ClearCurrentUserData() {
  if (!CurrentUser::IsCurrentUserLoaded()) return;
  const UserPtr user = CurrentUser::User();
  user->AchievementDataKey = user->ProgressDictKey = user->ProgressDateDictKey = "";
  UserManager::UpdateUserToServer(user);
}

void AchievementStaticClass::DeleteData() {
  ProgressDict.clear();
  ProgressDateDict.clear();
  ClearKeys();
}
