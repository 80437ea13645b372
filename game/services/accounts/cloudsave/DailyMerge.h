#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// Merges the calendar of daily rewards. Of two calendars the one with the longer current streak holds. If they are
// equal, the one whose reward of today is claimed holds, so that nobody can claim it on each device.
namespace DailyMerge {

// The gift's name in the payment notes.
inline constexpr char kGift[] = "DailyReward";

// Call this before a guest's game is merged with an account's `documents`. Of the two balances only the larger one
// stays, so the guest's gift of today may be lost. Forgets that it was claimed, so that the account's own gift counts.
void ForgetGiftOfGuest(const std::vector<Fields>& documents);
// Returns the documents, without the calendar's fields if this device's calendar holds.
std::vector<Fields> Reconciled(std::vector<Fields> documents, bool isGuest);
// Call this after the documents are merged. Marks the day's reward as claimed if any device was paid for it: the
// calendar that holds may come from a device that didn't know.
void FollowPayments();

}  // namespace DailyMerge
