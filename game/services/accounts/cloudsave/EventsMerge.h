#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// Merges the live events of two devices. In the cloud save, each synced event has a field of its own, which holds the
// event's record.
namespace EventsMerge {

void AddTo(Fields& otherStrings);
// Adds the events whose counts change all the time. They go to "GameOtherIntData", which other devices do not watch.
void AddCountingTo(Fields& otherInts);
// True if an event has changed since the last sync. Some changes do not touch the wallet, so nothing else triggers a
// save.
bool HasUnsaved();
// Call this after everything else is merged. An event may then start over and pay what it owes, and must know which
// prizes are already paid.
void Merge(const std::vector<Fields>& documents);
// How many records of other devices this process has stored. If the number grows, a running event works with old data,
// and the game must restart.
int CountTaken();

}  // namespace EventsMerge
