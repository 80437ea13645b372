/*
 * Changes what an area shows when its download arrives or when a skin value is reported.
 * AreaBlackImageUnlocker checks its area at the start and, if that isn't on the device yet, adds
 * itself to a list of CacheAssetBundlesController so that it can be told later.
 * AreaImageOnOffBySkinindex waits for a game-wide delegate. The two suspense types are plain data.
 */
#include "game/meta/shelf/AreaImageUnlockers.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/core/services/GameDelegates.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(AreaBlackImageUnlocker);
REGISTER(AreaImageOnOffBySkinindex);

void AreaBlackImageUnlocker::Describe(Description<AreaBlackImageUnlocker>& type) {
  type.Field("ObjectsToRemoveAfterAreaDownload", &AreaBlackImageUnlocker::ObjectsToRemoveAfterAreaDownload)
      .Field("areaID", &AreaBlackImageUnlocker::areaID);
}

void AreaBlackImageUnlocker::RefreshAndReloadAssetBundleDatas() {
  const MyAssetBundleManager& bundles = *MyAssetBundleManager::instance;
  // An area that isn't downloadable takes this branch too, so its placeholders stay.
  if (!bundles.IsDownloadableArea(areaID) || !bundles.IsAreaLocallyCached(areaID)) {
    if (CacheAssetBundlesController::Instance) CacheAssetBundlesController::Instance->AddInterfaceToList(this);
    return;
  }
  for (const Ref<GameObject>& placeholder : ObjectsToRemoveAfterAreaDownload) {
    // Entries may be empty, and this method can run more than once.
    if (placeholder) placeholder->Destroy();
  }
}

void AreaImageOnOffBySkinindex::Describe(Description<AreaImageOnOffBySkinindex>& type) {
  using Self = AreaImageOnOffBySkinindex;
  type.Field("DataKeyName", &Self::DataKeyName)
      .Field("RequireValue", &Self::RequireValue)
      .Field("offObject", &Self::offObject);
}

void AreaImageOnOffBySkinindex::OnStart() {
  // Reports made before this point are missed, and the present value isn't checked here.
  GameDelegates::onSkinIdIncrease.Add(this, &AreaImageOnOffBySkinindex::CheckCharaterHideOrShow);
}

void AreaImageOnOffBySkinindex::CheckCharaterHideOrShow(const std::string& SkinId, int SkinIdValue) {
  // With a `RequireValue` of 2, the values 1 and 2 hide the object, and 3 does nothing. A higher
  // value doesn't bring a hidden object back.
  if (SkinId == DataKeyName && RequireValue >= SkinIdValue && offObject) offObject->SetActive(false);
}

void SuspenseIdAndData::Describe(Description<SuspenseIdAndData>& type) {
  type.Field("ID", &SuspenseIdAndData::ID).Field("Template", &SuspenseIdAndData::Template);
}

void AreaSuspenseIdDataContainer::Describe(Description<AreaSuspenseIdDataContainer>& type) {
  type.Field("suspenseIds", &AreaSuspenseIdDataContainer::suspenseIds);
}
