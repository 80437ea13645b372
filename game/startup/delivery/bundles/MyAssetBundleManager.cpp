/*
 * Downloads the bundles of areas, story videos and level packs, and answers which of them are on
 * the device, outdated or on their way. A request goes from GetAssetBundle to Fetch, which uses
 * the cached copy or calls Transfer, and ends in Deliver or Fail. CurrentDownloadingRunning,
 * `fetching` and `updatedArea` are the shared state behind the answers. When an area's bundle is
 * outdated through RemoveVersionCached or reported as damaged, AwaitUpdate stores the area and, if
 * the moment suits, offers the player the download. The first instance stays across scenes.
 */
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

#include <algorithm>

#include "engine/bundles/Bundles.h"
#include "engine/device/System.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "game/core/app/GameSettings.h"
#include "game/core/app/SceneNames.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/CutscenePort.h"
#include "game/ports/MansionPort.h"
#include "game/shell/popups/PopupManagerExtansions.h"
#include "game/shell/screens/device/PlatformDetector.h"
#include "game/shell/screens/userpanel/UserPanel.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/delivery/bundles/BundleLoadFromFile.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/home/MainSceneLoader.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(MyAssetBundleManager);

using enum DownloadStringType;

namespace {

constexpr char kAndroidFolder[] = "tandrel/tilvessa/android/";
constexpr char kIosFolder[] = "tandrel/tilvessa/ios/";
// How long players see the full bar before `result` is called.
constexpr float kFullBarSeconds = 0.1f;

bool Holds(const std::vector<int>& numbers, int number) { return std::ranges::count(numbers, number) > 0; }

// Downloads a bundle and closes it at once, because nobody may be waiting for it any more. To use the bundle, open the
// copy in the cache.
Promise<Ref<Bundle>> BringIntoCache(const std::string& address, Callback<float> progress) {
  const Promise<Ref<Bundle>> opening = Bundles::Open(address, MyAssetBundleManager::kCacheVersion, std::move(progress));
  // Callers get the original promise, not the end of this chain, so they can still see a rejection
  // after Catch has logged it.
  opening.Then(Forever(), [address] { Bundles::Close(address); }).Catch(Forever(), [](const std::string& why) {
    DebugClass::DebugErrorMessage(why);
  });
  return opening;
}

}  // namespace

// One request on its way to Deliver or Fail. GetAssetBundle fills the fields by position, so their
// order must match the list there.
struct MyAssetBundleManager::Order {
  int number;
  DownloadStringType kind;
  std::string address;
  // Whether the area's room had to be downloaded when this order began. This is also set for the area's story video.
  bool isNewDownload;
  Callback<float> progress;
  Callback<ResultData> result;
  BundleHandler bundle;
};

void MyAssetBundleManager::Describe(Description<MyAssetBundleManager>& type) {
  type.Field("AreasInLocal", &MyAssetBundleManager::AreasInLocal)
      .Field("MaxAreaNumberInAssetBundle", &MyAssetBundleManager::MaxAreaNumberInAssetBundle)
      .Field("_levelBundleBinders", &MyAssetBundleManager::_levelBundleBinders)
      .Field("_levelsinLocal", &MyAssetBundleManager::_levelsinLocal)
      .Field("_maxlevelsinAssetBundle", &MyAssetBundleManager::_maxlevelsinAssetBundle)
      .Field("IsLoadAssetBundleFromFile", &MyAssetBundleManager::IsLoadAssetBundleFromFile)
      .InjectOptional(&MyAssetBundleManager::_popupManager)
      .InjectOptional(&MyAssetBundleManager::_loadingManager)
      .Call("ClearAssetBundles", &MyAssetBundleManager::ClearAssetBundles)
      .Call("IsAnyAreaCached", &MyAssetBundleManager::IsAnyAreaCached);
}

std::string MyAssetBundleManager::GetAndroidBundleLink() { return GameSettings::Get().contentAddress + kAndroidFolder; }

std::string MyAssetBundleManager::GetiOSBundleLink() { return GameSettings::Get().contentAddress + kIosFolder; }

std::string MyAssetBundleManager::GetPlatformFolderPath() {
  using enum PlatformDetector::GamePlatform;
  if (PlatformDetector::CurrentPlatform() == Android) return GetAndroidBundleLink();
  // On other platforms the folder is empty, so an address is just the bundle's name.
  return PlatformDetector::CurrentPlatform() == iOS ? GetiOSBundleLink() : "";
}

std::string MyAssetBundleManager::GetEpisodeTemplatePrefix(int area) { return Concat("MakeOverEpisode", area); }

std::string MyAssetBundleManager::GetStoryVideoPrefix(int area) { return Concat("StartStoryVideo_", area); }

int MyAssetBundleManager::ActiveArea() { return MyDB::GetIntData(DBKeys::ActiveAreaNo); }

void MyAssetBundleManager::OnCreated() {
  // A later instance removes itself before it touches the shared state, so the first one keeps its
  // downloads and lists.
  if (instance) return Object().Destroy();
  instance = this;
  Object().KeepAcrossScenes();
  LoadUpdatedArea();
  Bundles::OnDamaged.Add(this, &MyAssetBundleManager::OnDamaged);
}

// Gives a bundle's name, or nothing for VersionHelperString and for a level that is in no pack.
// All levels of a pack share one name: with a pack from 11 to 20, level 15 gives the name made
// from 11 and 20.
std::optional<std::string> MyAssetBundleManager::GetPrefix(DownloadStringType kind, int number) const {
  if (kind == Area_OR_EpisodeID) return Concat(AreaOrEpisodeTemplatePrefix, number);
  if (kind == StoryVideoID) return Concat(StoryVideoTemplatePrefix, number);
  const LevelBundleBinder* const pack = kind == MansionLevelsString ? GetLevelBinder(number) : nullptr;
  if (!pack) return std::nullopt;
  return Format(MansionLevelPrefix, pack->StartIndex, pack->EndIndex);
}

std::string MyAssetBundleManager::GetDownloadString(int number, DownloadStringType kind) const {
  return GetPlatformFolderPath() + GetPrefix(kind, number).value_or("");
}

// Also true for an area that needs no download, and for an outdated copy, which can still be
// shown. NeedsDownload tells whether there is something to fetch. In file mode, this doesn't check
// that the file exists.
bool MyAssetBundleManager::IsAreaLocallyCached(int area) const {
  if (IsFileMode() && IsAreaAvailableInAssetBundle(area)) return true;
  return !IsDownloadableArea(area) || IsLocallyCached(GetDownloadString(area, Area_OR_EpisodeID));
}

bool MyAssetBundleManager::isLevelLocallyCached(int level) const {
  if (IsFileMode() && IsLevelAvailableInAssetBundle(level)) return true;
  return !IsDownloadableLevel(level) || IsLocallyCached(GetDownloadString(level, MansionLevelsString));
}

bool MyAssetBundleManager::IsLocallyCached(std::string_view address) {
  return Bundles::IsCached(address, kCacheVersion);
}

bool MyAssetBundleManager::NeedsDownload(int area) const {
  return !IsAreaLocallyCached(area) ||
         (IsDownloadableArea(area) && Bundles::IsOutdated(GetDownloadString(area, Area_OR_EpisodeID)));
}

bool MyAssetBundleManager::IsCurrentAreaAvailable() const {
  const int area = ActiveArea();
  return !IsDownloadableArea(area) || (IsAreaAvailableInAssetBundle(area) && IsAreaLocallyCached(area));
}

bool MyAssetBundleManager::IsAllAreaDownloaded() const {
  return std::ranges::none_of(BundledAreas(), [this](int area) { return NeedsDownload(area); });
}

// With AreasInLocal 2 and MaxAreaNumberInAssetBundle 5, this gives 3, 4 and 5.
// GetHighestAvailableArea relies on the ascending order. The list is empty if the maximum isn't
// above AreasInLocal.
std::vector<int> MyAssetBundleManager::BundledAreas() const {
  std::vector<int> areas;
  for (int area = AreasInLocal + 1; area <= MaxAreaNumberInAssetBundle; ++area) areas.push_back(area);
  return areas;
}

bool MyAssetBundleManager::IsAreaPending(int area) const {
  return NeedsDownload(area) && !IsEpisodeDownloadRunning(area);
}

int MyAssetBundleManager::GetTotalPendingDownloadsAreaCount() const {
  return int(std::ranges::count_if(BundledAreas(), [this](int area) { return IsAreaPending(area); }));
}

// Counts packs, not levels. The first level can stand for its pack, because GetPrefix gives all
// its levels the same name.
int MyAssetBundleManager::GetTotalPendingDownloadsLevelCount() const {
  return int(std::ranges::count_if(
      _levelBundleBinders, [this](const LevelBundleBinder& pack) { return !isLevelLocallyCached(pack.StartIndex); }));
}

const LevelBundleBinder* MyAssetBundleManager::GetLevelBinder(int level) const {
  for (const LevelBundleBinder& pack : _levelBundleBinders) {
    if (pack.IsCurrentLevelIsThisBundleLevel(level)) return &pack;
  }
  return nullptr;
}

// Returns the first match, so the packs must be sorted by StartIndex for this to be the nearest
// one. With packs from 11 and 21, level 11 gives the second; from level 21 on, the result is null.
const LevelBundleBinder* MyAssetBundleManager::GetNextLevelBundleBinder(int level) const {
  for (const LevelBundleBinder& pack : _levelBundleBinders) {
    if (pack.StartIndex > level) return &pack;
  }
  return nullptr;
}

// CurrentDownloadingRunning marks an area until its room is there or a download fails, while
// `fetching` has an entry for each Fetch at work. Between the story video and the room, an area
// can be in the first list only.
bool MyAssetBundleManager::IsEpisodeDownloadRunning(int number) const {
  return Holds(CurrentDownloadingRunning, number);
}

void MyAssetBundleManager::AddEpsiodeToCurrentDownloading(int number) {
  if (!IsEpisodeDownloadRunning(number)) CurrentDownloadingRunning.push_back(number);
}

void MyAssetBundleManager::RemoveEpsiodeFromCurrentDownloading(int number) {
  std::erase(CurrentDownloadingRunning, number);
}

Routine MyAssetBundleManager::GetAssetBundle(int number, DownloadStringType kind, Callback<float> progress,
                                             Callback<ResultData> result, BundleHandler bundle) {
  // In file mode only the bundle handler is called, with null if an area's file is missing.
  // `progress` and `result` aren't used.
  if (IsFileMode()) {
    if (bundle) bundle(OpenLocalFile(number, kind));
    co_return;
  }
  // NeedsDownload is asked before Fetch starts, because the arrival of the new copy changes the
  // answer. Fetch runs as a routine of its own, and this one only waits for it.
  const Running download = RunAlways(Fetch({number, kind, GetDownloadString(number, kind), NeedsDownload(number),
                                            std::move(progress), std::move(result), std::move(bundle)}));
  co_await download;
}

void MyAssetBundleManager::FinishAreaDownload(int area) { RunAlways(FetchRestOf(area)); }

// Waits until the bundle in progress is done. If the area is still marked as running then, its
// room is missing, as after the story video, and is fetched now. After a failure or a complete
// download the mark is gone, and nothing is left to do.
Routine MyAssetBundleManager::FetchRestOf(int area) {
  co_await While([&] { return Holds(fetching, area); });
  if (!IsEpisodeDownloadRunning(area)) co_return;
  // The empty progress handler switches off the time limit of the download.
  Routine rest = GetAssetBundle(area, Area_OR_EpisodeID, {this, [] {}});
  co_await rest;
}

// BringIntoCache closes the bundle that it downloads, so the handler gets a newly opened one.
// After a failure the handler is called too, with whatever OpenCached returns. There is no time
// limit.
Routine MyAssetBundleManager::GetAssetBundleFromCache(std::string address, BundleHandler bundle) {
  const Promise<Ref<Bundle>> opening = BringIntoCache(address, {});
  co_await While([&] { return opening.IsPending(); });
  if (bundle) bundle(Bundles::OpenCached(address, kCacheVersion));
}

bool MyAssetBundleManager::IsEncounteredError(const Promise<Ref<Bundle>>& operation) { return operation.IsRejected(); }

bool MyAssetBundleManager::IsFileMode() const { return IsLoadAssetBundleFromFile && System::IsDevelopmentBuild(); }

Ref<Bundle> MyAssetBundleManager::OpenLocalFile(int number, DownloadStringType kind) const {
  if (kind == Area_OR_EpisodeID) return BundleLoadFromFile::LoadTemplateFromFile(number);
  if (kind == StoryVideoID) return BundleLoadFromFile::LoadVideoFromFile(number);
  const LevelBundleBinder* const pack = kind == MansionLevelsString ? GetLevelBinder(number) : nullptr;
  return pack ? BundleLoadFromFile::LoadMansionLevelFromFile(pack->StartIndex, pack->EndIndex) : nullptr;
}

// Gets one bundle. A caller without a progress handler is served from the cache if possible, and
// otherwise waits for a limited time. A caller with one waits for the download, however long it
// takes.
Routine MyAssetBundleManager::Fetch(Order order) {
  AddEpsiodeToCurrentDownloading(order.number);
  fetching.push_back(order.number);
  const bool showsProgress = bool(order.progress);
  const auto openCached = [&] { return !showsProgress && Bundles::OpenCached(order.address, kCacheVersion); };
  bool arrived = MayBeOutdated(order) && openCached();
  if (!arrived) co_await Transfer(order, arrived);
  // After a timeout or a failure, an older copy will do. So an outdated story video is still used
  // if its new version doesn't come.
  if (!arrived) arrived = openCached();
  // After the story video, the room may still be missing. The area then stays marked as running,
  // so that IsAreaPending doesn't report it between the two downloads. With a progress handler, an
  // outdated room counts as missing too.
  const bool isOnDevice = showsProgress ? !NeedsDownload(order.number) : IsAreaLocallyCached(order.number);
  if (isOnDevice) RemoveEpsiodeFromCurrentDownloading(order.number);
  if (arrived && showsProgress) {
    order.progress(1);
    co_await Seconds(kFullBarSeconds);
  }
  // Removes a single entry, because two requests for the same number can run at once, and
  // FetchRestOf must wait for both.
  fetching.erase(std::ranges::find(fetching, order.number));

  if (!arrived) {
    if (!showsProgress) Bundles::Clear(order.address);
    Fail(order);
    GameDelegates::RaiseOnAnyAreaDownloadFailed();
    co_return;
  }
  if (!showsProgress) DebugClass::DebugErrorMessage("DownloadCompleted");
  Deliver(order);
}

// Whether an outdated copy may be used at once. This is so for rooms, because the main scene can't wait for a download.
// Of everything else the new version is used, if it arrives in time.
bool MyAssetBundleManager::MayBeOutdated(const Order& order) {
  return order.kind == Area_OR_EpisodeID || !Bundles::IsOutdated(order.address);
}

// Sets `arrived` only if the download has succeeded. On a timeout this routine ends but the
// download isn't stopped, so the bundle can still reach the cache for a later request.
Routine MyAssetBundleManager::Transfer(const Order& order, bool& arrived) {
  const std::optional<double> deadline =
      order.progress ? std::nullopt : std::optional(Clock::Unscaled() + kUnattendedTimeoutSeconds);
  // Shared, because the download may outlive this routine and report progress after a timeout.
  const auto share = std::make_shared<float>(0);
  const Promise<Ref<Bundle>> opening = BringIntoCache(order.address, {this, [share](float now) { *share = now; }});
  while (opening.IsPending()) {
    if (deadline && Clock::Unscaled() >= *deadline) co_return;
    order.progress(*share);
    co_await NextFrame();
  }
  arrived = !IsEncounteredError(opening);
}

// Hands over the open bundle and with it the duty to close it. If neither the handler nor the
// controller takes it, it is closed here. A story video goes to its handler only if the area's
// room is on the device. `result` comes last, when the bundle has been passed on.
void MyAssetBundleManager::Deliver(const Order& order) {
  const Ref<Bundle> bundle = Bundles::OpenCached(order.address, kCacheVersion);
  if (!bundle) {
    Log::Error("Trying to access bundle that is already loaded : ");
    Log::Error("for :  : ", order.number);
    return Fail(order);
  }

  const Ref<CacheAssetBundlesController> controller = CacheAssetBundlesController::Instance;
  const bool goesToHandler = order.bundle && (order.kind != StoryVideoID || IsAreaLocallyCached(order.number));
  const bool goesToController = controller && order.kind == Area_OR_EpisodeID && order.isNewDownload;
  if (goesToHandler) order.bundle(bundle);
  if (order.isNewDownload && std::erase(updatedArea, order.number) > 0) SaveUpdatedArea();
  if (goesToController) {
    // Without this, AddInCache would skip the area as already loaded, and the old template would
    // stay after an update.
    controller->allBundleAreasCached.erase(order.number);
    controller->AddNewDownloadedInCache(bundle);
  }
  if (!goesToHandler && !goesToController) bundle->Close();
  order.result(ResultData::Success);
}

// Clears the running mark, so that the area can be pending again. `diskBytesNeeded` is set before
// `result` is called, so the handler can already read it.
void MyAssetBundleManager::Fail(const Order& order) {
  RemoveEpsiodeFromCurrentDownloading(order.number);
  diskBytesNeeded = Bundles::DiskBytesNeeded(order.address);
  order.result(ResultData::Failed);
}

void MyAssetBundleManager::RemoveVersionCached(int area, DownloadStringType kind) {
  const std::string name = GetPrefix(kind, area).value_or("");
  DebugClass::DebugErrorMessage("RemoveVersionCached 1 : ", name);
  Bundles::Outdate(name);
  DebugClass::DebugErrorMessage(Format("RemoveVersionCached 2 : {0} : {1} : Area : {2}", name,
                                       !IsLocallyCached(name) || Bundles::IsOutdated(name), !NeedsDownload(area)));
  AwaitUpdate(area);
}

// Finds the area by the bundle's name. The names are put in lower case here, so `bundle` must come
// in lower case as well.
void MyAssetBundleManager::OnDamaged(const std::string& bundle) {
  DebugClass::DebugErrorMessage("Damaged : ", bundle);
  for (const int area : BundledAreas()) {
    for (const DownloadStringType kind : kBundlesOfAnArea) {
      if (Strings::Lower(GetPrefix(kind, area).value_or("")) == bundle) AwaitUpdate(area);
    }
  }
}

// Stores the area, so that the need for an update survives a restart, and starts an offer unless
// one is already waiting. A repeated call, as from RemoveAllAreaCache, doesn't add the area twice.
void MyAssetBundleManager::AwaitUpdate(int area) {
  if (!IsUpdatedArea(area)) {
    updatedArea.push_back(area);
    SaveUpdatedArea();
  }
  if (CanOfferUpdate(area) && !updateOffer) updateOffer = Run(OfferUpdateInTurn(area));
}

// Waits for a turn, because the player may be in a shop or choosing a look. If the update can't be offered now,
// PopUpAutoOpenManager offers it at the next visit to the main screen.
Routine MyAssetBundleManager::OfferUpdateInTurn(int area) {
  const Turn turn = Turns::Join(TurnOf::Window);
  // The conditions are checked again, because during the wait the player may have left the main
  // scene or started the download.
  if (co_await turn.Comes() && CanOfferUpdate(area)) OfferUpdate();
}

bool MyAssetBundleManager::CanOfferUpdate(int area) const {
  if (area != ActiveArea() || !IsAreaPending(area) || !InternetChecker::IsConnectedtoInternet()) return false;
  if (updatePopup && !updatePopup->IsClosing()) return false;
  if (Scenes::Active().Name() != SceneNames::kMain || CutscenePort::Get().IsAnyCutsceneRunning()) return false;
  return MainSceneLoader::HasStartedSession() && !(_loadingManager && _loadingManager->IsLoading());
}

void MyAssetBundleManager::OfferUpdate() {
  if (UserPanel::instance && UserPanel::instance->IsUserPanelActive()) UserPanel::instance->HidePanel();
  auto* const popup = PopupManagerExtansions::Show<AllBundleDownloadPopup>(_popupManager);
  if (!popup) return;
  // CanOfferUpdate looks at this, so no second popup is opened while the first one is up.
  updatePopup = popup;
  popup->ShowUpdatePopup();
}

void MyAssetBundleManager::RemoveAllAreaCache(int area) {
  RemoveVersionCached(area, Area_OR_EpisodeID);
  RemoveVersionCached(area, StoryVideoID);
}

void MyAssetBundleManager::RemoveLevelVersionCached(int level, DownloadStringType kind) {
  Bundles::Outdate(GetDownloadString(level, kind));
}

// No handlers are passed, so Deliver closes each bundle at once and just the copy in the cache is
// renewed. MayBeOutdated is false for these packs, so Fetch tries the download before it falls
// back on the old copy.
void MyAssetBundleManager::RenewLevelPacks() {
  for (const LevelBundleBinder& pack : _levelBundleBinders) {
    if (!Bundles::IsOutdated(GetDownloadString(pack.StartIndex, MansionLevelsString))) continue;
    RunAlways(GetAssetBundle(pack.StartIndex, MansionLevelsString));
  }
}

void MyAssetBundleManager::LoadUpdatedArea() {
  const std::string stored = MyDB::GetStringData(DBKeys::UpdatedAreaDataKey);
  // Text that isn't a list of numbers leaves `updatedArea` unchanged.
  if (const auto areas = Json::Read<std::vector<int>>(stored)) updatedArea = *areas;
}

void MyAssetBundleManager::SaveUpdatedArea() const {
  MyDB::SETDATA(DBKeys::UpdatedAreaDataKey, Json::Write(updatedArea), GetTypeClass::StringType());
}

void MyAssetBundleManager::DeleteUpdateAreadata() { SPrefs::DeleteKey(DBKeys::UpdatedAreaDataKey); }

bool MyAssetBundleManager::IsUpdatedArea(int area) const { return Holds(updatedArea, area); }

// Does nothing outside development builds, so that players can't lose their downloads through it.
void MyAssetBundleManager::ClearAssetBundles() {
  if (!System::IsDevelopmentBuild()) return;
  Bundles::ClearAll();
  DebugClass::DebugErrorMessage("CacheCleared");
}

// Returns no answer: it logs the bundled areas that IsAreaLocallyCached accepts.
void MyAssetBundleManager::IsAnyAreaCached() const {
  for (const int area : BundledAreas()) {
    if (IsAreaLocallyCached(area)) DebugClass::DebugErrorMessage("Cache available", area);
  }
}
