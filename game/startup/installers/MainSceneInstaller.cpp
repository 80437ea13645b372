#include "game/startup/installers/Installers.h"

REGISTER(MainSceneInstaller);

void MainSceneInstaller::Install(Container& container) { container.Install<CutsceneInstaller>(); }

void CutsceneInstaller::Install([[maybe_unused]] Container& container) {}
