#include "game/services/accounts/cloudsave/OpenPrizes.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/StoredEntries.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/shell/payouts/Payouts.h"

namespace {

std::vector<PaidNote> NotesHere() {
  return Json::Read<std::vector<PaidNote>>(SPrefs::GetString(Payouts::Key)).value_or(std::vector<PaidNote>());
}

// Returns the gift's name without the part that differs between devices. An achievement's name ends with the time when
// the game began to count it.
std::string_view PrizeOf(const PaidNote& note) {
  constexpr std::string_view kAchievement = "Achievement ";
  if (!note.gift.starts_with(kAchievement)) return note.gift;
  const size_t endOfType = note.gift.find(' ', kAchievement.size());
  return std::string_view(note.gift).substr(0, note.gift.find(' ', endOfType + 1));
}

bool IsSamePrize(const PaidNote& a, const PaidNote& b) {
  return PrizeOf(a) == PrizeOf(b) && a.from < b.until && b.from < a.until;
}

void PutBack(const StoredEntries& before) {
  for (const std::string& key : Preferences::Keys()) {
    if (!before.numbers.contains(key) && !before.fractions.contains(key) && !before.texts.contains(key))
      Preferences::Delete(key);
  }
  before.Store();
}

// Stores everything that tells what the account has reached and claimed, except balances, events and the daily
// calendar.
void StoreAsIn(const Fields& copy) {
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (value.merge == SavedValues::Sum || value.merge == SavedValues::WithItsRound ||
        value.Is(SavedValues::OfCalendar))
      continue;
    const auto field = copy.find(value.Field());
    value.Store(field == copy.end() ? FieldValue() : field->second);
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

}  // namespace

OpenPrizes::OpenPrizes(const std::vector<Fields>& copy) {
  Fields account;
  for (const Fields& document : copy) account.insert(document.begin(), document.end());
  if (account.empty()) return;
  const StoredEntries guest = StoredEntries::Matching([](const std::string& /*key*/) { return true; });
  StoreAsIn(account);
  const std::vector<PaidNote> claimed = NotesHere();
  EventPeriodsPort::Get().NoteReached(RecordsIn(account));
  open = NotesHere();
  std::erase_if(open, [&](const PaidNote& note) {
    return note.IsReceipt() ||
           std::ranges::any_of(claimed, [&](const PaidNote& other) { return IsSamePrize(note, other); });
  });
  PutBack(guest);
}

void OpenPrizes::KeepWhatIsClaimed() const {
  BoughtItems::Totals kept;
  const std::vector<PaidNote> notes = NotesHere();
  for (const PaidNote& prize : open) {
    // The account's prize and the one that was paid on this device may have different amounts. The larger one counts.
    BoughtItems::Totals amounts;
    bool isClaimed = false;
    for (const PaidNote& note : notes) {
      if (!IsSamePrize(note, prize)) continue;
      isClaimed = true;
      for (const std::vector<ItemAmountPair>* const items : {&prize.rewards, &note.rewards}) {
        for (const auto& [balance, amount] : BoughtItems::TotalsOf(*items))
          amounts[balance] = std::max(amounts[balance], amount);
      }
    }
    if (!isClaimed) continue;
    for (const auto& [balance, amount] : amounts) kept[balance] += amount;
  }
  BoughtItems::Note(kept);
}
