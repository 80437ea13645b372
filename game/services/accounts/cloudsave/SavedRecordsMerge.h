#pragma once

#include <string_view>

namespace SavedRecordsMerge {

// Joins the cloud copy's records with the device's. What both devices have paid or been given since they last agreed is
// settled once: the price of a task comes back, and a booster's first gift stays one. True when the story has moved on.
bool Join(std::string_view copy);

// The player was given endless lives or the like for a time that the copy does not know.
bool HasUnsavedItems();

}  // namespace SavedRecordsMerge
