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

// Knows which areas and levels ship with the game and which are published as bundles; names, downloads and drops those
// bundles. An area, its episode and its story video share one number.
class MyAssetBundleManager final : public Component {
 public:
  // Gets an open bundle, and closes it when it has taken what it needs.
  using BundleHandler = Callback<Ref<Bundle>>;

  static constexpr char AreaOrEpisodeTemplatePrefix[] = "makeoverepisode";
  static constexpr char StoryVideoTemplatePrefix[] = "makeoverepisodeStartVideo";
  static constexpr char MansionLevelPrefix[] = "levels_{0}-{1}.standard";
  static constexpr int kCacheVersion = 8;
  // Seconds after which a download that shows no progress is given up.
  static constexpr float kUnattendedTimeoutSeconds = 20;

  static inline Ref<MyAssetBundleManager> instance;
  static void Describe(Description<MyAssetBundleManager>& type);

  // Base addresses; they end in "/".
  static std::string GetAndroidBundleLink();
  static std::string GetiOSBundleLink();
  static std::string GetPlatformFolderPath();
  // The templates inside an area's two bundles.
  static std::string GetEpisodeTemplatePrefix(int area);
  static std::string GetStoryVideoPrefix(int area);
  // The area that the story has reached.
  static int ActiveArea();

  void OnCreated() override;

  // The bundle's name; for a pack, `number` is any of its levels.
  std::optional<std::string> GetPrefix(DownloadStringType kind, int number) const;
  std::string GetDownloadString(int number, DownloadStringType kind) const;

  // Usable without a download: shipped, or in the cache. The story video is not looked at.
  bool IsAreaLocallyCached(int area) const;
  bool isLevelLocallyCached(int level) const;
  static bool IsLocallyCached(std::string_view address);
  // The area's bundle is missing, or a newer or undamaged one is wanted; until that has come, the present one serves.
  bool NeedsDownload(int area) const;
  bool IsDownloadableArea(int area) const { return area > AreasInLocal; }
  bool IsAssetBundleArea(int area) const { return IsDownloadableArea(area); }
  bool IsDownloadableLevel(int level) const { return level > _levelsinLocal; }
  bool IsAreaAvailableInAssetBundle(int area) const { return area <= MaxAreaNumberInAssetBundle; }
  bool IsLevelAvailableInAssetBundle(int level) const { return level <= _maxlevelsinAssetBundle; }
  bool IsCurrentAreaAvailable() const;
  bool IsAllAreaDownloaded() const;
  // The areas that are published and not shipped, in ascending order.
  std::vector<int> BundledAreas() const;
  // The area needs a download that is not under way.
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

  // An area is under way from the start of its story video until its own bundle has come, or either has failed.
  bool IsEpisodeDownloadRunning(int number) const;
  void AddEpsiodeToCurrentDownloading(int number);
  void RemoveEpsiodeFromCurrentDownloading(int number);

  // Downloads or loads one bundle; `result` hears exactly one outcome. The download is the manager's own: it goes on
  // when the routine that waits for it ends. Without `progress`, a cached bundle is handed over before the first wait.
  Routine GetAssetBundle(int number, DownloadStringType kind, Callback<float> progress = {},
                         Callback<ResultData> result = {}, BundleHandler bundle = {});
  // For a screen that goes while its area is under way: fetches what is still missing of it.
  void FinishAreaDownload(int area);
  // The handler gets none when the bundle cannot be had.
  Routine GetAssetBundleFromCache(std::string address, BundleHandler bundle);
  static bool IsEncounteredError(const Promise<Ref<Bundle>>& operation);
  // The room in bytes that the last download to fail lacked; 0 when it failed for another reason.
  int64_t DiskBytesNeeded() const { return diskBytesNeeded; }

  // A newer version of the bundle is published. It takes the place of the present one once it has come; a player who
  // stands in that area gets the update popup.
  void RemoveVersionCached(int area, DownloadStringType kind);
  void RemoveAllAreaCache(int area);
  void RemoveLevelVersionCached(int level, DownloadStringType kind);
  // Fetches the newer versions beside the game; the present ones can be played meanwhile.
  void RenewLevelPacks();

  // The areas of which a newer version was published, and has not been downloaded.
  void LoadUpdatedArea();
  void SaveUpdatedArea() const;
  static void DeleteUpdateAreadata();
  bool IsUpdatedArea(int area) const;

  // Inside the editor only.
  void ClearAssetBundles();
  // Writes those that are to the log.
  void IsAnyAreaCached() const;

  int AreasInLocal = 0;
  int MaxAreaNumberInAssetBundle = 0;
  // In ascending order.
  std::vector<LevelBundleBinder> _levelBundleBinders;
  int _levelsinLocal = 0;
  int _maxlevelsinAssetBundle = 0;
  // Inside the editor, bundles are then opened by BundleLoadFromFile.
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
  // The number of each Fetch that is running.
  std::vector<int> fetching;
  int64_t diskBytesNeeded = 0;
  Ref<GamePopup> updatePopup;
  Running updateOffer;
};
