#pragma once

#include <span>
#include <string>
#include <string_view>

#include "engine/cloud/FieldValue.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"

// The table of all that stands in the cloud copy under a key of the store: where, and how the values of two devices
// become one. Writing, merging and selling once go by it, and a further value is a further row.
namespace SavedValues {

struct Place {
  const char* document;
  // Before the key, in the field's name.
  const char* marker;
  bool isText;
};

inline constexpr Place GlobalData{ProgressDocuments::GlobalData, "", false};
inline constexpr Place OtherTexts{ProgressDocuments::GameOtherStringData, ProgressDocuments::OtherStringMarker, true};
inline constexpr Place OtherInts{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherIntMarker, false};

// Of this device's value and the copy's. What is not there counts as 0 or as the empty text.
struct Join {
  using Numbers = int (*)(int own, int theirs);
  using Texts = std::string (*)(const std::string& own, const std::string& theirs);

  constexpr Join() = default;
  constexpr Join(Numbers numbers, Texts texts = nullptr) : numbers(numbers), texts(texts) {}
  constexpr Join(Texts texts) : texts(texts) {}
  bool operator==(const Join&) const = default;

  Numbers numbers = nullptr;
  Texts texts = nullptr;
};
// What both have earned and spent. It takes more than two numbers to know that.
inline constexpr Join Sum;
// With the rest of a live event's round (EventsMerge).
int OwnNumber(int own, int theirs);
std::string OwnText(const std::string& own, const std::string& theirs);
inline constexpr Join WithItsRound(&OwnNumber, &OwnText);

enum Flag : unsigned {
  // The value is written also while this device has none.
  Always = 1,
  // Another device hears of the value before it merges all else, and sells or gives it no more (OnceOnly).
  SellOnce = 2,
  // The value is saved by itself, though it changes no balance: the player's other device would else tell him again.
  Told = 4,
  // The player's own choice, which he may have changed since this device saved the copy.
  Chosen = 8,
  // Where the player stands in the story.
  Position = 16,
  // The values count only within their day, and come with it: see DailyMerge.
  OfCalendar = 32,
};

struct Value {
  bool Is(Flag flag) const { return (flags & flag) != 0; }
  std::string Field() const;
  // On this device.
  FieldValue Own() const;
  FieldValue Joined(const FieldValue& own, const FieldValue& theirs) const;
  // False when it is there already.
  bool Store(const FieldValue& value) const;
  // Joins the copy's with the device's. False when it makes no sense; then nothing has changed.
  bool Merge(const FieldValue& theirs) const;

  const char* key;
  Place place;
  Join join;
  unsigned flags = 0;
  // What every player begins with; until he has touched it the store has no entry.
  int first = 0;
};

// The game adds to what it restores, so a number must leave room.
inline constexpr int LargestCount = 1'000'000'000;
bool IsCount(const FieldValue& value);

std::span<const Value> All();
// The values with `Sum`.
std::span<const Value> Balances();
// What a player who has not touched that balance yet has of it.
int FirstOf(std::string_view balance);
// None for a field that has a rule of its own, or that only a newer game knows.
const Value* Of(std::string_view field);
// What this device writes into that document.
Fields Written(std::string_view document);
// Takes all with that flag out of a document, so that this device's own stay.
void Drop(Flag group, Fields& document);

}  // namespace SavedValues
