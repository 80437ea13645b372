#pragma once

#include <array>
#include <string_view>

#include "game/core/records/SerializableData.h"

// The six records that the DataManager holds. Each has a keyword, such as "Quests".
namespace KovrinDataConstants {

// The keywords, in the order in which the records are loaded, repaired, copied and parsed.
inline constexpr std::array<std::string_view, 6> dataSyncKeywords = {"Match3Results", "Tutorial", "Unlock",
                                                                     "RandomLevels",  "Quests",   "TimeEntry"};

// For each keyword, the function that creates the default record.
extern const OrderedMap<std::string, RecordPtr (*)()> typeDict;
// The records that the running game works with.
extern RecordTable dataDict;

// Replaces the records in `dataDict` by default ones.
void DeleteData();

}  // namespace KovrinDataConstants
