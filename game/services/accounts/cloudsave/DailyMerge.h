#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// The daily rewards in the cloud copy. The longer calendar wins that still goes on today; of equal ones that in which
// today's reward has been taken, so that nobody takes it once on each device.
namespace DailyMerge {

// As which each day's reward is noted when he takes it.
inline constexpr char kGift[] = "DailyReward";

// The documents with the calendar's fields as they should be stored on this device.
std::vector<Fields> Reconciled(std::vector<Fields> documents);

}  // namespace DailyMerge
