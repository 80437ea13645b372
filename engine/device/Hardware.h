#pragma once

#include <cstdint>
#include <optional>

// What the machine's system files tell; none where they cannot be read.
namespace Hardware {

// In bytes.
std::optional<int64_t> TotalMemory();
std::optional<int64_t> AvailableMemory();
// How much of the last ten seconds somebody on this machine has waited for memory, in per cent.
std::optional<double> MemoryPressure();
std::optional<int> ProcessorMegahertz();

// Hands freed memory back to the system, if there is much. It takes some milliseconds.
void ReturnFreeMemory();

// For tests: only this much is available until the App ends.
void PretendAvailableMemory(std::optional<int64_t> bytes);

}  // namespace Hardware
