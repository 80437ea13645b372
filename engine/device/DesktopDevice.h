#pragma once

#include "engine/run/Device.h"

// The device with the language, region, memory, cores, time zone and boot time of this machine. What the machine does
// not tell stays as it is.
Device WithDesktopFacts(Device device);
