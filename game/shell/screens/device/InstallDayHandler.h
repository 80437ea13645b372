#pragma once

#include "engine/time/DateTime.h"

namespace InstallDayHandler {

// Returns the day on which this function was first called, which is the day of the installation. The day is stored. If
// the stored text is unreadable, today replaces it.
DateTime InstallDate();
// Returns how many days have passed since InstallDate.
int GetDaysTillInstall();

}  // namespace InstallDayHandler
