#include "game/services/accounts/cloudsave/SharedBalances.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/store/Installation.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

constexpr char kStoreKey[] = "Purses";
// A tally that belongs to no device. It holds the balances from cloud saves without tallies, and debts that were
// forgiven.
constexpr char kCommon[] = "older games";

using BoughtItems::AmountIn;
using BoughtItems::Totals;

struct Tally {
  static void Describe(Description<Tally>& type) { type.Field("n", &Tally::n).Field("made", &Tally::made); }

  // Counts the changes of this tally. The one with the higher number is newer.
  int n = 0;
  Totals made;
};

using TalliesByName = std::map<std::string, Tally>;

// What this device knows about the balances in one document.
struct Book {
  static void Describe(Description<Book>& type) {
    type.Field("purses", &Book::tallies)
        .Field("shown", &Book::shown)
        .Field("forgiven", &Book::forgiven)
        .Field("saved", &Book::saved);
  }

  TalliesByName tallies;
  // The balances when they were last merged. Whatever the store has more or less since then was earned or spent on this
  // device.
  Totals shown;
  // If two devices have spent the same coins, the sum is negative. This is the missing amount, until a save has added
  // it to the common tally.
  Totals forgiven;
  // The number of this device's tally that has certainly arrived in the cloud.
  int saved = 0;
};

// The key is the name of the field with the tallies.
using Books = std::map<std::string, Book>;

struct PlaceOfTallies {
  const char* document;
  const char* field;
};
constexpr PlaceOfTallies kPlaces[] = {{ProgressDocuments::GlobalData, ProgressDocuments::TalliesField},
                                      {ProgressDocuments::GameOtherIntData, ProgressDocuments::TalliesOfSavingsField}};

std::vector<SavedValues::Value> BalancesAt(const PlaceOfTallies& place) {
  std::vector<SavedValues::Value> balances;
  std::ranges::copy_if(SavedValues::Balances(), std::back_inserter(balances), [&](const SavedValues::Value& balance) {
    return balance.place.document == std::string_view(place.document);
  });
  return balances;
}

Books LoadBooks() { return Json::Read<Books>(SPrefs::GetString(kStoreKey)).value_or(Books()); }

void SaveBooks(const Books& books) { SPrefs::SetString(kStoreKey, Json::Write(books)); }

Totals SumsIn(const PlaceOfTallies& place, const Fields& document) {
  Totals sums;
  for (const SavedValues::Value& balance : BalancesAt(place)) {
    const auto sum = document.find(balance.Field());
    if (sum != document.end() && SavedValues::IsCount(sum->second)) sums[balance.key] = sum->second.Int();
  }
  return sums;
}

TalliesByName TalliesIn(const PlaceOfTallies& place, const Fields& document, Book& book) {
  if (const auto text = document.find(place.field); text != document.end())
    return Json::Read<TalliesByName>(text->second.Text()).value_or(TalliesByName());
  Totals sums = SumsIn(place, document);
  // This device has already taken over the balances of this old cloud save, which has no tallies. The save that adds
  // them has not arrived yet.
  if (sums.empty() || book.tallies[kCommon].made == sums) return {};
  // The balances in the old cloud save include everything that this device had already saved.
  const Tally unsaved = book.saved == 0 ? book.tallies[Installation::Name()] : Tally();
  book.tallies = {{Installation::Name(), unsaved}};
  return {{kCommon, {1, std::move(sums)}}};
}

void MergeTallies(Book& book, const TalliesByName& copy) {
  const Totals before = book.tallies[kCommon].made;
  for (const auto& [name, tally] : copy) {
    Tally& known = book.tallies[name];
    if (tally.n >= known.n) known = tally;
  }
  const Totals& now = book.tallies[kCommon].made;
  // Another device may have forgiven the same debt, or this device's own save has arrived. Do not forgive it twice.
  for (auto& [key, debt] : book.forgiven)
    debt = std::max<int64_t>(debt - std::max<int64_t>(AmountIn(now, key) - AmountIn(before, key), 0), 0);
  const auto own = copy.find(Installation::Name());
  book.saved = own == copy.end() ? 0 : own->second.n;
}

// True if the player still has the amount that every player begins with. The store has no entry then.
bool IsUntouched(const SavedValues::Value& balance) { return balance.startAmount > 0 && !MyDB::HasKey(balance.key); }

void TakeAt(const PlaceOfTallies& place, const Fields& document, Books& books) {
  Book& book = books[place.field];
  MergeTallies(book, TalliesIn(place, document, book));
  // No device has a tally yet, so the whole balance belongs to this one.
  const bool isFirst = std::ranges::all_of(book.tallies, [](const auto& tally) { return tally.second.n == 0; });
  const bool hasMet = !isFirst && !book.shown.empty();
  Tally& own = book.tallies[Installation::Name()];
  const Totals madeBefore = own.made;
  const Totals bought = BoughtItems::Unsaved();
  for (const SavedValues::Value& balance : BalancesAt(place)) {
    const std::string key = balance.key;
    int64_t sum = AmountIn(book.forgiven, key);
    for (const auto& [name, tally] : book.tallies) sum += AmountIn(tally.made, key);
    const int64_t stored = MyDB::GetIntData(key);
    // If the entry is missing from the store, it was lost, not spent.
    const bool isCounting = hasMet && book.shown.contains(key) && MyDB::HasKey(key);
    const bool isTouchedThere = balance.startAmount > 0 && document.contains(balance.Field());
    int64_t change = std::max(stored - sum, std::min(AmountIn(bought, key), stored));
    if (isCounting) {
      change = stored - book.shown[key];
    } else if (hasMet && balance.startAmount > 0 && MyDB::HasKey(key)) {
      // Both devices have begun with the same free amount, which must not be added twice.
      change = stored - (isTouchedThere ? balance.startAmount : 0);
    }
    if (change != 0) own.made[key] += change;
    sum += change;
    if (sum < 0) book.forgiven[key] -= std::exchange(sum, 0);
    sum = std::min<int64_t>(sum, SavedValues::LargestCount);
    if (sum != stored || (isTouchedThere && IsUntouched(balance))) MyDB::SETDATA(key, int(sum));
    IsUntouched(balance) ? void(book.shown.erase(key)) : void(book.shown[key] = sum);
  }
  if (own.made != madeBefore) ++own.n;
  BoughtItems::NoteSaved(BalancesAt(place));
}

}  // namespace

void SharedBalances::MendBalances() {
  for (const auto& [field, book] : LoadBooks()) {
    for (const auto& [key, amount] : book.shown) {
      if (!MyDB::HasKey(key)) MyDB::SETDATA(key, int(amount));
    }
  }
}

void SharedBalances::Take(const Fields& document) {
  Books books = LoadBooks();
  for (const PlaceOfTallies& place : kPlaces) {
    if (document.contains(place.field) || !SumsIn(place, document).empty()) TakeAt(place, document, books);
  }
  SaveBooks(books);
}

void SharedBalances::AddTo(Fields& written, std::string_view document, const Fields& found) {
  const PlaceOfTallies* const place = std::ranges::find(kPlaces, document, &PlaceOfTallies::document);
  if (place == std::end(kPlaces)) return;
  Books books = LoadBooks();
  TakeAt(*place, found, books);
  SaveBooks(books);
  Book& book = books[place->field];
  for (const SavedValues::Value& balance : BalancesAt(*place)) {
    if (const auto sum = written.find(balance.Field()); sum != written.end()) sum->second = book.shown[balance.key];
  }
  std::erase_if(book.forgiven, [](const auto& debt) { return debt.second == 0; });
  for (const auto& [key, debt] : book.forgiven) book.tallies[kCommon].made[key] += debt;
  if (!book.forgiven.empty()) ++book.tallies[kCommon].n;
  std::erase_if(book.tallies, [](const auto& tally) { return tally.second.n == 0; });
  written[place->field] = Json::Write(book.tallies);
}

bool SharedBalances::AreShared() {
  const Books books = LoadBooks();
  const auto book = books.find(kPlaces[0].field);
  return book != books.end() && !book->second.shown.empty();
}

bool SharedBalances::HaveUnsaved() {
  const std::string name = Installation::Name();
  const Books books = LoadBooks();
  const auto isNew = [&](const SavedValues::Value& balance) {
    const auto isShown = [&](const auto& each) { return each.second.shown.contains(balance.key); };
    return balance.startAmount > 0 && !IsUntouched(balance) && std::ranges::none_of(books, isShown);
  };
  if (!books.empty() && std::ranges::any_of(SavedValues::Balances(), isNew)) return true;
  return std::ranges::any_of(books, [&](const auto& each) {
    const Book& book = each.second;
    const auto own = book.tallies.find(name);
    const auto isOwed = [](const auto& debt) { return debt.second > 0; };
    const auto hasChanged = [](const auto& shown) { return MyDB::GetIntData(shown.first) != shown.second; };
    return (own != book.tallies.end() && own->second.n != book.saved) || std::ranges::any_of(book.forgiven, isOwed) ||
           std::ranges::any_of(book.shown, hasChanged);
  });
}

void SharedBalances::BeginWith(const Fields& wallet) {
  Books books = LoadBooks();
  for (const PlaceOfTallies& place : kPlaces) {
    if (Totals sums = SumsIn(place, wallet); !sums.empty()) books[place.field] = {.shown = std::move(sums)};
  }
  SaveBooks(books);
}

void SharedBalances::Forget() { SPrefs::DeleteKey(kStoreKey); }
