#pragma once

#include <string_view>
#include <vector>

class MySaveSystemDataModel;

// Joins the saved records of two devices of one player, so that what either has done, learnt or bought stays.
namespace RecordsMerge {

struct Outcome {
  // The keywords of the records that are now other objects.
  std::vector<std::string_view> changed;
  // The other device has done tasks that this one had not.
  bool hasNewTasks = false;
};

// `common` are the records as both last had them: empty ones on a device that has never shared any, none when it is
// not known.
Outcome Merge(MySaveSystemDataModel& own, const MySaveSystemDataModel& theirs, const MySaveSystemDataModel* common);

// Whether a timed item, such as endless lives, runs longer than in those other records.
bool HasLongerItems(const MySaveSystemDataModel& own, const MySaveSystemDataModel& others);

}  // namespace RecordsMerge
