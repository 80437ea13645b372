#pragma once

#include "engine/time/DateTime.h"

// The times in saved records, as text. They are times of the Timestamp clock.
namespace SavedDate {

// Returns for example "2026-04-03T12:00:00Z", in every region.
std::string Write(DateTime moment);
// Also reads the regional formats in older saves. Returns the present time if the text can't be read.
DateTime Read(std::string_view text);

}  // namespace SavedDate
