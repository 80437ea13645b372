#pragma once

#include "engine/time/DateTime.h"

// A moment of the Timestamp clock as a text in a saved record.
namespace SavedDate {

// "2026-04-03T12:00:00Z", whatever the device's region.
std::string Write(DateTime moment);
// Reads also the regional forms that older saves hold. What cannot be read is the clock's present.
DateTime Read(std::string_view text);

}  // namespace SavedDate
