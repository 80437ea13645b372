#include "game/services/accounts/cloudsave/PaidTwice.h"

#include <algorithm>

#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlimitedTypeManager.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/Payouts.h"

namespace {

void TakeBackItem(const ItemAmountPair& item) {
  const auto timedItems = DataStoreManager::TimedItems();
  const auto timed = std::ranges::find_if(timedItems, [&](const auto& each) { return each.first == item.itemType; });
  // Each device has its own wildcards. They are not synced.
  if (item.itemType == RewardableItemEnum::WildCard) return;
  if (timed == timedItems.end()) return DataStoreManager::SetAmount(item.itemType, -item.amount);
  const Ref<UnlimitedTypeManager> items = UnlimitedTypeManager::Instance;
  if (!items || !items->IsActive(timed->second)) return;
  const int seconds = item.amount * 60;
  if (items->GetRemainingTime(timed->second) > seconds) {
    items->Activate(timed->second, -seconds);
  } else {
    items->End(timed->second);
  }
}

}  // namespace

void PaidTwice::TakeBack(const std::vector<Fields>& documents) {
  // Documents without news may be missing from the list, so start with the notes that are known.
  Payouts::CloudNotes copy = LastSync::Payments();
  for (const Fields& document : documents) {
    if (const auto notes = document.find(Payouts::Key); notes != document.end()) copy.notes = notes->second.Text();
    const auto older = document.find(ProgressDocuments::OlderPaymentsField);
    if (older != document.end()) copy.older = older->second.Text();
  }
  const Payouts::Items twice = Payouts::TakeBackDuplicates(copy);
  // Before the first sync balances are not added up: the larger one stays, and has the payment only once.
  if (SharedBalances::AreShared()) std::ranges::for_each(twice, &TakeBackItem);
}
