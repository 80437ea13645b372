#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// The daily rewards in the cloud copy. The longer calendar wins that still goes on today; of equal ones that in which
// today's reward has been taken, so that nobody takes it once on each device.
namespace DailyMerge {

// As which each day's reward is noted when he takes it.
inline constexpr char kGift[] = "DailyReward";

// Before a guest's game is merged with these documents of an account: forgets that the guest has taken the gift of the
// day. Only the larger balance stays, so the guest's gift may have brought nothing, and the account's counts.
void ForgetGiftOfGuest(const std::vector<Fields>& documents);
// The documents with the calendar's fields as they should be stored on this device.
std::vector<Fields> Reconciled(std::vector<Fields> documents, bool isGuest);

}  // namespace DailyMerge
