/*
 * Brings the stored active area, the popups and the cutscene collection in line with the area the
 * story has reached. `OnAreaChanged` first raises the active area, because the later steps depend
 * on it, and then either stops at a download or refreshes the cutscenes and notifies the rest of
 * the game. The other two public methods are steps of it that can also be called on their own.
 */
#include "game/meta/mansion/episodes/AreaChangeRefreshController.h"

#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/CutsceneDataManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"

REGISTER(AreaChangeRefreshController);

namespace {

// The stored area only goes up here: with 4 active, 3 changes nothing and 6 is stored.
void RaiseActiveArea(int area) {
  if (MyAssetBundleManager::ActiveArea() < area) MyDB::SETDATA(DBKeys::ActiveAreaNo, area);
}

}  // namespace

void AreaChangeRefreshController::Describe(Description<AreaChangeRefreshController>& type) {
  using Self = AreaChangeRefreshController;
  type.Inject(&Self::myCutsceneDataManager).Inject(&Self::_ExtendedQuestManager).Inject(&Self::_PopupManager);
}

void AreaChangeRefreshController::OnAreaChanged(int NewArea, bool IsIgnoreFullReload) {
  RaiseActiveArea(NewArea);
  _PopupManager->RestoreState();
  // With the flag set, an area that isn't on the device ends the update here, before the download
  // popup and the refresh.
  if (IsIgnoreFullReload && !MyAssetBundleManager::instance->IsAreaLocallyCached(NewArea)) return;
  // This checks the active area and not `NewArea`: with 5 active and `NewArea` 3, area 5 is
  // checked. If the popup opens, the refresh and the notifications below are skipped.
  if (CheckForDownload()) return;
  RefreshCutsceneCollection();
  GameDelegates::OnNewAreaLoaded(NewArea);
  if (CacheAssetBundlesController::Instance) CacheAssetBundlesController::Instance->RefreshAndReloadAssetBundleDatas();
  DebugClass::DebugMessageWithColor("Area refresh.....", "red");
}

void AreaChangeRefreshController::RefreshCutsceneCollection() {
  // The quests may be further on than the stored area, so it is raised before the collection is
  // updated.
  RaiseActiveArea(_ExtendedQuestManager->ActiveAreaNo);
  myCutsceneDataManager->ForceUpdateColletion();
}

bool AreaChangeRefreshController::CheckForDownload() {
  const MyAssetBundleManager& bundles = *MyAssetBundleManager::instance;
  const int area = MyAssetBundleManager::ActiveArea();
  if (bundles.IsAreaLocallyCached(area) || !bundles.IsAreaAvailableInAssetBundle(area)) return false;
  // The popup opens only in the main scene and not during loading. False therefore doesn't prove
  // that the area is on the device.
  if (Scenes::Active().Name() != SceneNames::kMain || Scenes::IsLoading()) return false;
  _PopupManager->Show<AllBundleDownloadPopup>({.IsHidePreviousPopup = true});
  return true;
}
