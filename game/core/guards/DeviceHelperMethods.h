#pragma once

#include <string>

namespace DeviceHelperMethods {

// Returns the version from the system's name, for example "14" from "Android OS 14 / API-34".
std::string GetOsVersion();
// Returns the screen's diagonal in inches.
float GetScreenInch();
// Returns "tablet" if the screen's diagonal is above 6.5 inches, otherwise "phone".
std::string GetDeviceType();
// Returns "ios" on iOS, and "android" on any other platform.
std::string GetPlatform();
// Returns the year in which a device with this memory and processor was a good one, for example 2014. Without
// arguments, it looks at the device on which the game runs.
int GetDeviceYear();
int GetDeviceYear(int memoryMegabytes, int processors, int megahertz);

}  // namespace DeviceHelperMethods
