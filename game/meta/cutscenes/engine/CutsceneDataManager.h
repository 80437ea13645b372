#pragma once

#include <memory>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/cutscenes/engine/CutsceneDataCollection.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"

// Loads all cutscenes of the game into one collection, once for the whole process.
class CutsceneDataManager final : public InjectedBaseManager<CutsceneDataManager>, public IBundleRefreshable {
 public:
  static void Describe(Description<CutsceneDataManager>& type);

  // Returns all loaded cutscenes. If no file was found, returns the common collection instead, which may be null.
  CutsceneDataCollection* GetCollection() const;
  CutsceneDataCollection* GetCollectionCommon() const { return cutsceneDataCommonCollection.get(); }
  void ForceUpdateColletion() { Run(PreloadAssets()); }
  void RefreshAndReloadAssetBundleDatas() override { ForceUpdateColletion(); }

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

  std::vector<std::string> LoadedCutscenes;

 private:
  void Merge(const CutsceneDataCollection& file);

  std::shared_ptr<CutsceneDataCollection> cutsceneDataCollection;
  std::shared_ptr<CutsceneDataCollection> cutsceneDataCommonCollection;
};
