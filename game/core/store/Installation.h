#pragma once

#include <string>

// Tells the player's devices apart. Each installation of the game has its own name, which the cloud save uses. The
// device's id alone isn't enough, because many computers have the same one.
namespace Installation {

std::string Name();
// Changes the name of this installation. Call this if the save was copied, or restored after damage. Under the old
// name, the cloud save may have newer numbers than this save.
void RenewName();

}  // namespace Installation
