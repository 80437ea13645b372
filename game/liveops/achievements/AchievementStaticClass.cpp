/*
 * Keeps a counter for each achievement type in memory and mirrors the counters as JSON text in the
 * store. Reads and changes first pass through LoadDict, which rereads the store only when its
 * texts differ from the ones last known here. SaveProgress writes the counters and their dates,
 * then copies the counts into the stored records. Since the counts in the records win on loading,
 * both texts have to be written together.
 */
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

// NowAsText writes with this form and GetAchievemetScoreDate parses with it. If it changes, dates
// already stored no longer parse and count as the present time.
constexpr char kCounterDateForm[] = "MM/dd/yyyy HH:mm:ss";

// Reads the stored counters. Skips unknown types, which a newer version on the player's other device may have stored.
template <class Map>
void ReadStoredMap(Map& map, const char* key) {
  // Clearing first keeps entries of an earlier load, perhaps another player's, from mixing with
  // the new ones. An empty text therefore leaves the map empty.
  map.clear();
  const std::string text = SPrefs::GetString(key);
  if (!text.empty() && !Json::ReadInto(map, text)) Log::Warning(key, ": ", Json::Error());
}

// Adds in 64 bits so that the sum can't overflow before it is clamped: 2147483647 + 1 stays
// 2147483647, and 3 + -5 gives 0.
int CappedSum(int first, int second) {
  return int(std::clamp<int64_t>(int64_t(first) + second, 0, std::numeric_limits<int>::max()));
}

// Keys inside the stored records. With other spellings, LoadDict and CountInRecords would no
// longer find the counts in records that are already stored.
constexpr char kRecordList[] = "achivementProgressDatas";
constexpr char kRecordCount[] = "CurrentProgress";

}  // namespace

// UnlockedAt is -1, so level 0 already passes.
bool AchievementStaticClass::IsUnlocked() { return SPrefs::GetInt(DBKeys::Level) > UnlockedAt; }

void AchievementStaticClass::LoadDict() {
  if (!IsUnlocked()) return ClearKeys();
  std::string stored = SPrefs::GetString(ProgressDictKey);
  std::string records = SPrefs::GetString(AchievementDataKey);
  // Compares the texts instead of relying on IsLoaded alone, because a sign-in can replace the
  // stored data at any time. While both texts match, changes in memory that are not saved yet
  // survive this call.
  if (IsLoaded && stored == knownText && records == knownRecords) return;
  ReadStoredMap(ProgressDict, ProgressDictKey);
  // Moves the count of a retired type to its successor: 3 on the old and 5 on the new become 8. A
  // later reload doesn't add it twice, because the map is then rebuilt from the stored text.
  if (const auto retired = ProgressDict.extract(AchievementType::USE_RAINBOW_BOOSTERS)) {
    int& heir = ProgressDict[AchievementType::USE_MultiColorBooster_BOOSTERS];
    heir = CappedSum(heir, retired.mapped());
  }
  ReadStoredMap(ProgressDateDict, ProgressDateDictKey);
  // The counts in the records replace the counters, even lower ones: a claim on another device may have reset them.
  const Json::Node all = Json::Parse(records);
  for (const Json::Node& record : all[kRecordList])
    ProgressDict[AchievementType(record["type"].Int())] = record[kRecordCount].Int();
  // Remembers the text as it was read, not the merged map, so that the next comparison with the
  // store matches.
  knownText = std::move(stored);
  knownRecords = std::move(records);
  IsLoaded = true;
}

void AchievementStaticClass::AddAmount(AchievementType type, int addAmount, bool wantSave) {
  SetAmount(type, CappedSum(GetAmount(type), addAmount), wantSave);
}

void AchievementStaticClass::SetAmount(AchievementType type, int amount, bool wantSave) {
  if (!IsUnlocked()) return;
  // Must come before the write below, or a later reload could replace the new amount with the
  // stored one.
  LoadDict();
  ProgressDict[type] = amount;
  ProgressDateDict[type] = NowAsText();
  // Without a save, the change exists only in memory until the next SaveProgress, and is lost if
  // LoadDict has to reread the store before that.
  if (wantSave) SaveProgress();
}

int AchievementStaticClass::GetAmount(AchievementType type) {
  if (!IsUnlocked()) return 0;
  LoadDict();
  // Uses find because operator[] would add a zero entry for each type asked about, and the next
  // save would store it.
  const auto found = ProgressDict.find(type);
  return found == ProgressDict.end() ? 0 : found->second;
}

DateTime AchievementStaticClass::GetAchievemetScoreDate(AchievementType type) {
  const DateTime now = GameUtilities::Now();
  if (!IsUnlocked()) return now;
  LoadDict();
  const auto found = ProgressDateDict.find(type);
  // Falls back to the present time both for a type without a date and for a date that can't be
  // parsed.
  return found == ProgressDateDict.end() ? now : DateTime::Parse(found->second, kCounterDateForm).value_or(now);
}

std::string AchievementStaticClass::NowAsText() { return GameUtilities::Now().ToText(kCounterDateForm); }

void AchievementStaticClass::SaveProgress() {
  if (!IsUnlocked()) return ClearKeys();
  LoadDict();
  // Set along with the store so that the LoadDict calls inside CountInRecords see no difference.
  // Otherwise they would reload, and the old counts in the records would overwrite the new ones.
  knownText = Json::Write(ProgressDict);
  SPrefs::SetString(ProgressDictKey, knownText);
  SPrefs::SetString(ProgressDateDictKey, Json::Write(ProgressDateDict));
  CountInRecords();
}

void AchievementStaticClass::SaveRecords(std::string records) {
  // Marks this text as known, so the next LoadDict doesn't take it for a foreign change and read
  // it back.
  knownRecords = std::move(records);
  SPrefs::SetString(AchievementDataKey, knownRecords);
}

// Copies the counters into the stored records, from which the player's other devices read them. This can't wait for
// AchievementPopupController on the main screen, because the cloud save after a level is earlier.
void AchievementStaticClass::CountInRecords() {
  Json::Node records = Json::Parse(knownRecords);
  Json::Node* const list = records.IsObject() ? records.Find(kRecordList) : nullptr;
  // Without a list of records there is nothing to update, and the stored text stays untouched.
  if (!list) return;
  // Only changes records that exist; a counter without a record is not added. A record without a
  // counter gets 0.
  for (Json::Node& record : *list) record.Set(kRecordCount, GetAmount(AchievementType(record["type"].Int())));
  SaveRecords(records.ToText());
}

void AchievementStaticClass::ResetGamePlayKeys() { UsedMagicBoosterCounter = UsedInstaServeCounter = 0; }

// Leaves the maps in memory and the stored records alone; DeleteData clears the maps itself before
// calling this.
void AchievementStaticClass::ClearKeys() {
  SPrefs::DeleteKey(ProgressDictKey);
  SPrefs::DeleteKey(ProgressDateDictKey);
  ResetGamePlayKeys();
  ClearCurrentUserData();
}

void AchievementStaticClass::ClearCurrentUserData() {
  // Without a loaded user there is no public record to empty, so nothing is sent.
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
