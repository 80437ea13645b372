#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/ports/SeasonPassPort.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/DailyMerge.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/OpenPrizes.h"
#include "game/services/accounts/cloudsave/PaidTwice.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedRecordsMerge.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/startup/delivery/bundles/ResetQuestAfterDataReload.h"

namespace {

using Operations = FirebaseDatabaseOperations;
using MergeRule = bool (*)(const std::string&, const std::string&);

// The level at which the story begins.
constexpr int kOpeningLevel = 2;

constexpr std::pair<std::string_view, MergeRule> kMergeRules[] = {
    {ProgressDocuments::AreaMarker, Operations::SyncMapObjectsData},
    {ProgressDocuments::ChoiceMarker, Operations::SyncScrollModelData},
    {ProgressDocuments::UnlocksMarker, Operations::SyncMainTaskUnlocksDBData},
    {ProgressDocuments::GameModelData, Operations::SyncBaseGameModelData},
    {ProgressDocuments::OtherStringMarker, Operations::SyncGameOtherStringData},
    {ProgressDocuments::OtherIntMarker, Operations::SyncGameOtherIntData}};

MergeRule RuleFor(std::string_view field) {
  for (const auto& [marker, rule] : kMergeRules) {
    if (field.find(marker) != std::string_view::npos) return rule;
  }
  return Operations::SyncMyDBData;
}

// True if the value now has a field of its own. Old cloud saves may still have the former field, which must be ignored.
bool HasMoved(const std::string& key) {
  return std::ranges::count(SavedValues::All(), key, &SavedValues::Value::key) > 0;
}

template <class Number>
std::optional<Number> NumberIn(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

bool Take(const std::string& key, const std::string& text) {
  if (text == MyDB::GetStringData(key)) return false;
  SPrefs::SetString(key, text);
  return true;
}

// Whether another device's choice replaces the one here. If only one device has changed it since the last sync, that
// one holds. Otherwise an unfinished choice here is replaced, because the other device may have finished it. In all
// other cases the greater text holds.
bool IsChoiceTheirs(const std::string& key, const std::string& own, const std::string& theirs,
                    const std::string& before) {
  if (!own.empty() && !before.empty() && (theirs == before || own == before)) return theirs != before;
  return SavedStoryPort::Get().IsChoiceUnfinished(key) || ClaimsMerge::IsGreaterAsText(theirs, own);
}

// Merges another device's room or choice into the store. `merge` returns the merged text for the text of this device.
// Returns false if the store already has the merged text.
bool MergeLook(const std::string& key, const std::function<std::string(const std::string&)>& merge) {
  SavedStoryPort::Get().MergeInterruptedLook(key, merge);
  return Take(key, merge(MyDB::GetStringData(key)));
}

bool IsListText(const std::string& text) { return text.empty() || Json::Parse(text).IsList(); }

// Balances are only checked here; SharedBalances merges them.
bool MergeValue(const SavedValues::Value& value, const FieldValue& theirs) {
  return value.merge == SavedValues::Sum ? SavedValues::IsCount(theirs) : value.Merge(theirs);
}

void MergeDocument(const Fields& document, MergeRule (*ruleFor)(std::string_view)) {
  std::vector<std::string> senseless;
  for (const auto& [field, value] : document) {
    if (std::ranges::count(ProgressDocuments::BookkeepingFields, field) > 0) continue;
    const std::optional<std::string> text = value.AsText();
    if (!text || !ruleFor(field)(field, *text)) senseless.push_back(field);
  }
  if (!senseless.empty()) Log::Warning("Left out of the cloud copy: ", Strings::Join(senseless, ", "));
}

// Merges the list of scenes that the player has paid for but not watched to their end. Call this after all documents
// have been merged, because their rules for rooms and choices need this device's own list.
void MergeOwedScenes(const std::vector<Fields>& documents) {
  constexpr auto& kField = ProgressDocuments::OwedScenesField;
  for (const Fields& document : documents) {
    const auto scenes = document.find(kField);
    const std::optional<std::string> text = scenes == document.end() ? std::nullopt : scenes->second.AsText();
    if (text) SavedStoryPort::Get().MergeOwedScenes(*text, LastSync::TextOf(kField));
  }
}

// Runs the merge, and then updates the counters on the screen. The merge rules write to the store directly, so the
// wallet does not raise its events.
void WithCountersFollowing(const std::function<void()>& merge) {
  const std::pair<ScoreTypeEnum, int> before[] = {
      {ScoreTypeEnum::Coin, DataStoreManager::GetAmount(ScoreTypeEnum::Coin)},
      {ScoreTypeEnum::Star, DataStoreManager::GetAmount(ScoreTypeEnum::Star)}};
  std::map<Match3BoosterType, int> boosters;
  for (const BoosterKind& booster : BoosterKinds::All())
    boosters[booster.type] = DataStoreManager::GetAmount(booster.type);
  merge();
  const auto tell = [](auto kind, int amount, auto& change) {
    const int now = DataStoreManager::GetAmount(kind);
    if (now != amount) change.Raise({kind, now, amount});
  };
  for (const auto& [currency, amount] : before) tell(currency, amount, DataStoreManager::ScoreTypeAmountChange);
  for (const auto& [booster, amount] : boosters) tell(booster, amount, DataStoreManager::BoosterTypeAmountChange);
}

}  // namespace

void FirebaseDatabaseOperations::WriteOnlineDataToLocal(const std::vector<Fields>& ServeData) {
  const int level = MyDB::GetIntData(DBKeys::Level);
  // This device has never synced its balances. So a player who had no account here is signing in to one.
  const bool isGuest = !SharedBalances::AreShared();
  const OpenPrizes prizes(isGuest ? ServeData : std::vector<Fields>());
  PaidTwice::TakeBack(ServeData);
  if (isGuest) DailyMerge::ForgetGiftOfGuest(ServeData);
  WithCountersFollowing([&] {
    const std::vector<Fields> documents = DailyMerge::Reconciled(ServeData, isGuest);
    for (const Fields& document : documents) MergeDocument(document, RuleFor);
    MergeOwedScenes(documents);
    DailyMerge::FollowPayments();
    const int restored = MyDB::GetIntData(DBKeys::Level) - level;
    if (restored > 0) GameDelegates::OnLevelsRestored.Raise(restored);
    EventsMerge::Merge(documents);
    prizes.KeepWhatIsClaimed();
    for (const Fields& document : documents) {
      SharedBalances::Take(document);
      LastSync::NoteShares(document);
    }
  });
  if (MyDB::GetIntData(DBKeys::Level) > std::max(level, kOpeningLevel)) SavedStoryPort::Get().SkipIntroduction();
}

void FirebaseDatabaseOperations::WriteGlobleDataToLocal(const Fields& ServeData) {
  PaidTwice::TakeBack({ServeData});
  WithCountersFollowing([&] {
    MergeDocument(ServeData, [](std::string_view) -> MergeRule { return SyncMyDBData; });
    SharedBalances::Take(ServeData);
  });
  LastSync::NoteShares(ServeData);
}

// Payments that two devices have made are not taken back here, but when the whole cloud save is merged.
void FirebaseDatabaseOperations::WriteBalancesToLocal(const Fields& ServeData) {
  if (SharedBalances::AreShared()) WithCountersFollowing([&] { SharedBalances::Take(ServeData); });
}

bool FirebaseDatabaseOperations::SyncMapObjectsData(Name field, Name value) {
  const std::optional<int> area = NumberIn<int>(Strings::Replace(field, ProgressDocuments::AreaMarker, ""));
  if (!area) return false;
  const std::string key = Concat(ProgressDocuments::AreaKey, *area);
  // A newer version of the game has more areas. Keep them for the time after this device's update.
  if (SavedStoryPort::Get().TasksOfArea(*area).empty()) {
    SPrefs::SetString(key, value);
    return true;
  }
  if (!IsListText(value)) return false;
  // The player may have left a scene here after choosing furniture, and then chosen again on the other device.
  const bool isUnfinished = SavedStoryPort::Get().IsRoomUnfinished(*area);
  const auto merge = [&, before = LastSync::TextOf(field)](const std::string& own) {
    return ClaimsMerge::MergeEntries(own, value, "Key", "Value", before, isUnfinished);
  };
  if (MergeLook(key, merge)) SavedStoryPort::Get().ShowRestoredRoom(*area);
  return true;
}

bool FirebaseDatabaseOperations::SyncScrollModelData(Name field, Name value) {
  DebugClass::DebugNormalMessage("Recieving  : ", field, "<====>", value);
  if (!value.empty() && !Json::Parse(value).IsObject()) return false;
  const std::string key = Strings::Replace(field, ProgressDocuments::ChoiceMarker, "");
  const bool isNew = MyDB::GetStringData(key).empty();
  const auto merge = [&, before = LastSync::TextOf(field)](const std::string& own) {
    return IsChoiceTheirs(key, own, value, before) ? value : own;
  };
  if (MergeLook(key, merge)) {
    if (isNew) SavedStoryPort::Get().DropGuestPicture(key);
    DebugClass::DebugNormalMessage("online scroll data set ");
    GameDelegates::RaiseOnDataChangeOfLockUnlock();
  } else {
    DebugClass::DebugErrorMessage("LocalHasMore online Data");
  }
  return true;
}

bool FirebaseDatabaseOperations::SyncMainTaskUnlocksDBData(Name field, Name value) {
  if (!IsListText(value)) return false;
  // An open episode must hear of the new list. Otherwise it would overwrite the store with its older one.
  const std::string key = Strings::Replace(field, ProgressDocuments::UnlocksMarker, "");
  const std::string own = MyDB::GetStringData(key);
  if (Take(key, ClaimsMerge::MergeEntries(own, value, "MainTaskID", "MaxColumnUnlocked"))) {
    GameDelegates::RaiseOnDataChangeOfLockUnlock();
  }
  return true;
}

// Returns true even for an unreadable text, because the storage logs that itself.
bool FirebaseDatabaseOperations::SyncBaseGameModelData(Name, Name value) {
  if (value.empty() || !SavedRecordsMerge::Merge(value)) return true;
  ResetQuestAfterDataReload::Instance->ResetDataRelatedToTask();
  SavedStoryPort::Get().SkipIntroduction();
  return true;
}

bool FirebaseDatabaseOperations::SyncGameOtherStringData(Name field, Name value) {
  // EventsMerge and MergeOwedScenes merge these last.
  if (field.starts_with(ProgressDocuments::EventMarker) || field == ProgressDocuments::OwedScenesField) return true;
  if (const SavedValues::Value* const known = SavedValues::FindByField(field)) return MergeValue(*known, value);
  const std::string key = Strings::Replace(field, ProgressDocuments::OtherStringMarker, "");
  if (!HasMoved(key)) SPrefs::SetString(key, value);
  return true;
}

bool FirebaseDatabaseOperations::SyncGameOtherIntData(Name field, Name value) {
  const std::string key = Strings::Replace(field, ProgressDocuments::OtherIntMarker, "");
  if (key == DBKeys::TotalLifeCount) {
    if (SeasonPassPort::Get().IsSeasonPassPurchased()) LifeManager::MaxLife = LifeManager::kMaxLifeWithSeasonPass;
    return true;
  }
  if (const SavedValues::Value* const known = SavedValues::FindByField(field)) return MergeValue(*known, value);
  return SavedValues::IsCount(value) && (HasMoved(key) || MyDB::SETDATA(key, FieldValue(value).Int()));
}

bool FirebaseDatabaseOperations::SyncMyDBData(Name field, Name value) {
  if (const SavedValues::Value* const known = SavedValues::FindByField(field)) return MergeValue(*known, value);
  if (SavedValues::IsCount(value)) {
    SetGreaterValueFromPair(field, FieldValue(value).Int());
    return true;
  }
  if (const std::optional<float> real = NumberIn<float>(value); real && std::isfinite(*real)) {
    SPrefs::SetFloat(field, *real);
  } else if (MyDB::GetStringData(field).size() < value.size()) {
    SPrefs::SetString(field, value);
  }
  return true;
}

void FirebaseDatabaseOperations::SetGreaterValueFromPair(Name Key, int DataValue) {
  if (DataValue > MyDB::GetIntData(Key) || !MyDB::HasKey(Key)) MyDB::SETDATA(Key, DataValue);
}
