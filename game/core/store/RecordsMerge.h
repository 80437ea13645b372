#pragma once

#include <string_view>
#include <vector>

class MySaveSystemDataModel;

// Merges the saved records of a player's two devices. What the player has done, learnt or bought on either device is
// kept.
namespace RecordsMerge {

struct Outcome {
  // The keywords of the records that were replaced by new objects.
  std::vector<std::string_view> changed;
  // True if the other device has done tasks that this one hadn't done.
  bool hasNewTasks = false;
};

// Merges `theirs` into `own`. `common` are the records after the last sync. They are empty if this device has never
// synced, and null if they aren't known.
Outcome Merge(MySaveSystemDataModel& own, const MySaveSystemDataModel& theirs, const MySaveSystemDataModel* common);

// Returns true if a timed item, such as unlimited lives, lasts longer in `own` than in `others`.
bool HasLongerItems(const MySaveSystemDataModel& own, const MySaveSystemDataModel& others);

}  // namespace RecordsMerge
