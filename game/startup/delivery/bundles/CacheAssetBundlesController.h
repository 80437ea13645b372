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

// Loads the templates of downloaded areas: of all areas when the main scene starts, and of each new one when its
// download ends.
class CacheAssetBundlesController final : public Component {
 public:
  static inline Ref<CacheAssetBundlesController> Instance;
  static void Describe(Description<CacheAssetBundlesController>& type);

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnDestroyed() override;

  // True once AddInCache has run for the first time.
  bool IsReady() const { return IsAllDataCached; }
  // Loads all downloaded areas that aren't loaded yet. The callback gets true if there were any. `newBundle` is a
  // bundle that is already open; this function closes it.
  Routine AddInCache(Callback<bool> LoadCompleteCallBack = {}, Ref<Bundle> newBundle = {});
  // Loads an area that has just been downloaded, and closes its bundle. If the player is waiting for the area, shows
  // it.
  void AddNewDownloadedInCache(Ref<Bundle> bundle);
  Routine UnloadAssetBundles();
  void ResetData();

  // These two return null if there is no such picture. Both search the active area, and the second one also the area
  // before it.
  std::shared_ptr<const Sprite> GetEpisodeImageDirectFromBundle(int LastTask);
  std::shared_ptr<const Sprite> GetTaskImageDirectFromBundle(std::string_view spriteName);
  // Calls the handler exactly once, with the area's story video or with null. If the video isn't on the device,
  // downloads it first.
  void GetStartingVideoFromAssetBundle(int AreaID, Callback<std::shared_ptr<const Template>> StoryVideo);
  // Returns the highest area that was downloaded, or 0.
  int GetHighestAvailableArea() const;

  void AddInterfaceToList(Ref<IBundleRefreshable> refreshable);
  void RefreshAndReloadAssetBundleDatas();

  // These six are for the developer tools.
  void TestRemoveFromCache();
  void PrintCachedAssetBundles() const;
  void PrintActiveArea() const;
  void DebugActiveQuestID() const;
  void LoadAllAudioClips();
  Routine CheckForLatestResources();

  // The templates by area number. Null if an area's bundle has no such template.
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
  void OnNewAreaCached(bool isActiveNew);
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
  // Keeps the last story video's pictures and sounds in memory, because it may still be playing.
  std::shared_ptr<const Template> lastStoryVideo;
};
