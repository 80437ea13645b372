/*
 * Two installers that ProjectInstaller runs back to back, right after the analytics: first the
 * storage and what reads it, then the routine and main managers.
 */
#include "game/app/Installers.h"
#include "game/core/services/KovrinMainManager.h"
#include "game/core/services/KovrinRoutineManager.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/startup/boot/StorageSizeValidator.h"

REGISTER(DataInstaller);
REGISTER(KovrinMamInstaller);

void DataInstaller::Install(Container& container) {
  container.Bind<I_DataStorage>("Local").To<KovrinLocalDataStorage>().AtStart();
  container.Bind<StorageSizeValidator>();
  // Whoever asks for the I_Dependency named "DataManager" gets the validator bound above, not a
  // second one.
  container.Bind<I_Dependency>("DataManager").SameAs<StorageSizeValidator>();
  container.Bind<DataManager>().AsInterfaces().OnNewObject().AtStart();
}

void KovrinMamInstaller::Install(Container& container) {
  // The class's own Inject function supplies this object.
  container.Bind<KovrinRoutineManager>().From(&KovrinRoutineManager::Inject).AtStart();
  container.Bind<KovrinMainManager>().AsInterfaces().OnNewObject().AtStart();
}
