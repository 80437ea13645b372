#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// The live events' part of the copy: a field in "GameOtherStringData" for each event that is the same on all devices.
namespace EventsMerge {

void AddTo(Fields& otherStrings);
// Adds the events that change all the time, where no other device looks for news.
void AddCountingTo(Fields& otherInts);
// Whether an event has changed since this device last knew the copy. Not every such step changes the wallet.
bool HasUnsaved();
// When all else is merged: an event that begins anew pays first, unless a note says that it is paid.
void Join(const std::vector<Fields>& documents);
// How many records this process has taken from another device. What runs has read its own before.
int CountTaken();

}  // namespace EventsMerge
