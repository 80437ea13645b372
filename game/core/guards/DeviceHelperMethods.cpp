/*
 * Derives facts about the device from its system text, screen, memory and processor. It stores
 * nothing: each call reads the current Device again, and the year without arguments passes its
 * readings to the overload that holds the table.
 */
#include "game/core/guards/DeviceHelperMethods.h"

#include <cctype>
#include <cmath>

#include "engine/device/Hardware.h"
#include "engine/run/Device.h"

namespace {

constexpr float kLargestPhoneInches = 6.5f;

// `word` tells which system a text belongs to, and `beforeVersion` is the text directly before the
// version.
struct SystemName {
  std::string_view word;
  std::string_view beforeVersion;
};
constexpr SystemName kSystems[] = {
    {"Android", "Android OS "}, {"iPhone", "iPhone OS "}, {"iOS", "iOS "}, {"Windows", "Windows "}};

// Takes an unsigned char because std::isalnum is undefined for negative values, which a plain char
// can have.
bool IsOfVersion(unsigned char letter) {
  return std::isalnum(letter) || std::string_view("_(.)?").find(char(letter)) != std::string_view::npos;
}

// Returns the characters after `prefix` up to the first that can't be in a version: "Android OS 14
// / API-34" gives "14", as the space ends it. Without the prefix, the result is empty.
std::string VersionBehind(std::string_view text, std::string_view prefix) {
  const size_t at = text.find(prefix);
  if (at == text.npos) return {};
  text.remove_prefix(at + prefix.size());
  return {text.begin(), std::ranges::find_if_not(text, IsOfVersion)};
}

}  // namespace

namespace DeviceHelperMethods {

std::string GetOsVersion() {
  std::string version = Device::Current().systemText;
  for (const SystemName& system : kSystems) {
    // The loop goes on after a match, but then searches the shortened text. A text with none of
    // the words is returned whole.
    if (version.find(system.word) != version.npos) version = VersionBehind(version, system.beforeVersion);
  }
  return version;
}

float GetScreenInch() {
  const Device& device = Device::Current();
  // The diagonal in pixels divided by the pixels per inch: 1080 by 2400 at 400 gives about 6.58,
  // just enough for "tablet".
  return std::hypot(float(device.width), float(device.height)) / device.dotsPerInch;
}

std::string GetDeviceType() { return GetScreenInch() > kLargestPhoneInches ? "tablet" : "phone"; }

std::string GetPlatform() { return Device::Current().platform == Platform::IOS ? "ios" : "android"; }

int GetDeviceYear() {
  const Device& device = Device::Current();
  return GetDeviceYear(device.memoryMegabytes, device.cores, Hardware::ProcessorMegahertz().value_or(0));
}

// The first limit that fits decides, so the tests must stay in ascending order. The core count
// matters only up to 768 MB, and the clock speed only above that, up to 1536 MB. With 1024 MB,
// 1300 MHz gives 2012, but 1299, or an unknown speed passed as 0, gives 2011.
int GetDeviceYear(int memoryMegabytes, int processors, int megahertz) {
  if (memoryMegabytes <= 768) return processors > 1 ? 2010 : 2009;
  if (memoryMegabytes <= 1024) return megahertz > 1299 ? 2012 : 2011;
  if (memoryMegabytes <= 1536) return megahertz > 1799 ? 2013 : 2012;
  if (memoryMegabytes <= 2048) return 2013;
  if (memoryMegabytes <= 3072) return 2014;
  return memoryMegabytes > 5120 ? 2016 : 2015;
}

}  // namespace DeviceHelperMethods
