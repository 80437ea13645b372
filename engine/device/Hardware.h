#pragma once

#include <cstdint>
#include <optional>

// What the system's files in /proc tell about this computer. Values are nullopt if the file can't be read.
namespace Hardware {

// These two are in bytes.
std::optional<int64_t> TotalMemory();
std::optional<int64_t> AvailableMemory();
// For how much of the last ten seconds some program on this computer had to wait for memory, in percent.
std::optional<double> MemoryPressure();
std::optional<int> ProcessorMegahertz();

// Returns freed memory to the system if there is much of it. This takes some milliseconds.
void ReturnFreeMemory();

// For tests. AvailableMemory returns this value until the App ends.
void PretendAvailableMemory(std::optional<int64_t> bytes);

}  // namespace Hardware
