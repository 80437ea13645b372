/*
 * Two installers whose objects live for different times. ProjectInstaller runs the first, so its
 * data managers stay until the game ends or restarts. MainSceneInstaller runs the second, so its
 * objects are made anew with each load of the main scene.
 */
#include "game/app/Installers.h"
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"
#include "game/meta/mansion/items/ItemDataManager.h"
#include "game/meta/mansion/items/ItemInteractionCutsceneListener.h"
#include "game/meta/mansion/items/ItemInteractionManager.h"
#include "game/meta/mansion/wildlife/WildlifeDataManager.h"
#include "game/meta/mansion/wildlife/WildlifeManager.h"

void MansionAreaInstaller::Install(Container& container) {
  container.Bind<MansionAreaDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<ItemDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<WildlifeDataManager>().AsInterfaces().OnNewObject().AtStart();
}

void MansionMapInstaller::Install(Container& container) {
  // The process has an ItemDataManager too, but the rooms use this one, which lives only as long as the scene.
  container.Bind<ItemDataManager>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<ItemInteractionManager>().OnNewObject().AtStart();
  container.Bind<ItemInteractionCutsceneListener>().AtStart();
  // Belongs to the scene, while the WildlifeDataManager above outlives it.
  container.Bind<WildlifeManager>().AsInterfaces().OnNewObject().AtStart();
}
