#pragma once

#include <algorithm>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/json/Json.h"
#include "engine/objects/Enum.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct RewardJsonModelWithOutRank;

// Functions that all downloaders use to read their sheets. If something can't be read, they throw a std::runtime_error.
// EventsDataDownloader catches it, and the event uses its built-in table.
namespace Sheet {

// Reads a decimal number, which may have a sign.
int Number(std::string_view text);
// Reads the value of an enum. `text` is its name or its number. It can also be several names with commas between them,
// whose bits are then combined.
int NamedNumber(std::span<const EnumEntry> entries, std::string_view text);
// Returns the second part of a sheet's name: "Coin" for "CookPass_Coin" and for "CookPass_Coin_Winter".
std::string KindOf(std::string_view sheetName);

template <NamedEnum E>
E Named(std::string_view text) {
  return static_cast<E>(NamedNumber(EnumEntriesOf(E()), text));
}

ItemAmountPair Reward(std::string_view type, int amount);
ItemAmountPair Reward(const RewardJsonModelWithOutRank& row);

template <class T>
void ReadInto(T& value, std::string_view text) {
  if (!Json::ReadInto(value, text)) throw std::runtime_error(Json::Error());
}

template <class Row>
std::vector<Row> Rows(std::string_view text) {
  const Json::Node node = Json::Parse(text);
  if (!Json::Error().empty()) throw std::runtime_error(Json::Error());
  if (!node.IsList()) throw std::runtime_error("not a list of rows");
  std::vector<Row> rows;
  if (!Json::FromNode(rows, node)) throw std::runtime_error(Json::Error());
  return rows;
}

// Returns the first entry that has the same key as `fresh`. If there is none, adds `fresh` and returns it. Example: of
// all rows with the same rank, only the first one adds an entry.
template <class Entry, class Key>
Entry& Group(std::vector<Entry>& entries, Key Entry::* key, Entry fresh) {
  const auto found = std::ranges::find(entries, fresh.*key, key);
  return found == entries.end() ? entries.emplace_back(std::move(fresh)) : *found;
}

}  // namespace Sheet
