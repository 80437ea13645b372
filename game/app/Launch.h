#pragma once

#include "engine/run/Setup.h"

// Starts the game for the desktop program, the driver, the benchmarks and the tests.
namespace Launch {

// Returns a setup with the game's content and services. The caller adds the rest, such as the data folder and the
// device.
Setup GameSetup();
// Loads the game's first scene. Call this while an App is running.
void Begin();

}  // namespace Launch
