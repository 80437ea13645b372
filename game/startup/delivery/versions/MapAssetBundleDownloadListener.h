#pragma once

#include "engine/objects/Component.h"
#include "game/startup/delivery/versions/BundleDataContainer.h"

struct DocumentChanges;

// Listens to the published versions of the areas. If there is a newer version, marks the bundle on the device as
// outdated. During a cutscene this waits until the scene changes.
class MapAssetBundleDownloadListener final : public Component {
 public:
  static inline Ref<MapAssetBundleDownloadListener> instance;
  static void Describe(Description<MapAssetBundleDownloadListener>& type);

  void OnCreated() override;
  void OnStart() override;
  void OnDestroyed() override;

  // Starts to listen to the published versions. Called when the cloud has started and there is a network.
  void OnFirebaseInitialize();
  void OnSceneChange();
  void FillLocalDictionary(const Fields& members);
  void ClearCacheOfUpdatedBundle();

  AreaBundleDataContainer areaBundleDataContainer;

 private:
  void OnSnapshot(const DocumentChanges& changes);

  bool isBundleDownloadListnerRunning = false;
  std::map<int, EpisodeBundleData> BundleVersionDict;
  // True if versions have arrived during a cutscene and must still be compared.
  bool dataCheck = false;
};
