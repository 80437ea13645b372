#pragma once

#include <string_view>

#include "engine/time/DateTime.h"

// What was stored while the clock was ahead stays days away once that is put right, and nobody should wait for it.
namespace PlausibleTime {

// Clocks that are right may be apart by so much, such as those of one player's devices.
inline constexpr TimeSpan kMaxDrift = TimeSpan::FromHours(1);

// Whether the server agrees with the game's time. Asks it if it has not answered yet.
bool IsConfirmed();

// The moment, unless it lies further ahead than it can: then `most` from now. While the present clock may be the wrong
// one it stays as it is.
DateTime ClampFuture(DateTime moment, TimeSpan most);
// As Near, and stores the ticks of what is mended under the key. Who asks every second has it as soon as it is sure.
DateTime ClampStored(std::string_view key, DateTime moment, TimeSpan most);
// The moment is that of the key.
void ClampStored(std::string_view key, TimeSpan most);

}  // namespace PlausibleTime
