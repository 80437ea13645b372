/*
 * Keeps two lists of names in SPrefs. Note adds to the spent list, which Forget deletes and
 * Restore moves to the returned list. TakeBack then removes one booster's names from there.
 */
#include "game/shell/helpers/SpentTileBoosters.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"

namespace {

using Names = std::vector<std::string>;

constexpr char kSpentKey[] = "SpentTileBoosters";
constexpr char kReturnedKey[] = "ReturnedTileBoosters";

Names NamesUnder(const char* key) { return Json::Read<Names>(SPrefs::GetString(key)).value_or(Names()); }

void StoreNames(const char* key, const Names& names) {
  // An empty list is stored as a missing key, so IsNoted and TakeBack can simply test for the key.
  names.empty() ? SPrefs::DeleteKey(key) : SPrefs::SetString(key, Json::Write(names));
}

}  // namespace

void SpentTileBoosters::Note(std::string_view booster) {
  Names spent = NamesUnder(kSpentKey);
  spent.emplace_back(booster);
  StoreNames(kSpentKey, spent);
}

void SpentTileBoosters::Forget() { SPrefs::DeleteKey(kSpentKey); }

bool SpentTileBoosters::IsNoted() { return SPrefs::HasKey(kSpentKey); }

bool SpentTileBoosters::Restore() {
  const Names spent = NamesUnder(kSpentKey);
  Names returned = NamesUnder(kReturnedKey);
  // Appends, so that boosters from an earlier board that haven't been taken back aren't lost.
  std::ranges::copy(spent, std::back_inserter(returned));
  StoreNames(kReturnedKey, returned);
  Forget();
  return !spent.empty();
}

int SpentTileBoosters::TakeBack(std::string_view booster) {
  if (!SPrefs::HasKey(kReturnedKey)) return 0;
  Names returned = NamesUnder(kReturnedKey);
  // If A, B and A were returned, taking back A gives 2 and leaves B. A second call gives 0.
  const int count = int(std::erase(returned, booster));
  StoreNames(kReturnedKey, returned);
  return count;
}
