#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// Merges the calendar of daily rewards. Of two calendars the one with the longer current streak holds. If they are
// equal, the one whose reward of today is claimed holds, so that nobody can claim it on each device.
namespace DailyMerge {

// The gift's name in the payment notes.
inline constexpr char kGift[] = "DailyReward";

// Call this before the game of a player without an account is merged with an existing account's `documents`. Of the two
// balances only the larger one stays, so today's gift may be lost. Forgets that it was claimed on this device, so that
// only a claim of the account counts.
void ForgetGiftOfGuest(const std::vector<Fields>& documents);
// Returns the documents, without the calendar's fields if this device's calendar holds.
std::vector<Fields> Reconciled(std::vector<Fields> documents, bool isGuest);
// Call this after the documents are merged. Marks the day's reward as claimed if any device was paid for it: the
// calendar that holds may come from a device that didn't know.
void FollowPayments();

}  // namespace DailyMerge
