#pragma once

#include "engine/run/Device.h"

// Returns `device` with the language, region, memory, cores, time zone and boot time of this computer. What the
// computer doesn't tell stays unchanged.
Device WithDesktopFacts(Device device);
