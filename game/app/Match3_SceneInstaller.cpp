/*
 * Registers two scene installers by name; neither binds a service.
 */
#include "game/app/Installers.h"

REGISTER(Match3_SceneInstaller);
REGISTER(Match3Levels_EditorSceneInstaller);

void Match3_SceneInstaller::Install([[maybe_unused]] Container& container) {}
