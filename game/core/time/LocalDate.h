#pragma once

#include <string>

#include "engine/time/DateTime.h"

// Dates as the Region writes them, for labels.
namespace LocalDate {

// "4/3/2026", "03.04.2026"
std::string Day(DateTime day);
// "4/3/2026 3:04 PM", "03.04.2026 15:04"
std::string Moment(DateTime moment);

}  // namespace LocalDate
