#pragma once

#include <array>
#include <string_view>

#include "game/core/records/SerializableData.h"

// The six records that the DataManager keeps.
namespace KovrinDataConstants {

// In the order in which they are loaded, repaired, copied and parsed.
inline constexpr std::array<std::string_view, 6> dataSyncKeywords = {"Match3Results", "Tutorial", "Unlock",
                                                                     "RandomLevels",  "Quests",   "TimeEntry"};

// Makes a default record of each keyword's class.
extern const OrderedMap<std::string, RecordPtr (*)()> typeDict;
// The live records.
extern RecordTable dataDict;

// Puts default records in their place.
void DeleteData();

}  // namespace KovrinDataConstants
