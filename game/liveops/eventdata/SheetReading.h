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

// What the readers of all sheets share. Whatever cannot be read throws a std::runtime_error, which ends that sheet.
namespace Sheet {

// A decimal number with an optional sign.
int Number(std::string_view text);
// A name as it is spelled, a number, or names joined by commas for the union of their bits.
int NamedNumber(std::span<const EnumEntry> entries, std::string_view text);
// "Coin" of "CookPass_Coin" and of "CookPass_Coin_Winter".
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

// The first entry with the key of `fresh`; without one, `fresh` is added. So the first row of a group makes its head.
template <class Entry, class Key>
Entry& Group(std::vector<Entry>& entries, Key Entry::* key, Entry fresh) {
  const auto found = std::ranges::find(entries, fresh.*key, key);
  return found == entries.end() ? entries.emplace_back(std::move(fresh)) : *found;
}

}  // namespace Sheet
