#include "game/startup/installers/Installers.h"

void KovrinGameInstaller::Install([[maybe_unused]] Container& container) {}
