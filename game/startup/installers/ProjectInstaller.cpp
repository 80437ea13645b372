#include "game/core/store/MyDB.h"
#include "game/startup/StartupSignals.h"
#include "game/startup/installers/Installers.h"

REGISTER(ProjectInstaller);

void ProjectInstaller::Install(Container& container) {
  // Ahead of every service, also after a restart: a store without its marker is wiped.
  MyDB::CheckFirstRun();

  container.Install<DataInstaller>();
  container.Install<KovrinMamInstaller>();
  container.Install<KovrinGameInstaller>();

  container.Signal<SceneReadySignal>();
  container.Signal<LoadingSceneAnimationFinishedSignal>();
  container.Signal<MainSceneLoaderCompleteSignal>();
}
