#pragma once

#include <string_view>

namespace SavedRecordsMerge {

// Merges the saved records of the cloud with those of this device. If both devices have paid for the same task, the
// stars are given back once. If both got a booster's first gift, one is taken back. Returns true if the story has moved
// on.
bool Merge(std::string_view copy);

// True if the player got unlimited lives or boosters that are not in the cloud save yet.
bool HasUnsavedItems();

}  // namespace SavedRecordsMerge
