/*
 * Follows one rewarded ad at a time in `ad` and copies it to a stored list once it has been
 * watched to the end. For the hand-over, TakeSnapshot stores a copy of that list under a range of
 * levels, Snapshots returns the copies as JSON, and ForgetHandedOver clears everything and starts
 * the next range. InitOfflineSavedData has to run before the first ad is registered, or the next
 * save replaces the stored list with a shorter one.
 */
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"

#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/services/analytics/records/AnalyticsRecord.h"

namespace {

constexpr char kRegistryKey[] = "AdsOfflineSavedData";
constexpr char kSnapshotsKey[] = "AllAdsOfflineSavedData";
constexpr char kLastHandOverKey[] = "AdsOfflineLastSavedLevel";

using AdSnapshots = std::map<std::string, WatchAdsStructure>;

// Two rewards give a text of the form {(A-50),(B-1)}.
std::string RewardText(const std::vector<ItemAmountPair>& rewards) {
  std::vector<std::string> parts;
  for (const ItemAmountPair& reward : rewards)
    parts.push_back(Concat("(", EnumName(reward.itemType), "-", reward.amount, ")"));
  return Concat("{", Strings::Join(parts, ","), "}");
}

}  // namespace

// The quoted names are the keys in the stored JSON, so they have to stay the same for lists that
// were stored earlier.
void SignleWatchAdStructure::Describe(Description<SignleWatchAdStructure>& type) {
  type.Field("WatchAd_Name", &SignleWatchAdStructure::WatchAd_Name)
      .Field("Level_No", &SignleWatchAdStructure::Level_No)
      .Field("Video_ads_available", &SignleWatchAdStructure::Video_ads_available)
      .Field("Video_ads_started", &SignleWatchAdStructure::Video_ads_started)
      .Field("Video_ads_watch", &SignleWatchAdStructure::Video_ads_watch)
      .Field("Rewards_Granted", &SignleWatchAdStructure::Rewards_Granted)
      .Field("ShowAdDate", &SignleWatchAdStructure::ShowAdDate);
}

void WatchAdsStructure::Describe(Description<WatchAdsStructure>& type) { type.Field("list", &WatchAdsStructure::list); }

// Starts a fresh entry when the placement changes. The same placement keeps its flags, so the
// loaded, started and watched steps build up on one entry.
SignleWatchAdStructure& WatchAdsDataCollect::CurrentAd(WatchAdTypes placement) {
  if (ad.WatchAd_Name != EnumName(placement)) ad = {.WatchAd_Name = EnumName(placement)};
  ad.Level_No = PlayData::Level();
  return ad;
}

void WatchAdsDataCollect::AddRegistryOfWatchAdLoaded(WatchAdTypes WatchedAdName) {
  if (ModuleFunctional) CurrentAd(WatchedAdName).Video_ads_available = true;
}

void WatchAdsDataCollect::AddRegistryOfWatchAdStarted(WatchAdTypes WatchedAdName) {
  // Also makes `ad` the entry of this placement, which the next line relies on.
  AddRegistryOfWatchAdLoaded(WatchedAdName);
  if (ModuleFunctional) ad.Video_ads_started = true;
}

void WatchAdsDataCollect::AddRegistryOfWatchAdSucess(WatchAdTypes WatchedAdName,
                                                     const std::vector<ItemAmountPair>& rewards) {
  if (!ModuleFunctional) return;
  AddRegistryOfWatchAdStarted(WatchedAdName);
  ad.Video_ads_watch = true;
  ad.Rewards_Granted = RewardText(rewards);
  ad.ShowAdDate = PlayData::NowText();
  if (_WatchAdsStructure.list.size() >= MaxDocCount) return;
  // The list gets its own copy, so later changes to `ad` don't reach it.
  _WatchAdsStructure.list.push_back(ad);
  AnalyticsRecord::Save(kRegistryKey, _WatchAdsStructure);
  DebugClass::DebugNormalMessage("SaveData-(AdsData): ", SPrefs::GetString(kRegistryKey));
}

void WatchAdsDataCollect::AddRegistryOfWatchAdFailed(WatchAdTypes WatchedAdName, std::string_view WatchAdFailedLog) {
  if (ModuleFunctional)
    DebugClass::DebugNormalMessage("WatchAd Failed => ", EnumName(WatchedAdName), " , ", WatchAdFailedLog);
}

// A list of exactly MaxDocCount ads is kept. A longer one is dropped whole, together with the
// snapshots.
void WatchAdsDataCollect::InitOfflineSavedData() {
  _WatchAdsStructure = AnalyticsRecord::Load<WatchAdsStructure>(kRegistryKey);
  if (_WatchAdsStructure.list.size() <= MaxDocCount) return;
  _WatchAdsStructure = {};
  SPrefs::DeleteKey(kRegistryKey);
  SPrefs::DeleteKey(kSnapshotsKey);
}

// With a last hand-over at level 4, level 4 returns false and level 5 stores the list under "4_5".
// A second call at the same level replaces that snapshot while there is room. The result is also
// true when the list is empty or the snapshots are full, so it doesn't prove that one was added.
bool WatchAdsDataCollect::TakeSnapshot() {
  const int last = SPrefs::GetInt(kLastHandOverKey);
  if (!ModuleFunctional || PlayData::Level() < last + LevelWriteGap) return false;
  auto snapshots = AnalyticsRecord::Load<AdSnapshots>(kSnapshotsKey);
  if (!_WatchAdsStructure.list.empty() && snapshots.size() < MaxDocCount) {
    snapshots[Concat(last, "_", PlayData::Level())] = _WatchAdsStructure;
    AnalyticsRecord::Save(kSnapshotsKey, snapshots);
  }
  return true;
}

PlayDataBatch WatchAdsDataCollect::Snapshots() {
  PlayDataBatch batch;
  for (const auto& [key, registry] : AnalyticsRecord::Load<AdSnapshots>(kSnapshotsKey)) {
    if (batch.size() < MaxDocCount) batch[key] = Json::Write(registry);
  }
  return batch;
}

// Call this only after the snapshots have been handed over, since they can't be read again. The
// current level becomes the start of the next range.
void WatchAdsDataCollect::ForgetHandedOver() {
  SPrefs::DeleteKey(kSnapshotsKey);
  SPrefs::SetInt(kLastHandOverKey, PlayData::Level());
  SPrefs::DeleteKey(kRegistryKey);
  _WatchAdsStructure = {};
}
