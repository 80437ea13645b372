/*
 * Listens to the published area versions and drops cached bundles that are older. Each snapshot is
 * merged into `BundleVersionDict` and compared at once, or, during a cutscene, at the next scene
 * change through `dataCheck`. The comparison goes through `kAreaBundles` for each held area, so
 * the prefab and the video bundle are handled independently. Accepted versions are written to the
 * held entry and saved together at the end.
 */
#include "game/startup/delivery/versions/MapAssetBundleDownloadListener.h"

#include "engine/objects/GameObject.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/MansionPort.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(MapAssetBundleDownloadListener);

namespace {

struct AreaBundle {
  DownloadStringType kind;
  int EpisodeBundleData::* version;
  const char* logLine;
};

// Pairs each kind of bundle with the member that holds its version. The comparison loop reads and
// writes through that member pointer, so another kind needs only a row here and a version field.
constexpr AreaBundle kAreaBundles[] = {
    {DownloadStringType::Area_OR_EpisodeID, &EpisodeBundleData::EpisodePrefabBundleVersion, "BundleChange Detected 1"},
    {DownloadStringType::StoryVideoID, &EpisodeBundleData::EpisodeVideoBundleVersion, "BundleChange Detected 2"},
};

}  // namespace

void MapAssetBundleDownloadListener::Describe(Description<MapAssetBundleDownloadListener>& type) {
  type.Field("areaBundleDataContainer", &MapAssetBundleDownloadListener::areaBundleDataContainer);
}

void MapAssetBundleDownloadListener::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
}

void MapAssetBundleDownloadListener::OnStart() {
  // Load before listening, because the comparison needs the versions that the device already
  // holds.
  areaBundleDataContainer.LoadData();
  FirebaseInit::AddOnlineAction(this, [this] { OnFirebaseInitialize(); });
}

void MapAssetBundleDownloadListener::OnDestroyed() {
  // Takes back the registration made in OnFirebaseInitialize, so that a scene change doesn't call
  // a destroyed component.
  LoadingManager::RemoveOnSceneChangeActions(this, &MapAssetBundleDownloadListener::OnSceneChange);
}

void MapAssetBundleDownloadListener::OnFirebaseInitialize() {
  if (!InternetChecker::IsConnectedtoInternet()) return;
  LoadingManager::AddOnSceneChangeActions(this, &MapAssetBundleDownloadListener::OnSceneChange);
  // `exchange` returns the old value: the first call sees false and goes on, later ones see true
  // and don't start a second listener.
  if (std::exchange(isBundleDownloadListnerRunning, true)) return;
  const DocumentRef versions = FirebaseDocumentPaths::GetMapBundleDataPath();
  if (!versions) return;
  DebugClass::DebugNormalMessage(versions.Path());
  versions.Listen(this, &MapAssetBundleDownloadListener::OnSnapshot);
}

void MapAssetBundleDownloadListener::OnSnapshot(const DocumentChanges& changes) {
  FillLocalDictionary(changes.Single().GetFields());
  if (MansionPort::Get().IsAnyCutsceneRunning()) {
    dataCheck = true;
  } else {
    ClearCacheOfUpdatedBundle();
  }
}

void MapAssetBundleDownloadListener::OnSceneChange() {
  // Reads and clears the flag in one step. Several snapshots during one cutscene lead to a single
  // comparison, which uses the latest version received for each area.
  if (std::exchange(dataCheck, false)) ClearCacheOfUpdatedBundle();
}

void MapAssetBundleDownloadListener::FillLocalDictionary(const Fields& members) {
  AreaBundleDataContainer::ReadPublished(members, BundleVersionDict);
}

void MapAssetBundleDownloadListener::ClearCacheOfUpdatedBundle() {
  bool changed = false;
  for (const auto& [area, published] : BundleVersionDict) {
    EpisodeBundleData* const held = areaBundleDataContainer.FindData(area);
    if (!held) continue;
    for (const auto& [kind, version, logLine] : kAreaBundles) {
      // Example: held prefab 5 and video 2, published prefab 5 and video 3. The prefab row is
      // skipped, and only the video bundle is removed and raised to 3.
      if (held->*version >= published.*version) continue;
      MyAssetBundleManager::instance->RemoveVersionCached(area, kind);
      held->*version = published.*version;
      DebugClass::DebugNormalMessage(logLine);
      changed = true;
    }
  }
  if (!changed) return;
  DebugClass::DebugNormalMessage("BundleChange Detected final");
  areaBundleDataContainer.SaveData();
}
