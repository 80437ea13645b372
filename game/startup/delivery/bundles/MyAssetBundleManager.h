#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/startup/delivery/bundles/BundleKinds.h"
#include "game/startup/delivery/levels/LevelBundleBinder.h"

class Bundle;
class GamePopup;
class LoadingManager;
class PopupManager;
template <class T>
class Promise;

// Knows which areas and levels come with the game and which must be downloaded. Downloads their bundles and replaces
// outdated ones. An area, its episode and its story video have the same number.
class MyAssetBundleManager final : public Component {
 public:
  // A function that gets an open bundle and must close it after use.
  using BundleHandler = Callback<Ref<Bundle>>;

  static constexpr char AreaOrEpisodeTemplatePrefix[] = "makeoverepisode";
  static constexpr char StoryVideoTemplatePrefix[] = "makeoverepisodeStartVideo";
  static constexpr char MansionLevelPrefix[] = "levels_{0}-{1}.standard";
  static constexpr int kCacheVersion = 8;
  // How long the game waits for a download without a progress handler. Then it uses the copy on the device, if there is
  // one.
  static constexpr float kUnattendedTimeoutSeconds = 20;

  static inline Ref<MyAssetBundleManager> instance;
  static void Describe(Description<MyAssetBundleManager>& type);

  // These three return the address of the folder with the bundles. It ends in "/".
  static std::string GetAndroidBundleLink();
  static std::string GetiOSBundleLink();
  static std::string GetPlatformFolderPath();
  // The names of the templates in an area's two bundles.
  static std::string GetEpisodeTemplatePrefix(int area);
  static std::string GetStoryVideoPrefix(int area);
  // The area that the story has reached.
  static int ActiveArea();

  void OnCreated() override;

  // Returns the name of a bundle. For a level pack, `number` is any of its levels.
  std::optional<std::string> GetPrefix(DownloadStringType kind, int number) const;
  std::string GetDownloadString(int number, DownloadStringType kind) const;

  // These two tell whether an area or a level can be used without a download. The area's story video may still be
  // missing.
  bool IsAreaLocallyCached(int area) const;
  bool isLevelLocallyCached(int level) const;
  static bool IsLocallyCached(std::string_view address);
  // Whether the area's bundle is missing, outdated or damaged. An old one stays in use until the new one has arrived.
  bool NeedsDownload(int area) const;
  bool IsDownloadableArea(int area) const { return area > AreasInLocal; }
  bool IsAssetBundleArea(int area) const { return IsDownloadableArea(area); }
  bool IsDownloadableLevel(int level) const { return level > _levelsinLocal; }
  bool IsAreaAvailableInAssetBundle(int area) const { return area <= MaxAreaNumberInAssetBundle; }
  bool IsLevelAvailableInAssetBundle(int level) const { return level <= _maxlevelsinAssetBundle; }
  bool IsCurrentAreaAvailable() const;
  bool IsAllAreaDownloaded() const;
  // Returns the areas that don't come with the game but can be downloaded, in ascending order.
  std::vector<int> BundledAreas() const;
  // Whether the area needs a download that hasn't begun yet.
  bool IsAreaPending(int area) const;
  int GetTotalPendingDownloadsAreaCount() const;
  int GetTotalPendingDownloadsLevelCount() const;

  const LevelBundleBinder* GetLevelBinder(int level) const;
  const LevelBundleBinder* GetNextLevelBundleBinder(int level) const;
  const std::vector<LevelBundleBinder>& GetAllLevelbundleBinder() const { return _levelBundleBinders; }
  int GetMaxAreaOfAssetBundle() const { return MaxAreaNumberInAssetBundle; }
  int GetMaxLevelOfAssetBundle() const { return _maxlevelsinAssetBundle; }
  int GetAreaCountInLocal() const { return AreasInLocal; }
  int GetLocalAreaCount() const { return AreasInLocal; }

  // An area counts as downloading from the start of its story video until its own bundle has arrived, or until one of
  // the two has failed.
  bool IsEpisodeDownloadRunning(int number) const;
  void AddEpsiodeToCurrentDownloading(int number);
  void RemoveEpsiodeFromCurrentDownloading(int number);

  // Loads a bundle, and downloads it if necessary. `result` is called once. The download goes on even if the calling
  // routine ends. Without `progress`, a bundle that is on the device is passed to `bundle` at once, unless it is an
  // outdated story video or level pack.
  Routine GetAssetBundle(int number, DownloadStringType kind, Callback<float> progress = {},
                         Callback<ResultData> result = {}, BundleHandler bundle = {});
  // For a screen that closes while it downloads an area: downloads what is still missing.
  void FinishAreaDownload(int area);
  // The handler gets null if the bundle can't be loaded.
  Routine GetAssetBundleFromCache(std::string address, BundleHandler bundle);
  static bool IsEncounteredError(const Promise<Ref<Bundle>>& operation);
  // How many bytes of disk space the last failed download lacked, or 0 if it failed for another reason.
  int64_t DiskBytesNeeded() const { return diskBytesNeeded; }

  // Call this when a newer version of the bundle has been published. The present one stays in use until the new one has
  // arrived. If the player is in that area, the game offers the update.
  void RemoveVersionCached(int area, DownloadStringType kind);
  void RemoveAllAreaCache(int area);
  void RemoveLevelVersionCached(int level, DownloadStringType kind);
  // Downloads the newer versions of level packs in the background. The present ones can be played meanwhile.
  void RenewLevelPacks();

  // These four are about the list of areas for which a newer version is published but not downloaded yet.
  void LoadUpdatedArea();
  void SaveUpdatedArea() const;
  static void DeleteUpdateAreadata();
  bool IsUpdatedArea(int area) const;

  // Deletes all bundles from the device. Works only in the development build.
  void ClearAssetBundles();
  // Writes all downloaded areas to the log.
  void IsAnyAreaCached() const;

  int AreasInLocal = 0;
  int MaxAreaNumberInAssetBundle = 0;
  // All level packs, in ascending order.
  std::vector<LevelBundleBinder> _levelBundleBinders;
  int _levelsinLocal = 0;
  int _maxlevelsinAssetBundle = 0;
  // Opens bundles with BundleLoadFromFile instead of downloading them. Works only in the development build.
  bool IsLoadAssetBundleFromFile = false;

 private:
  struct Order;

  bool IsFileMode() const;
  Ref<Bundle> OpenLocalFile(int number, DownloadStringType kind) const;
  Routine Fetch(Order order);
  Routine Transfer(const Order& order, bool& arrived);
  static bool MayBeOutdated(const Order& order);
  void Deliver(const Order& order);
  void Fail(const Order& order);
  Routine FetchRestOf(int area);
  void OnDamaged(const std::string& bundle);
  void AwaitUpdate(int area);
  Routine OfferUpdateInTurn(int area);
  bool CanOfferUpdate(int area) const;
  void OfferUpdate();

  Ref<PopupManager> _popupManager;
  Ref<LoadingManager> _loadingManager;
  std::vector<int> CurrentDownloadingRunning;
  std::vector<int> updatedArea;
  // The area or level numbers of all running calls of Fetch.
  std::vector<int> fetching;
  int64_t diskBytesNeeded = 0;
  Ref<GamePopup> updatePopup;
  Running updateOffer;
};
