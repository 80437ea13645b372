#include "game/core/time/MyTimeManager.h"
#include "game/startup/installers/Installers.h"

void KovrinGameInstaller::Install(Container& container) {
  container.Bind<MyTimeManager>().AsInterfaces().OnNewObject().AtStart();
}
