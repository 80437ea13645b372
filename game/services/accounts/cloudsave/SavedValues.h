#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/cloud/FieldValue.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

// The table of all values in the cloud save that come from a single key of the store. Each row says where the value is
// saved and how two devices' values are merged. To save another value, add a row.
namespace SavedValues {

struct Place {
  const char* document;
  // The prefix of the field's name; the key follows.
  const char* marker;
  bool isText;
};

inline constexpr Place GlobalData{ProgressDocuments::GlobalData, "", false};
inline constexpr Place OtherTexts{ProgressDocuments::GameOtherStringData, ProgressDocuments::OtherStringMarker, true};
inline constexpr Place OtherInts{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherIntMarker, false};

// A function that merges this device's value with the one in the cloud. A missing value is 0 or the empty text.
struct ValueMerge {
  using Numbers = int (*)(int own, int theirs);
  using Texts = std::string (*)(const std::string& own, const std::string& theirs);

  constexpr ValueMerge() = default;
  constexpr ValueMerge(Numbers numbers, Texts texts = nullptr) : numbers(numbers), texts(texts) {}
  constexpr ValueMerge(Texts texts) : texts(texts) {}
  bool operator==(const ValueMerge&) const = default;

  Numbers numbers = nullptr;
  Texts texts = nullptr;
};
// For balances, which SharedBalances merges. Two numbers alone are not enough for that.
inline constexpr ValueMerge Sum;
// For values that belong to a live event's round. They stay as they are here; EventsMerge merges the whole round.
int OwnNumber(int own, int theirs);
std::string OwnText(const std::string& own, const std::string& theirs);
inline constexpr ValueMerge WithItsRound(&OwnNumber, &OwnText);

enum Flag : unsigned {
  // The value is saved even if the store has none.
  Always = 1,
  // Another device learns of the value before a full merge, and stops selling or giving it (OnceOnly).
  SellOnce = 2,
  // A change of the value triggers a save, although it changes no balance. Otherwise the player's other device would
  // show the same thing again.
  TriggersSave = 4,
  // The player's own choice, for example a name. It may have changed since the last save.
  Chosen = 8,
  // The player's position in the story.
  Position = 16,
  // The value belongs to the calendar of daily rewards, which is merged as a whole (DailyMerge).
  OfCalendar = 32,
};

struct Value {
  bool Is(Flag flag) const { return (flags & flag) != 0; }
  std::string Field() const;
  // The value in this device's store.
  FieldValue Own() const;
  FieldValue Merged(const FieldValue& own, const FieldValue& theirs) const;
  // Returns false if the store already has this value.
  bool Store(const FieldValue& value) const;
  // Merges the value from the cloud into the store. Returns false if it is invalid, and has then changed nothing.
  bool Merge(const FieldValue& theirs) const;

  const char* key;
  Place place;
  ValueMerge merge;
  unsigned flags = 0;
  // The amount that every player begins with. The store has no entry until it changes.
  int startAmount = 0;
};

// The maximum for a number from the cloud. The game adds to it later, so this is far below the limit of an int.
inline constexpr int LargestCount = 1'000'000'000;
bool IsCount(const FieldValue& value);

std::span<const Value> All();
// The values that are merged with `Sum`.
std::span<const Value> Balances();
// The amount that every player begins with.
int StartAmountOf(std::string_view balance);
// Returns null if the field is not in this table.
const Value* FindByField(std::string_view field);
// Returns the fields that this device writes to the document.
Fields FieldsToSave(std::string_view document);
// Removes the fields with this flag from a document that is to be merged, so that this device's own values stay.
void Drop(Flag group, Fields& document);

}  // namespace SavedValues
