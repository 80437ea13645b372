#include "game/app/Installers.h"
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"
#include "game/meta/mansion/items/ItemDataManager.h"

void MansionAreaInstaller::Install(Container& container) {
  container.Bind<MansionAreaDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<ItemDataManager>().AsInterfaces().OnNewObject().AtStart();
}
