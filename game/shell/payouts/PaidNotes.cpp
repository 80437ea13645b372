#include "game/shell/payouts/PaidNotes.h"

#include <algorithm>
#include <tuple>

#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/payouts/Payouts.h"

namespace {

// The maximum number of notes in the local store. Without a cloud save, Payouts::Shrink never shortens them. The oldest
// notes then become OlderPayments, which still say what was paid.
constexpr size_t kMaxNotesHere = 400;

// The notes that were read last. The main screen asks for them several times a second.
struct ReadLast {
  std::string text;
  PaidNotes::List notes;
  std::string olderText;
  OlderPayments older;
};

ReadLast& Last() {
  static auto* const last = new ReadLast();
  return *last;
}

}  // namespace

PaidNotes::List PaidNotes::Read(const std::string& text) { return Json::Read<List>(text).value_or(List()); }

std::string PaidNotes::ToText(List notes) {
  std::ranges::sort(
      notes, {}, [](const PaidNote& note) { return std::tie(note.paid, note.gift, note.by, note.from, note.receipt); });
  return notes.empty() ? std::string() : Json::Write(notes);
}

std::string PaidNotes::ToText(OlderPayments older) {
  const DateTime now = GameUtilities::Now();
  older.Forget(now.AddDays(-Payouts::DaysRemembered).Unix());
  std::string text = older.ToText();
  // A player can have more payments than there is room for, above all purchases, which are remembered for a year. Then
  // the game forgets the oldest ones.
  for (int days = 365; days > 0 && text.size() > Payouts::MostCharacters; days -= days > 30 ? 5 : 1) {
    older.ForgetMadeBefore(now.AddDays(-days).Unix());
    text = older.ToText();
  }
  return text;
}

const PaidNotes::List& PaidNotes::Stored() {
  if (std::string text = SPrefs::GetString(Payouts::Key); text != Last().text) {
    Last().notes = Read(text);
    Last().text = std::move(text);
  }
  return Last().notes;
}

void PaidNotes::Store(List notes) {
  if (notes.size() > kMaxNotesHere) {
    OlderPayments older = Older();
    for (const PaidNote& note : Limit(notes, kMaxNotesHere)) older.Add(note);
    StoreOlder(std::move(older));
  }
  SPrefs::SetString(Payouts::Key, ToText(std::move(notes)));
}

const OlderPayments& PaidNotes::Older() {
  if (std::string text = SPrefs::GetString(Payouts::OlderKey); text != Last().olderText) {
    Last().older = OlderPayments(text);
    Last().olderText = std::move(text);
  }
  return Last().older;
}

void PaidNotes::StoreOlder(OlderPayments older) { SPrefs::SetString(Payouts::OlderKey, ToText(std::move(older))); }

bool PaidNotes::Has(const List& notes, const PaidNote& note) {
  return std::ranges::any_of(notes, [&](const PaidNote& other) { return note.IsSame(other); });
}

PaidNotes::List PaidNotes::Limit(List& notes, size_t most) {
  List struck;
  std::ranges::stable_sort(notes, {}, &PaidNote::paid);
  const int64_t now = GameUtilities::Now().Unix();
  const size_t surplus = notes.size() - std::min(notes.size(), most);
  for (const bool withRunning : {false, true}) {
    std::erase_if(notes, [&](const PaidNote& note) {
      const bool isStruck = struck.size() < surplus && !note.IsReceipt() && (withRunning || note.until < now);
      if (isStruck) struck.push_back(note);
      return isStruck;
    });
  }
  return struck;
}

bool PaidNotes::IsOwn(const PaidNote& note) { return note.by == Installation::Name(); }
bool PaidNotes::IsBeingShown(const PaidNote& note) { return IsOwn(note) && shownReceipts.contains(note.receipt); }
