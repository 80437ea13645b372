#pragma once

#include "engine/time/DateTime.h"

namespace InstallDayHandler {

// The day of the first call, which stores it; an unreadable one is replaced.
DateTime InstallDate();
// Whole days from then to today.
int GetDaysTillInstall();

}  // namespace InstallDayHandler
