#include "engine/device/Hardware.h"

#include <fstream>
#ifdef __GLIBC__
#include <malloc.h>
#endif
#include <string>

#include "engine/objects/PerApp.h"

namespace {

PerApp<std::optional<int64_t>> pretendedMemory;

// Returns the whole number behind the colon of the first line that begins with `label`.
std::optional<int64_t> ReadNumber(const char* file, std::string_view label) {
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with(label)) return std::atoll(line.c_str() + (line.find(':') + 1));
  }
  return std::nullopt;
}

std::optional<int64_t> Memory(std::string_view label) {
  const std::optional<int64_t> kilobytes = ReadNumber("/proc/meminfo", label);
  return kilobytes ? std::optional(*kilobytes * 1024) : std::nullopt;
}

}  // namespace

std::optional<int64_t> Hardware::TotalMemory() { return Memory("MemTotal"); }

std::optional<int64_t> Hardware::AvailableMemory() {
  return *pretendedMemory ? *pretendedMemory : Memory("MemAvailable");
}

std::optional<double> Hardware::MemoryPressure() {
  std::ifstream file("/proc/pressure/memory");
  std::string line;
  constexpr std::string_view kLabel = "some avg10=";
  if (!std::getline(file, line) || !line.starts_with(kLabel)) return std::nullopt;
  return std::atof(line.c_str() + kLabel.size());
}

void Hardware::ReturnFreeMemory() {
#ifdef __GLIBC__
  // Returning less isn't worth it. The game soon needs that memory again, and getting it back page by page costs more
  // than other programs gain.
  constexpr size_t kWorthReturning = 64 << 20;
  if (mallinfo2().fordblks >= kWorthReturning) malloc_trim(0);
#endif
}

std::optional<int> Hardware::ProcessorMegahertz() { return ReadNumber("/proc/cpuinfo", "cpu MHz"); }

void Hardware::PretendAvailableMemory(std::optional<int64_t> bytes) { *pretendedMemory = bytes; }
