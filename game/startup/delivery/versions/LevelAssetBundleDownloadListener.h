#pragma once

#include "engine/objects/Component.h"
#include "game/startup/delivery/versions/BundleDataContainer.h"

struct Document;

// Reads the published versions of the level packs once after the start, and downloads newer ones.
class LevelAssetBundleDownloadListener final : public Component {
 public:
  static inline Ref<LevelAssetBundleDownloadListener> instance;
  static void Describe(Description<LevelAssetBundleDownloadListener>& type);

  void OnCreated() override;
  void OnStart() override;

  // Reads the published versions. Called when the cloud has started and there is a network.
  void OnFirebaseInitialize();
  void FillLocalDictionary(const Fields& members);
  void ClearCacheOfUpdatedBundle();

  ::LevelBundleDataContainer LevelBundleDataContainer;

 private:
  void OnRead(const Document& document);

  bool isBundleDownloadListnerRunning = false;
  std::map<int, LevelBundleData> BundleVersionDict;
};
