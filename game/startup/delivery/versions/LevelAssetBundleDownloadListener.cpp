/*
 * Compares the published versions of level packs with the ones held on the device. The stored list
 * is loaded first, then an online action starts one read of the version document. Its fields go
 * into `BundleVersionDict`, and each held level with a lower version loses its cached pack and
 * takes the new version. The list is saved once at the end, if anything changed.
 */
#include "game/startup/delivery/versions/LevelAssetBundleDownloadListener.h"

#include "engine/objects/GameObject.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(LevelAssetBundleDownloadListener);

void LevelAssetBundleDownloadListener::Describe(Description<LevelAssetBundleDownloadListener>& type) {
  type.Field("LevelBundleDataContainer", &LevelAssetBundleDownloadListener::LevelBundleDataContainer);
}

void LevelAssetBundleDownloadListener::OnCreated() {
  // A second component destroys its own object and leaves `instance` pointing to the first.
  if (instance) return Object().Destroy();
  instance = this;
}

void LevelAssetBundleDownloadListener::OnStart() {
  LevelBundleDataContainer.LoadData();
  FirebaseInit::AddOnlineAction(this, [this] { OnFirebaseInitialize(); });
}

void LevelAssetBundleDownloadListener::OnFirebaseInitialize() {
  if (!InternetChecker::IsConnectedtoInternet() || isBundleDownloadListnerRunning) return;
  DebugClass::DebugNormalMessage("LevelAssetBundleDownloadListener 1");
  // Set only after the network check, so a call without a network doesn't use up the single read.
  isBundleDownloadListnerRunning = true;
  const DocumentRef versions = FirebaseDocumentPaths::GetLevelBundleDataPath();
  if (!versions) return;
  versions.Get().Then(this, [this, versions](const Document& document) {
    // Only an offline result leads to the cached copy. The lambda holds its own `versions`,
    // because this method has returned by the time the answer arrives.
    if (document.result != CloudResult::Offline) return OnRead(document);
    versions.GetCached().Then(this, &LevelAssetBundleDownloadListener::OnRead);
  });
}

void LevelAssetBundleDownloadListener::OnRead(const Document& document) {
  if (!document.IsFound()) return;
  DebugClass::DebugNormalMessage("LevelAssetBundleDownloadListener 2");
  FillLocalDictionary(document.GetFields());
  ClearCacheOfUpdatedBundle();
}

void LevelAssetBundleDownloadListener::FillLocalDictionary(const Fields& members) {
  ::LevelBundleDataContainer::ReadPublished(members, BundleVersionDict);
}

void LevelAssetBundleDownloadListener::ClearCacheOfUpdatedBundle() {
  bool changed = false;
  for (const auto& [level, published] : BundleVersionDict) {
    LevelBundleData* const held = LevelBundleDataContainer.FindData(level);
    // Levels that the list lacks are skipped, and so are equal or older versions: held 3 against
    // published 3 does nothing, published 4 removes the cached pack.
    if (!held || held->LevelBundleVersion >= published.LevelBundleVersion) continue;
    MyAssetBundleManager::instance->RemoveLevelVersionCached(level, DownloadStringType::MansionLevelsString);
    held->TakeVersions(published);
    DebugClass::DebugNormalMessage("BundleChange Detected 1");
    changed = true;
  }
  // Runs even if no version has changed, so it must stay above the early return.
  MyAssetBundleManager::instance->RenewLevelPacks();
  if (!changed) return;
  DebugClass::DebugNormalMessage("BundleChange Detected final");
  LevelBundleDataContainer.SaveData();
}
