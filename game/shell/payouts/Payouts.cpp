#include "game/shell/payouts/Payouts.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/PaidNotes.h"

namespace {

using PaidNotes::List;
using Payouts::Items;

constexpr char kCountKey[] = "KeptPaymentsMade";
constexpr int kDaysOfAYear = 366;

// What is only known while the game runs. `sum` is the list to which Pay adds its items for PaidWhile. `frame` is the
// last frame with a payment, and `step` is that frame's number in PaidNote.
struct RunState {
  Items* sum = nullptr;
  int64_t frame = -1;
  int step = 0;
};

// Never destroyed, because something may still be paid while the process ends.
RunState& CurrentState() {
  static auto* const state = new RunState();
  return *state;
}

// Whether this device must show the payment to the player. Another device that is in use shows its own payments, so
// this one waits for a minute.
bool IsUntold(const PaidNote& note) {
  constexpr int kSecondsToTell = 60;
  const bool isTheirs = !PaidNotes::IsOwn(note) && GameUtilities::Now().Unix() - note.paid < kSecondsToTell;
  return note.IsReceipt() && !isTheirs && !PaidNotes::IsBeingShown(note);
}

int NewNumber() {
  const int number = SPrefs::GetInt(kCountKey) + 1;
  SPrefs::SetInt(kCountKey, number);
  return number;
}

int NumberOfStep() {
  if (std::exchange(CurrentState().frame, Clock::Frame()) != Clock::Frame()) CurrentState().step = NewNumber();
  return CurrentState().step;
}

void Forget(const std::function<bool(const PaidNote&)>& isTold) {
  List notes = PaidNotes::Stored();
  if (std::erase_if(notes, [&](const PaidNote& note) { return note.IsReceipt() && isTold(note); }) > 0)
    PaidNotes::Store(std::move(notes));
}

}  // namespace

Payouts::Round Payouts::Round::Today() {
  const DateTime today = GameUtilities::Now().Date();
  return {today, today.AddDays(1)};
}

Payouts::Round Payouts::Round::Until(DateTime end) { return {GameUtilities::Now(), end}; }

Payouts::Round Payouts::Round::ForGood() { return {DateTime::FromUnix(0), GameUtilities::Now().AddDays(1)}; }

Payouts::Round Payouts::Round::ForAYear() {
  return {DateTime::FromUnix(0), GameUtilities::Now().AddDays(kDaysOfAYear)};
}

struct Payouts::Receipt::Held {
  explicit Held(int number) : number(number) { PaidNotes::shownReceipts.insert(number); }
  Held(const Held&) = delete;
  ~Held() { PaidNotes::shownReceipts.erase(number); }

  const int number;
};

Payouts::Receipt& Payouts::Receipt::operator+=(const Receipt& other) {
  held.insert(held.end(), other.held.begin(), other.held.end());
  return *this;
}

void Payouts::Receipt::MarkTold() const {
  for (const std::shared_ptr<const Held>& one : held)
    Forget([&](const PaidNote& note) { return PaidNotes::IsOwn(note) && note.receipt == one->number; });
}

Payouts::Receipt Payouts::Pay(const Items& items, std::string_view source) {
  const Receipt receipt = AddReceipt(items, source);
  GameExtensions::AddInInventory(items);
  if (CurrentState().sum) CurrentState().sum->insert(CurrentState().sum->end(), items.begin(), items.end());
  return receipt;
}

Payouts::Receipt Payouts::Pay(std::string_view gift, const Round& round, const Items& items, std::string_view source) {
  NoteClaimed(gift, round, items);
  return Pay(items, source);
}

void Payouts::NoteClaimed(std::string_view gift, const Round& round, const Items& items) {
  List notes = PaidNotes::Stored();
  notes.push_back({.gift = std::string(gift),
                   .by = Installation::Name(),
                   .from = round.from.Unix(),
                   .until = round.until.Unix(),
                   .paid = GameUtilities::Now().Unix(),
                   .rewards = items,
                   .step = NumberOfStep()});
  PaidNotes::Store(std::move(notes));
  OnChanged.Raise();
}

Items Payouts::PaidWhile(const std::function<void()>& deliver) {
  Items paid;
  Items* const outer = std::exchange(CurrentState().sum, &paid);
  deliver();
  CurrentState().sum = outer;
  return paid;
}

Payouts::Receipt Payouts::AddReceipt(const Items& items, std::string_view source) {
  Receipt receipt;
  if (std::ranges::none_of(items, [](const ItemAmountPair& item) { return item.amount > 0; })) return receipt;
  const int step = NumberOfStep();
  const int number = NewNumber();
  List notes = PaidNotes::Stored();
  notes.push_back({.by = Installation::Name(),
                   .paid = GameUtilities::Now().Unix(),
                   .rewards = items,
                   .step = step,
                   .receipt = number,
                   .sources = {std::string(source)}});
  PaidNotes::Store(std::move(notes));
  receipt.held.push_back(std::make_shared<const Receipt::Held>(number));
  return receipt;
}

bool Payouts::IsPaid(std::string_view gift) {
  const DateTime now = GameUtilities::Now();
  return IsPaid(gift, {now, now.AddSeconds(1)});
}

bool Payouts::IsPaid(std::string_view gift, const Round& round) {
  const PaidNote asked{.gift = std::string(gift), .from = round.from.Unix(), .until = round.until.Unix()};
  return PaidNotes::Older().IsPaid(asked) ||
         std::ranges::any_of(PaidNotes::Stored(), [&](const PaidNote& note) { return note.IsSameGift(asked); });
}

DateTime Payouts::DueFrom(std::string_view gift, DateTime moment) {
  List notes = PaidNotes::Stored();
  std::ranges::sort(notes, {}, &PaidNote::from);
  for (const PaidNote& note : notes) {
    if (note.gift == gift && note.from <= moment.Unix() && moment.Unix() < note.until)
      moment = DateTime::FromUnix(note.until);
  }
  return moment;
}

Payouts::Untold Payouts::GetUntold() {
  Untold left;
  for (const PaidNote& note : PaidNotes::Stored()) {
    if (!IsUntold(note)) continue;
    for (const ItemAmountPair& item : note.rewards) {
      const auto known = std::ranges::find(left.items, item.itemType, &ItemAmountPair::itemType);
      known == left.items.end() ? left.items.push_back(item) : void(known->amount += item.amount);
    }
    std::ranges::copy(note.sources, std::back_inserter(left.sources));
  }
  return left;
}

void Payouts::MarkAllTold() {
  Forget(&IsUntold);
  OnChanged.Raise();
}
