#pragma once

#include <string>

// The game as it is installed on this device, by the name that the player's cloud copy has for it. Many computers give
// the same id for the device alone.
namespace Installation {

std::string Name();
// For a save that was mended from what was left, or copied: it counts under another name from now on.
void RenewName();

}  // namespace Installation
