/*
 * Holds the collection of areas and finds the record to use for an area, falling back to an
 * earlier one that is on the device. PreloadAssets replaces the empty collection from the start,
 * so take records only after it has run.
 */
#include "game/meta/mansion/episodes/MansionAreaDataManager.h"

#include "engine/files/Assets.h"
#include "game/core/services/DebugClass.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

MansionAreaData* MansionAreaDataManager::GetAreaByNo(int areaNo) const {
  const Ref<MyAssetBundleManager> bundles = MyAssetBundleManager::instance;
  if (bundles && bundles->IsAssetBundleArea(areaNo) && areaNo >= 0) {
    // If area 5 is wanted but only 3 and below are on the device, this returns the record of 3. If
    // nothing suitable is found, the record of the wanted area itself is used.
    for (int candidate = areaNo; candidate >= -1; --candidate) {
      if (bundles->IsAreaAvailableInAssetBundle(candidate) && bundles->IsAreaLocallyCached(candidate)) {
        return _areaDataCollection->GetAreaByNo(candidate);
      }
    }
  }
  return _areaDataCollection->GetAreaByNo(areaNo);
}

const std::vector<Ref<MapAreaComponent>>* MansionAreaDataManager::GetAreaTemplates() const {
  DebugClass::DebugErrorMessage("nullllllllll");
  return nullptr;
}

Routine MansionAreaDataManager::PreloadAssets() {
  // After a failed load the former collection stays, so the getters always have one to refer to.
  if (auto loaded = Assets::Load<MansionAreaDataCollection>(MansionAreaDataCollection::kPath)) {
    _areaDataCollection = std::move(loaded);
  }
  co_await NextFrame();
  co_await WaitForAssets();
}

Routine MansionAreaDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
