#include "game/core/services/KovrinMainManager.h"
#include "game/core/services/KovrinRoutineManager.h"
#include "game/startup/installers/Installers.h"

REGISTER(DataInstaller);
REGISTER(KovrinMamInstaller);
REGISTER(SaveSystemInstaller);

void DataInstaller::Install(Container&) {}

void KovrinMamInstaller::Install(Container& container) {
  container.Bind<KovrinRoutineManager>().From(&KovrinRoutineManager::Inject).AtStart();
  container.Bind<KovrinMainManager>().AsInterfaces().OnNewObject().AtStart();
}
