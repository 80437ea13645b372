#pragma once

#include "engine/objects/Component.h"
#include "game/startup/delivery/versions/BundleDataContainer.h"

struct DocumentChanges;

// Follows the published versions of the areas live, and has the cached bundles renewed that are out of date. What comes
// during a cutscene waits for the next change of scene.
class MapAssetBundleDownloadListener final : public Component {
 public:
  static inline Ref<MapAssetBundleDownloadListener> instance;
  static void Describe(Description<MapAssetBundleDownloadListener>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  // Runs when the cloud services have started.
  void OnFirebaseInitialize();
  void OnSceneChange();
  void FillLocalDictionary(const Fields& members);
  void ClearCacheOfUpdatedBundle();

  AreaBundleDataContainer areaBundleDataContainer;

 private:
  void OnSnapshot(const DocumentChanges& changes);

  bool isBundleDownloadListnerRunning = false;
  std::map<int, EpisodeBundleData> BundleVersionDict;
  // A comparison is owed.
  bool dataCheck = false;
};
