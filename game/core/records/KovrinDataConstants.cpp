/*
 * Maps each keyword to a function that makes its record, and holds the working records. The same
 * loop over the functions builds these at program start and again in DeleteData().
 */
#include "game/core/records/KovrinDataConstants.h"

#include "game/core/records/KovrinMatch3ResultsData.h"
#include "game/core/records/KovrinQuestsData.h"
#include "game/core/records/KovrinRandomLevelsData.h"
#include "game/core/records/KovrinTimeEntryData.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/records/KovrinUnlockData.h"

namespace KovrinDataConstants {
namespace {

template <class T>
RecordPtr Make() {
  return std::make_shared<T>();
}

RecordTable DefaultRecords() {
  RecordTable records;
  for (const auto& [keyword, make] : typeDict) records[keyword] = make();
  return records;
}

}  // namespace

// Must stay above `dataDict`: globals of one file are initialized from top to bottom, and
// DefaultRecords() reads this map.
const OrderedMap<std::string, RecordPtr (*)()> typeDict = {
    {"Match3Results", &Make<KovrinMatch3ResultsData>},
    {"Tutorial", &Make<KovrinTutorialData>},
    {"Unlock", &Make<KovrinUnlockData>},
    {"RandomLevels", &Make<KovrinRandomLevelsData>},
    {"Quests", &Make<KovrinQuestsData>},
    {"TimeEntry", &Make<KovrinTimeEntryData>},
};

RecordTable dataDict = DefaultRecords();

// Puts new objects into the table. A RecordPtr taken earlier still points to the old record, which
// is no longer in the table.
void DeleteData() { dataDict = DefaultRecords(); }

}  // namespace KovrinDataConstants
