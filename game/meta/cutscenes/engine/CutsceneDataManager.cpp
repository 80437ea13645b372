/*
 * Merges the cutscenes of all files in one folder into a single collection, where the first
 * cutscene of a name wins. PreloadAssets begins from nothing each time, so it serves both the
 * first load and a later refresh. As long as nothing has been merged, GetCollection falls back to
 * the common collection.
 */
#include "game/meta/cutscenes/engine/CutsceneDataManager.h"

#include "engine/files/Assets.h"
#include "engine/objects/Log.h"
#include "game/core/services/DebugClass.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

void CutsceneDataManager::Describe(Description<CutsceneDataManager>& type) {
  type.Field("cutsceneDataCommonCollection", &CutsceneDataManager::cutsceneDataCommonCollection);
}

CutsceneDataCollection* CutsceneDataManager::GetCollection() const {
  if (cutsceneDataCollection) return cutsceneDataCollection.get();
  Log::Error("no cutscene data ......");
  return GetCollectionCommon();
}

Routine CutsceneDataManager::PreloadAssets() {
  constexpr char kTooEarly[] = "CutsceneDataManager RefreshAndReloadAssetBundleDatas ";
  if (!MyAssetBundleManager::instance) DebugClass::DebugNormalMessage(kTooEarly, "MyAssetBundleManager.instance True ");
  if (!CacheAssetBundlesController::Instance) {
    DebugClass::DebugNormalMessage(kTooEarly, "CacheAssetBundlesController True ");
  }
  // Merge skips names that it already has, so without this a refresh would keep the old data.
  // Pointers taken from the old collection must not be used after this.
  cutsceneDataCollection.reset();
  LoadedCutscenes.clear();
  for (const auto& file : Assets::LoadAll<CutsceneDataCollection>("_sources/collections/Cutscenes/")) Merge(*file);
  co_await WaitForAssets();
}

Routine CutsceneDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}

void CutsceneDataManager::Merge(const CutsceneDataCollection& file) {
  // Created with the first file, so the pointer stays null if there are no files. GetCollection
  // relies on that.
  if (!cutsceneDataCollection) cutsceneDataCollection = std::make_shared<CutsceneDataCollection>();
  for (const CutsceneData& cutscene : file.Cutscenes) {
    if (cutsceneDataCollection->IsCutsceneExists(cutscene.name)) continue;
    cutsceneDataCollection->Cutscenes.push_back(cutscene);
    LoadedCutscenes.push_back(cutscene.name);
  }
}
