// The part of Payouts that is about the cloud save: which notes it gets, how the notes of two devices are merged, and
// what a device takes back if another one has paid the same gift.

#include <algorithm>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/shell/payouts/PaidNotes.h"
#include "game/shell/payouts/Payouts.h"

namespace {

using PaidNotes::Has;
using PaidNotes::IsOwn;
using PaidNotes::List;
using Payouts::CloudNotes;
using Payouts::Items;

// For how many days the cloud save has the full note of a payment. By then, every device in use has read it and has
// taken back its own payment of the same gift.
constexpr int kDaysWhole = 8;
constexpr size_t kMaxOldNotes = 100;
constexpr size_t kMaxNotes = 200;
// Each device has its own lives and wildcards, so the other devices don't show payments of them.
constexpr RewardableItemEnum kOfTheDevice[] = {RewardableItemEnum::Life, RewardableItemEnum::WildCard};

bool IsOlderThan(const PaidNote& note, int days) {
  return std::max(note.until, note.paid) < GameUtilities::Now().AddDays(-days).Unix();
}

// Returns the notes that the cloud save gets in full. Payments that a screen is showing right now aren't among them.
List FullNotesForCloud() {
  List notes = PaidNotes::Stored();
  for (PaidNote& note : notes) {
    if (!note.IsReceipt()) continue;
    std::erase_if(note.rewards, [](const auto& item) { return std::ranges::count(kOfTheDevice, item.itemType) > 0; });
  }
  std::erase_if(notes, [](const PaidNote& note) {
    return note.IsReceipt() && (note.rewards.empty() || PaidNotes::IsBeingShown(note));
  });
  // Leave out the oldest notes if there are too many. Purchases are remembered for a year, and there is no room for the
  // full notes of them all.
  std::ranges::stable_sort(notes, {}, &PaidNote::paid);
  const int64_t recent = GameUtilities::Now().AddDays(-kDaysWhole).Unix();
  const auto isOld = [recent](const PaidNote& note) { return !note.IsReceipt() && note.paid < recent; };
  for (size_t old = size_t(std::ranges::count_if(notes, isOld)); old > kMaxOldNotes; --old)
    notes.erase(std::ranges::find_if(notes, isOld));
  // A very active player can also have too many notes from the last days. Leave out more until the text is short
  // enough.
  for (size_t most = kMaxNotes; most > 0; most -= 10) {
    PaidNotes::Limit(notes, most);
    if (PaidNotes::ToText(notes).size() <= Payouts::MostCharacters) break;
  }
  return notes;
}

bool IsToShrink(const PaidNote& note, const List& whole) {
  return !note.IsReceipt() && (IsOlderThan(note, kDaysWhole) || !Has(whole, note));
}

OlderPayments OlderBeside(const List& whole) {
  OlderPayments older = PaidNotes::Older();
  for (const PaidNote& note : PaidNotes::Stored()) {
    // A payment that was taken back doesn't count as one.
    if (!note.isTakenBack && IsToShrink(note, whole)) older.Add(note);
  }
  older.Forget(GameUtilities::Now().AddDays(-Payouts::DaysRemembered).Unix());
  return older;
}

bool IsNews(const List& whole, const CloudNotes& known) {
  const List saved = PaidNotes::Read(known.notes);
  const OlderPayments older(known.older);
  const auto isNew = [&](const PaidNote& note) { return !Has(saved, note) && !older.Has(note); };
  const auto isTold = [&](const PaidNote& note) { return note.IsReceipt() && !Has(whole, note); };
  return std::ranges::any_of(whole, isNew) || std::ranges::any_of(saved, isTold);
}

int AmountIn(const Items& items, RewardableItemEnum kind) {
  int amount = 0;
  for (const ItemAmountPair& item : items) amount += item.itemType == kind ? item.amount : 0;
  return amount;
}

// Returns what to take back of `own` if another device has paid `theirs` for the same gift. If both contain the same
// kind of item, the player keeps the larger amount. If they have nothing in common, the player only keeps `theirs`,
// which came first.
Items PaidTwice(const Items& own, const Items& theirs) {
  Items twice;
  for (const ItemAmountPair& item : own) {
    const int amount = std::min(AmountIn(own, item.itemType), AmountIn(theirs, item.itemType));
    if (amount > 0 && AmountIn(twice, item.itemType) == 0) twice.emplace_back(item.itemType, amount);
  }
  return twice.empty() ? own : twice;
}

// Removes the items in `twice` from `items`. If `items` has less, the rest stays in `twice`.
void Strike(Items& twice, Items& items) {
  for (ItemAmountPair& less : twice) {
    for (ItemAmountPair& item : items) {
      if (item.itemType != less.itemType || less.amount <= 0) continue;
      const int amount = std::min(item.amount, less.amount);
      item.amount -= amount;
      less.amount -= amount;
    }
  }
  std::erase_if(items, [](const ItemAmountPair& item) { return item.amount <= 0; });
}

}  // namespace

CloudNotes Payouts::NotesForCloud(const CloudNotes& known) {
  const List whole = FullNotesForCloud();
  const OlderPayments older = OlderBeside(whole);
  return {IsNews(whole, known) ? PaidNotes::ToText(whole) : known.notes,
          OlderPayments(known.older).HasAllOf(older) ? known.older : PaidNotes::ToText(older)};
}

bool Payouts::HasNews(const CloudNotes& known) { return NotesForCloud(known) != known; }

void Payouts::Shrink(const CloudNotes& known) {
  const List whole = FullNotesForCloud();
  const List saved = PaidNotes::Read(known.notes);
  const OlderPayments older(known.older);
  const auto isSaved = [&](const PaidNote& note) {
    return older.Has(note) || ((note.isTakenBack || IsOlderThan(note, DaysRemembered)) && Has(saved, note));
  };
  List notes = PaidNotes::Stored();
  const auto isShort = [&](const PaidNote& note) { return IsToShrink(note, whole) && isSaved(note); };
  if (std::ranges::none_of(notes, isShort)) return;
  PaidNotes::StoreOlder(OlderBeside(whole));
  std::erase_if(notes, isShort);
  PaidNotes::Store(std::move(notes));
}

std::string Payouts::MergeNotes(const std::string& own, const std::string& theirs, const std::string& known) {
  const List copy = PaidNotes::Read(theirs);
  const List before = PaidNotes::Read(known);
  List merged = PaidNotes::Read(own);
  // If both sides had a receipt at the last sync, and one side no longer has it, the player has seen the payment there.
  std::erase_if(merged,
                [&](const PaidNote& note) { return note.IsReceipt() && Has(before, note) && !Has(copy, note); });
  for (const PaidNote& note : copy) {
    const bool isTold = note.IsReceipt() && (IsOwn(note) || Has(before, note));
    if (!isTold && !Has(merged, note)) merged.push_back(note);
  }
  return PaidNotes::ToText(std::move(merged));
}

std::string Payouts::MergeOlderPayments(const std::string& own, const std::string& theirs) {
  OlderPayments merged(own);
  merged.Add(OlderPayments(theirs));
  return PaidNotes::ToText(std::move(merged));
}

Items Payouts::TakeBackDuplicates(const CloudNotes& theirs) {
  const List copy = PaidNotes::Read(theirs.notes);
  const OlderPayments older(theirs.older);
  List notes = PaidNotes::Stored();
  Items taken;
  for (PaidNote& note : notes) {
    if (!IsOwn(note) || note.IsReceipt() || note.isTakenBack || Has(copy, note) || older.Has(note)) continue;
    bool isPaidElsewhere = older.IsPaid(note, Installation::Name());
    Items elsewhere;
    for (const PaidNote& other : copy) {
      if (IsOwn(other) || other.isTakenBack || !(note.IsSameGift(other) || other.IsGrowthOf(note))) continue;
      isPaidElsewhere = true;
      std::ranges::copy(other.rewards, std::back_inserter(elsewhere));
    }
    if (!isPaidElsewhere) continue;
    Items twice = PaidTwice(note.rewards, elsewhere);
    std::ranges::copy(twice, std::back_inserter(taken));
    note.isTakenBack = true;
    for (PaidNote& receipt : notes) {
      if (receipt.IsReceipt() && IsOwn(receipt) && receipt.step == note.step) Strike(twice, receipt.rewards);
    }
  }
  std::erase_if(notes, [](const PaidNote& note) { return note.IsReceipt() && note.rewards.empty(); });
  PaidNotes::Store(std::move(notes));
  return taken;
}
