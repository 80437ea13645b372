/*
 * Fetches the wildlife collection during preloading, so initialization has nothing left to do but
 * report ready.
 */
#include "game/meta/mansion/wildlife/WildlifeDataManager.h"

#include "engine/files/Assets.h"

Routine WildlifeDataManager::PreloadAssets() {
  // If loading fails, the present collection stays in place.
  if (auto loaded = Assets::Load<WildlifeDataCollection>(WildlifeDataCollection::kPath)) {
    wildlifeDataCollection = std::move(loaded);
  }
  return WaitForAssets();
}

Routine WildlifeDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
