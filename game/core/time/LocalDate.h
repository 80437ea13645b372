#pragma once

#include <string>

#include "engine/time/DateTime.h"

// Dates for labels, as they are written in the player's region.
namespace LocalDate {

// Returns for example "4/3/2026" or "03.04.2026".
std::string Day(DateTime day);
// Returns for example "4/3/2026 3:04 PM" or "03.04.2026 15:04".
std::string Moment(DateTime moment);

}  // namespace LocalDate
