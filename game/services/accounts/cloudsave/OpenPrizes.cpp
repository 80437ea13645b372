#include "game/services/accounts/cloudsave/OpenPrizes.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/StoredEntries.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/Payouts.h"

namespace {

std::vector<PaidNote> NotesHere() {
  return Json::Read<std::vector<PaidNote>>(SPrefs::GetString(Payouts::Key)).value_or(std::vector<PaidNote>());
}

// The notes of achievements end with the moment at which that game has begun to count them.
std::string_view PrizeOf(const PaidNote& note) {
  constexpr std::string_view kAchievement = "Achievement ";
  if (!note.gift.starts_with(kAchievement)) return note.gift;
  const size_t endOfType = note.gift.find(' ', kAchievement.size());
  return std::string_view(note.gift).substr(0, note.gift.find(' ', endOfType + 1));
}

bool IsSamePrize(const PaidNote& a, const PaidNote& b) {
  return PrizeOf(a) == PrizeOf(b) && a.from < b.until && b.from < a.until;
}

// Of a spin, pass or track that was paid for, unless it came with the purchase, which has counted it.
bool IsOfPurchase(const PaidNote& note, const std::vector<PaidNote>& notes) {
  constexpr std::string_view kGifts[] = {"Spin ",           "CoinFortune ", "BoosterFortune ", "Coin_Harvest ",
                                         "Premium_Harvest ", "VipDay",       "VipOfferDay"};
  const auto isOf = [&](std::string_view gift) { return note.gift.starts_with(gift); };
  return (note.gift.ends_with("PURCHASED") || note.gift.ends_with("CoinChest") || std::ranges::any_of(kGifts, isOf)) &&
         std::ranges::none_of(notes, [&](const PaidNote& other) {
           return other.gift.starts_with("Store ") && other.by == note.by && other.step == note.step;
         });
}

void PutBack(const StoredEntries& before) {
  for (const std::string& key : Preferences::Keys()) {
    if (!before.numbers.contains(key) && !before.fractions.contains(key) && !before.texts.contains(key))
      Preferences::Delete(key);
  }
  before.Store();
}

// All that tells what was reached and claimed, but for the events' records and the balances.
void StoreAsIn(const Fields& copy) {
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (value.join == SavedValues::Sum || value.join == SavedValues::WithItsRound || value.Is(SavedValues::OfCalendar))
      continue;
    const auto field = copy.find(value.Field());
    const FieldValue theirs = field == copy.end() ? FieldValue() : field->second;
    // The pass that the guest has bought opens the account's steps too.
    const bool isPass = value.key == std::string_view(DBKeys::SeasonPassPurchaseIDs);
    value.Store(isPass ? value.Joined(value.Own(), theirs) : theirs);
  }
}

std::map<std::string, std::string> RecordsIn(const Fields& copy) {
  constexpr std::string_view kMarker = ProgressDocuments::EventMarker;
  std::map<std::string, std::string> records;
  for (const auto& [field, value] : copy) {
    if (field.starts_with(kMarker)) records[field.substr(kMarker.size())] = value.Text();
  }
  return records;
}

// Null for what has no balance.
const char* BalanceOf(RewardableItemEnum item) {
  if (item == RewardableItemEnum::Coin) return DBKeys::CoinStorage;
  if (item == RewardableItemEnum::Star) return DBKeys::StarStorage;
  const BoosterKind* const booster = BoosterKinds::Of(item);
  return booster ? booster->storageKey : nullptr;
}

}  // namespace

OpenPrizes::OpenPrizes(const std::vector<Fields>& copy) {
  if (SharedBalances::AreShared()) return;
  Fields account;
  for (const Fields& document : copy) account.insert(document.begin(), document.end());
  if (account.empty()) return;
  const StoredEntries guest = StoredEntries::Those([](const std::string& /*key*/) { return true; });
  std::vector<PaidNote> bought = NotesHere();
  std::erase_if(bought, [all = bought](const PaidNote& note) { return !IsOfPurchase(note, all); });
  StoreAsIn(account);
  const std::vector<PaidNote> claimed = NotesHere();
  // Under another id it came there before.
  std::erase_if(bought, [&](const PaidNote& note) {
    return std::ranges::any_of(claimed, [&](const PaidNote& other) { return note.IsSame(other); });
  });
  EventPeriodsPort::Get().NoteReached(RecordsIn(account));
  open = NotesHere();
  std::erase_if(open, [&](const PaidNote& note) {
    return note.IsReceipt() ||
           std::ranges::any_of(claimed, [&](const PaidNote& other) { return IsSamePrize(note, other); });
  });
  std::ranges::remove_copy_if(bought, std::back_inserter(open), [accounts = open](const PaidNote& note) {
    return std::ranges::any_of(accounts, [&](const PaidNote& other) { return IsSamePrize(note, other); });
  });
  PutBack(guest);
}

void OpenPrizes::KeepWhatIsClaimed() const {
  SharedBalances::Totals kept;
  const std::vector<PaidNote> notes = NotesHere();
  for (const PaidNote& prize : open) {
    // The larger one of both.
    std::map<std::string, int64_t> amounts;
    bool isClaimed = false;
    for (const PaidNote& note : notes) {
      if (!IsSamePrize(note, prize)) continue;
      isClaimed = true;
      for (const std::vector<ItemAmountPair>* const items : {&prize.rewards, &note.rewards}) {
        for (const ItemAmountPair& item : *items) {
          if (const char* const balance = BalanceOf(item.itemType))
            amounts[balance] = std::max<int64_t>(amounts[balance], item.amount);
        }
      }
    }
    if (!isClaimed) continue;
    for (const auto& [balance, amount] : amounts) kept[balance] += amount;
  }
  SharedBalances::NoteBought(kept);
}
