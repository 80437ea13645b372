/*
 * Turns the texts in sheets and sheet names into numbers, enum values, kinds and rewards. Number
 * and NamedNumber both try DecimalOf first, which returns nothing on failure, and throw only when
 * no other reading is left.
 */
#include "game/liveops/eventdata/SheetReading.h"

#include <charconv>

#include "engine/objects/Strings.h"
#include "game/liveops/eventdata/EventsDataDownloader.h"
#include "game/liveops/eventdata/SheetRows.h"

namespace {

std::optional<int> DecimalOf(std::string_view text) {
  text = Strings::Trim(text);
  // std::from_chars accepts a minus but no plus, so the plus is removed here. "+5" gives 5, while
  // "+-5" keeps its plus and fails.
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be used up: "12a" is no number, nor is an empty text or one too large for
  // an int.
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

}  // namespace

int Sheet::Number(std::string_view text) {
  if (const auto number = DecimalOf(text)) return *number;
  throw std::runtime_error(Concat('"', text, "\" is not a number"));
}

int Sheet::NamedNumber(std::span<const EnumEntry> entries, std::string_view text) {
  if (const auto number = DecimalOf(text)) return *number;
  int bits = 0;
  for (const std::string& name : Strings::Split(text, ',')) {
    const auto found = std::ranges::find(entries, Strings::Trim(name), &EnumEntry::name);
    if (found == entries.end()) throw std::runtime_error(Concat('"', text, "\" is not a known name"));
    // Names with the values 1 and 4 give 5.
    bits |= static_cast<int>(found->value);
  }
  return bits;
}

std::string Sheet::KindOf(std::string_view sheetName) {
  const std::vector<std::string> fields = Strings::Split(sheetName, '_');
  if (fields.size() < 2) throw std::runtime_error("the name of the sheet tells no kind");
  return fields[1];
}

ItemAmountPair Sheet::Reward(std::string_view type, int amount) {
  return {EventsDataDownloader::GetRewardType(type), amount};
}

ItemAmountPair Sheet::Reward(const RewardJsonModelWithOutRank& row) { return Reward(row.RewardType, row.RewardAmount); }
