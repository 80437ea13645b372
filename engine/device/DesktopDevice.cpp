/*
 * Fills a Device from the environment variables, the link at /etc/localtime, the C++ runtime and
 * Linux's sysinfo. Each source is read on its own, so one that fails doesn't hinder the others.
 */
#include "engine/device/DesktopDevice.h"

#include <sys/sysinfo.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <thread>

namespace {

constexpr uint64_t kBytesInMegabyte = 1 << 20;
constexpr std::string_view kZoneFolder = "zoneinfo/";

std::string FirstSet(std::initializer_list<const char*> variables) {
  for (const char* const name : variables) {
    const char* const value = std::getenv(name);
    if (value && *value) return value;
  }
  return {};
}

// A locale is named like "pt_BR.UTF-8@euro".
void ReadLocale(Device& device) {
  std::string locale = FirstSet({"LC_ALL", "LC_MESSAGES", "LANG"});
  locale = locale.substr(0, locale.find_first_of(".@"));
  if (locale.empty() || locale == "C" || locale == "POSIX") return;
  // "pt_BR" gives the language "pt" and the region "BR". A plain "pt" leaves the region as it was.
  const size_t gap = locale.find('_');
  device.language = locale.substr(0, gap);
  if (gap != locale.npos) device.region = locale.substr(gap + 1);
}

void ReadTimeZone(Device& device) {
  std::error_code ignored;
  std::string zone = FirstSet({"TZ"});
  // With the error code, a missing link gives an empty path instead of an exception.
  if (zone.empty()) zone = std::filesystem::read_symlink("/etc/localtime", ignored);
  if (zone.starts_with(':')) zone.erase(0, 1);
  // "/usr/share/zoneinfo/Europe/Paris" becomes "Europe/Paris".
  if (const size_t folder = zone.find(kZoneFolder); folder != zone.npos) zone.erase(0, folder + kZoneFolder.size());
  if (!zone.empty()) device.timeZone = zone;
}

}  // namespace

Device WithDesktopFacts(Device device) {
  ReadLocale(device);
  ReadTimeZone(device);
  if (const unsigned cores = std::thread::hardware_concurrency()) device.cores = int(cores);
  if (struct sysinfo machine{}; sysinfo(&machine) == 0) {
    // totalram counts units of mem_unit bytes. The product needs 64 bits before it is divided.
    device.memoryMegabytes = int(uint64_t(machine.totalram) * machine.mem_unit / kBytesInMegabyte);
    device.bootTime = std::time(nullptr) - machine.uptime;
  }
  return device;
}
