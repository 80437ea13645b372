#pragma once

#include "engine/run/Setup.h"

// How a program, the driver or a test brings the game up.
namespace Launch {

// The game's content and installer; data folder, device and the rest are the caller's.
Setup GameSetup();
// Loads the first scene into the running App.
void Begin();

}  // namespace Launch
