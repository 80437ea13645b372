#pragma once

#include <string>

namespace DeviceHelperMethods {

// The number in the system's text: "14" of "Android OS 14 / API-34".
std::string GetOsVersion();
// The diagonal.
float GetScreenInch();
// "tablet" above 6.5 inches, else "phone".
std::string GetDeviceType();
// "ios" or "android".
std::string GetPlatform();
// The year in which such a device was a good one.
int GetDeviceYear();
int GetDeviceYear(int memoryMegabytes, int processors, int megahertz);

}  // namespace DeviceHelperMethods
