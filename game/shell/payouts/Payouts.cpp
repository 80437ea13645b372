#include "game/shell/payouts/Payouts.h"

#include <algorithm>
#include <set>
#include <tuple>
#include <utility>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/Installation.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/payouts/PaidNote.h"

namespace {

using Payouts::Items;

constexpr char kCountKey[] = "KeptPaymentsMade";
// For so long two devices may miss each other. The notes stay a day longer, as their clocks may differ.
constexpr int kDaysToMeet = 7;
constexpr int kDaysOfAYear = 366;
constexpr size_t kMostOldNotes = 100;
constexpr size_t kMostNotes = 200;
// These are the device's own, and no other one has them.
constexpr RewardableItemEnum kOfTheDevice[] = {RewardableItemEnum::Life, RewardableItemEnum::WildCard};

// In this run: the receipts whose show goes on, the number of the last step that has paid, and where to add what is
// paid now.
struct Present {
  // What was read last, as home asks for it all the time.
  std::string text;
  std::vector<PaidNote> notes;
  std::set<int> held;
  Items* sum = nullptr;
  int64_t frame = -1;
  int step = 0;
};

// Some shows end with the process.
Present& Now() {
  static auto* const present = new Present();
  return *present;
}

bool IsOlderThan(const PaidNote& note, int days) {
  return std::max(note.until, note.paid) < GameUtilities::Now().AddDays(-days).Unix();
}

std::string TextOf(std::vector<PaidNote> notes) {
  std::erase_if(notes, [](const PaidNote& note) { return !note.IsReceipt() && IsOlderThan(note, kDaysToMeet + 1); });
  // All devices write the same text, so that none takes it for news.
  std::ranges::sort(
      notes, {}, [](const PaidNote& note) { return std::tie(note.paid, note.gift, note.by, note.from, note.receipt); });
  // The copy has no room for all that he has ever bought.
  const DateTime now = GameUtilities::Now();
  const int64_t recent = now.AddDays(-kDaysToMeet - 1).Unix();
  const auto isOld = [&](const PaidNote& note) { return !note.IsReceipt() && note.paid < recent; };
  for (size_t old = size_t(std::ranges::count_if(notes, isOld)); old > kMostOldNotes; --old)
    notes.erase(std::ranges::find_if(notes, isOld));
  // Nor for each life that an eager helper has given in a week.
  const auto isOver = [&](const PaidNote& note) { return !note.IsReceipt() && note.until < now.Unix(); };
  while (notes.size() > kMostNotes) {
    const auto oldest = std::ranges::find_if(notes, isOver);
    if (oldest == notes.end()) break;
    notes.erase(oldest);
  }
  return notes.empty() ? std::string() : Json::Write(notes);
}

void Store(std::vector<PaidNote> notes) { SPrefs::SetString(Payouts::Key, TextOf(std::move(notes))); }

std::vector<PaidNote> Read(const std::string& text) {
  return Json::Read<std::vector<PaidNote>>(text).value_or(std::vector<PaidNote>());
}

std::vector<PaidNote> Load() {
  if (std::string text = SPrefs::GetString(Payouts::Key); text != Now().text) {
    Now().notes = Read(text);
    Now().text = std::move(text);
  }
  return Now().notes;
}

bool Has(const std::vector<PaidNote>& notes, const PaidNote& note) {
  return std::ranges::any_of(notes, [&](const PaidNote& other) { return note.IsSame(other); });
}

bool IsOwn(const PaidNote& note) { return note.by == Installation::Name(); }
bool IsHeld(const PaidNote& note) { return IsOwn(note) && Now().held.contains(note.receipt); }

// Another device that is open too tells of it itself.
bool IsLeft(const PaidNote& note) {
  constexpr int kSecondsToTell = 60;
  const bool isTheirs = !IsOwn(note) && GameUtilities::Now().Unix() - note.paid < kSecondsToTell;
  return note.IsReceipt() && !isTheirs && !IsHeld(note);
}

int AmountIn(const Items& items, RewardableItemEnum kind) {
  int amount = 0;
  for (const ItemAmountPair& item : items) amount += item.itemType == kind ? item.amount : 0;
  return amount;
}

// Of two prizes with the same kinds of things the larger amounts stay; else the gift stays that came first.
Items PaidTwice(const Items& own, const Items& theirs) {
  Items twice;
  for (const ItemAmountPair& item : own) {
    const int amount = std::min(AmountIn(own, item.itemType), AmountIn(theirs, item.itemType));
    if (amount > 0 && AmountIn(twice, item.itemType) == 0) twice.emplace_back(item.itemType, amount);
  }
  return twice.empty() ? own : twice;
}

// As much of `twice` as there is.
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

std::vector<PaidNote> Shared() {
  std::vector<PaidNote> notes = Load();
  for (PaidNote& note : notes) {
    if (!note.IsReceipt()) continue;
    std::erase_if(note.rewards, [](const auto& item) { return std::ranges::count(kOfTheDevice, item.itemType) > 0; });
  }
  std::erase_if(notes, [](const PaidNote& note) { return note.IsReceipt() && (note.rewards.empty() || IsHeld(note)); });
  return notes;
}

int NewNumber() {
  const int number = SPrefs::GetInt(kCountKey) + 1;
  SPrefs::SetInt(kCountKey, number);
  return number;
}

int NumberOfStep() {
  if (std::exchange(Now().frame, Clock::Frame()) != Clock::Frame()) Now().step = NewNumber();
  return Now().step;
}

void Forget(const std::function<bool(const PaidNote&)>& isTold) {
  std::vector<PaidNote> notes = Load();
  if (std::erase_if(notes, [&](const PaidNote& note) { return note.IsReceipt() && isTold(note); }) > 0)
    Store(std::move(notes));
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
  explicit Held(int number) : number(number) { Now().held.insert(number); }
  Held(const Held&) = delete;
  ~Held() { Now().held.erase(number); }

  const int number;
};

Payouts::Receipt& Payouts::Receipt::operator+=(const Receipt& other) {
  held.insert(held.end(), other.held.begin(), other.held.end());
  return *this;
}

void Payouts::Receipt::Told() const {
  for (const std::shared_ptr<const Held>& one : held)
    Forget([&](const PaidNote& note) { return IsOwn(note) && note.receipt == one->number; });
}

Payouts::Receipt Payouts::Pay(const Items& items, std::string_view source) {
  const Receipt receipt = Tell(items, source);
  GameExtensions::AddInInventory(items);
  if (Now().sum) Now().sum->insert(Now().sum->end(), items.begin(), items.end());
  return receipt;
}

Payouts::Receipt Payouts::Pay(std::string_view gift, const Round& round, const Items& items, std::string_view source) {
  Claim(gift, round, items);
  return Pay(items, source);
}

void Payouts::Claim(std::string_view gift, const Round& round, const Items& items) {
  std::vector<PaidNote> notes = Load();
  notes.push_back({.gift = std::string(gift),
                   .by = Installation::Name(),
                   .from = round.from.Unix(),
                   .until = round.until.Unix(),
                   .paid = GameUtilities::Now().Unix(),
                   .rewards = items,
                   .step = NumberOfStep()});
  Store(std::move(notes));
  OnChanged.Raise();
}

Items Payouts::PaidWhile(const std::function<void()>& deliver) {
  Items paid;
  Items* const outer = std::exchange(Now().sum, &paid);
  deliver();
  Now().sum = outer;
  return paid;
}

Payouts::Receipt Payouts::Tell(const Items& items, std::string_view source) {
  Receipt receipt;
  if (std::ranges::none_of(items, [](const ItemAmountPair& item) { return item.amount > 0; })) return receipt;
  const int step = NumberOfStep();
  const int number = NewNumber();
  std::vector<PaidNote> notes = Load();
  notes.push_back({.by = Installation::Name(),
                   .paid = GameUtilities::Now().Unix(),
                   .rewards = items,
                   .step = step,
                   .receipt = number,
                   .sources = {std::string(source)}});
  Store(std::move(notes));
  receipt.held.push_back(std::make_shared<const Receipt::Held>(number));
  return receipt;
}

bool Payouts::IsPaid(std::string_view gift) {
  const DateTime now = GameUtilities::Now();
  return IsPaid(gift, {now, now.AddSeconds(1)});
}

bool Payouts::IsPaid(std::string_view gift, const Round& round) {
  const PaidNote asked{.gift = std::string(gift), .from = round.from.Unix(), .until = round.until.Unix()};
  return std::ranges::any_of(Load(), [&](const PaidNote& note) { return note.IsSameGift(asked); });
}

DateTime Payouts::DueFrom(std::string_view gift, DateTime moment) {
  std::vector<PaidNote> notes = Load();
  std::ranges::sort(notes, {}, &PaidNote::from);
  for (const PaidNote& note : notes) {
    if (note.gift == gift && note.from <= moment.Unix() && moment.Unix() < note.until)
      moment = DateTime::FromUnix(note.until);
  }
  return moment;
}

Payouts::Untold Payouts::Left() {
  Untold left;
  for (const PaidNote& note : Load()) {
    if (!IsLeft(note)) continue;
    for (const ItemAmountPair& item : note.rewards) {
      const auto known = std::ranges::find(left.items, item.itemType, &ItemAmountPair::itemType);
      known == left.items.end() ? left.items.push_back(item) : void(known->amount += item.amount);
    }
    std::ranges::copy(note.sources, std::back_inserter(left.sources));
  }
  return left;
}

void Payouts::TellLeft() {
  Forget(&IsLeft);
  OnChanged.Raise();
}

std::string Payouts::SharedText() { return TextOf(Shared()); }

bool Payouts::HasNews(const std::string& known) {
  const std::vector<PaidNote> saved = Read(known);
  const std::vector<PaidNote> notes = Shared();
  const auto isNew = [&](const PaidNote& note) { return !IsOlderThan(note, kDaysToMeet) && !Has(saved, note); };
  const auto isTold = [&](const PaidNote& note) { return note.IsReceipt() && !Has(notes, note); };
  return std::ranges::any_of(notes, isNew) || std::ranges::any_of(saved, isTold);
}

std::string Payouts::Joined(const std::string& own, const std::string& theirs, const std::string& known) {
  const std::vector<PaidNote> copy = Read(theirs);
  const std::vector<PaidNote> before = Read(known);
  std::vector<PaidNote> joined = Read(own);
  // What both had, and one side has no more, that side has told.
  std::erase_if(joined,
                [&](const PaidNote& note) { return note.IsReceipt() && Has(before, note) && !Has(copy, note); });
  for (const PaidNote& note : copy) {
    const bool isTold = note.IsReceipt() && (IsOwn(note) || Has(before, note));
    if (!isTold && !Has(joined, note)) joined.push_back(note);
  }
  return TextOf(std::move(joined));
}

Items Payouts::StrikeWhatIsTwice(const std::string& theirs) {
  const std::vector<PaidNote> copy = Read(theirs);
  std::vector<PaidNote> notes = Load();
  Items taken;
  for (PaidNote& note : notes) {
    if (!IsOwn(note) || note.IsReceipt() || note.isTakenBack || IsOlderThan(note, kDaysToMeet) || Has(copy, note))
      continue;
    bool isPaidElsewhere = false;
    Items elsewhere;
    for (const PaidNote& other : copy) {
      if (IsOwn(other) || !note.IsSameGift(other)) continue;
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
  Store(std::move(notes));
  return taken;
}
