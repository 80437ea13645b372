#include "game/services/accounts/cloudsave/SavedRecordsMerge.h"

#include <algorithm>
#include <optional>

#include "game/core/items/BoosterKinds.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/RecordsMerge.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/monetisation/boosters/BoosterInfoData.h"

namespace {

using SavedRecords = MySaveSystemDataModel;

constexpr float kSecondsPerMinute = 60;

// Returns the price in stars of the tasks for which both devices have paid since the last sync.
int StarsPaidTwice(const SavedRecords& own, const SavedRecords& theirs, const SavedRecords& common) {
  const SavedStoryPort& story = SavedStoryPort::Get();
  const std::map<int, int> elsewhere = story.PaidTasks(*theirs.Quests);
  const std::map<int, int> before = story.PaidTasks(*common.Quests);
  int stars = 0;
  for (const auto& [task, price] : story.PaidTasks(*own.Quests)) {
    if (elsewhere.contains(task) && !before.contains(task)) stars += price;
  }
  return stars;
}

void SettleOnce(const SavedRecords& own, const SavedRecords& theirs, const SavedRecords& common) {
  // Writes to the store directly. The counters on the screen are updated when the balances are merged too.
  if (const int stars = StarsPaidTwice(own, theirs, common); stars > 0) {
    MyDB::SETDATA(DBKeys::StarStorage, DataStoreManager::GetAmount(ScoreTypeEnum::Star) + stars);
  }
  for (const BoosterKind& booster : BoosterKinds::All()) {
    const auto isGiven = [&](const SavedRecords& records) {
      return records.Tutorial->tutorialInfo.contains(booster.claim);
    };
    if (!isGiven(own) || !isGiven(theirs) || isGiven(common)) continue;
    const int gift =
        std::min(BoosterInfoData::Get().BuyableAmount(booster.type), DataStoreManager::GetAmount(booster.type));
    DataStoreManager::SetAmount(booster.type, -gift);
  }
}

// Returns the records as they were after the last sync, or nullopt if that is not known.
std::optional<SavedRecords> KnownRecords() {
  const std::optional<std::string> known = LastSync::Records();
  if (!known) return std::nullopt;
  return known->empty() ? SavedRecords() : KovrinLocalDataStorage::ReadCloudSave(*known);
}

// For a player without an account (`guest`) who signs in to an existing one. True if the account has paid for every
// task that this player has paid for. Then it has seen those scenes too, and the ones that still wait here can be
// dropped.
bool IsStoryBehind(const SavedRecords& guest, const SavedRecords& account) {
  const SavedStoryPort& story = SavedStoryPort::Get();
  return std::ranges::includes(story.PaidTasks(*account.Quests), story.PaidTasks(*guest.Quests));
}

// Returns this device's timers without bought time, as a common start for the merge. So bought time is added to the
// account's timer, and of the rest the longer one stays.
SavedRecords WithoutBought(const SavedRecords& own) {
  const BoughtItems::Totals bought = BoughtItems::Unsaved();
  SavedRecords before;
  for (const auto& [item, kind] : DataStoreManager::TimedItems()) {
    const auto minutes = bought.find(EnumName(item));
    for (const auto& [key, timer] : own.TimeEntry->TimeEntryList) {
      if (timer.ClientObjectKey != UnlimitedTypeManager::GetTimerKey(kind)) continue;
      before.TimeEntry->TimeEntryList[key] = timer;
      if (minutes != bought.end())
        before.TimeEntry->TimeEntryList[key].DurationSeconds -= float(minutes->second) * kSecondsPerMinute;
    }
  }
  return before;
}

}  // namespace

bool SavedRecordsMerge::Merge(std::string_view copy) {
  KovrinLocalDataStorage& storage = *KovrinLocalDataStorage::Instance;
  const std::optional<SavedRecords> theirs = KovrinLocalDataStorage::ReadCloudSave(copy);
  if (!theirs) return false;
  const bool isGuest = !SharedBalances::AreShared();
  std::optional<SavedRecords> common = KnownRecords();
  // At the first sign-in on this device the balances are not added up, so nothing is in them twice.
  if (common && !isGuest) SettleOnce(storage.LiveRecords(), *theirs, *common);
  if (!common && isGuest) {
    const SavedRecords guest = storage.LiveRecords();
    if (IsStoryBehind(guest, *theirs)) SavedStoryPort::Get().DropOwedScenes();
    common = WithoutBought(guest);
  }
  return storage.MergeCloudSave(*theirs, common ? &*common : nullptr);
}

bool SavedRecordsMerge::HasUnsavedItems() {
  const SavedRecords own = KovrinLocalDataStorage::Instance->LiveRecords();
  // Usually no timer is running, and the known records need not be parsed.
  return RecordsMerge::HasLongerItems(own, SavedRecords()) &&
         RecordsMerge::HasLongerItems(own, KnownRecords().value_or(SavedRecords()));
}
