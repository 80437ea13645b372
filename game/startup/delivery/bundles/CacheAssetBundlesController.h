#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Bundle;
class IBundleRefreshable;
class Template;
struct EpisodePictures;
struct Sprite;

// Turns the cached area bundles into templates: all of them when the main scene starts, and each new one as it arrives.
class CacheAssetBundlesController final : public Component {
 public:
  static inline Ref<CacheAssetBundlesController> Instance;
  static void Describe(Description<CacheAssetBundlesController>& type);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnDestroyed() override;

  // The first pass is over.
  bool IsReady() const { return IsAllDataCached; }
  // One pass over the cached areas that are not known yet. The callback hears whether it has added any.
  Routine AddInCache(Callback<bool> LoadCompleteCallBack = {}, Ref<Bundle> newBundle = {});
  // Takes the bundle over, and shows the area if the player is waiting for it.
  void AddNewDownloadedInCache(Ref<Bundle> bundle);
  Routine UnloadAssetBundles();
  void ResetData();

  // Of the active area; a task's picture is also looked for in the area before it. None when there is no such one.
  std::shared_ptr<const Sprite> GetEpisodeImageDirectFromBundle(int LastTask);
  std::shared_ptr<const Sprite> GetTaskImageDirectFromBundle(std::string_view spriteName);
  // The handler is called exactly once: with none when there is no film, and later when it has to be downloaded.
  void GetStartingVideoFromAssetBundle(int AreaID, Callback<std::shared_ptr<const Template>> StoryVideo);
  // Of those that were downloaded; 0 for none.
  int GetHighestAvailableArea() const;

  void AddInterfaceToList(Ref<IBundleRefreshable> refreshable);
  void RefreshAndReloadAssetBundleDatas();

  // For the developer's panels.
  void TestRemoveFromCache();
  void PrintCachedAssetBundles() const;
  void PrintActiveArea() const;
  void DebugActiveQuestID() const;
  void LoadAllAudioClips();
  Routine CheckForLatestResources();

  // By area number; an entry holds none when its bundle lacks the template.
  std::map<int, std::shared_ptr<const Template>> allBundleAreasCached;
  std::vector<int> CachedAreasForDebugUseOnly;
  int AreaToRemoveFromCached = 0;

 private:
  struct KnownPictures {
    std::weak_ptr<const Template> source;
    std::shared_ptr<const EpisodePictures> pictures;
  };

  void LoadArea(int area);
  void TakeArea(int area, Ref<Bundle> bundle);
  void OnNewAreaCached(bool anyCached);
  void ShowActiveArea();
  void CloseTakenBundles();
  std::shared_ptr<const Template> TemplateOf(int area) const;
  const EpisodePictures* PicturesOf(int area);
  static Routine LoadStoryVideo(Ref<CacheAssetBundlesController> keeper, int area,
                                Callback<std::shared_ptr<const Template>> handler);

  std::vector<Ref<Bundle>> TemporaryListOfBundlesToUnload;
  bool IsAllDataCached = false;
  std::vector<Ref<IBundleRefreshable>> Refreshables;
  std::map<int, KnownPictures> knownPictures;
  // Keeps the pictures and sounds of the film that may be playing.
  std::shared_ptr<const Template> lastStoryVideo;
};
