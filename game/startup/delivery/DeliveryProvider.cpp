/*
 * Answers the questions of DeliveryPort from the live state of MyAssetBundleManager and
 * CacheAssetBundlesController, with false as the answer while the object that must be asked
 * doesn't exist.
 */
#include "game/startup/delivery/DeliveryProvider.h"

#include <algorithm>

#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

bool DeliveryProvider::IsCurrentAreaAvailable() const {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return bundles && bundles->IsCurrentAreaAvailable();
}

// IsAreaLocallyCached is also true for areas that need no download, so the first two checks are
// needed to keep those out.
bool DeliveryProvider::IsAreaDownloaded(int area) const {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return bundles && bundles->IsDownloadableArea(area) && bundles->IsAreaAvailableInAssetBundle(area) &&
         bundles->IsAreaLocallyCached(area);
}

// An area counts as loaded even if its template is null, because only the key is looked up.
bool DeliveryProvider::IsAreaLoaded(int area) const {
  const CacheAssetBundlesController* const cache = CacheAssetBundlesController::Instance;
  return cache && cache->allBundleAreasCached.contains(area);
}

bool DeliveryProvider::IsAnyDownloadRunning() const {
  MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return bundles && std::ranges::any_of(bundles->BundledAreas(),
                                        [&](int area) { return bundles->IsEpisodeDownloadRunning(area); });
}

bool DeliveryProvider::IsAnyDownloadPending() const {
  MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return bundles &&
         std::ranges::any_of(bundles->BundledAreas(), [&](int area) { return bundles->IsAreaPending(area); });
}
