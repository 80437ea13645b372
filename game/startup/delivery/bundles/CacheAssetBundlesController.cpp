/*
 * Turns downloaded bundles into templates, keeps these in `allBundleAreasCached` and reads the
 * areas' pictures from them. AddInCache does the loading: at the start for everything on the
 * device, and after a download again, when MyAssetBundleManager passes the new bundle to
 * AddNewDownloadedInCache. TakeArea puts each bundle on a waiting list, which is closed a few
 * seconds later, while the templates stay. If the story's room has just arrived and another one is
 * on the screen, the room is changed and the registered objects refresh their content. Manager()
 * doesn't check for null, so MyAssetBundleManager must exist first.
 */
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"

#include <algorithm>

#include "engine/bundles/Bundle.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/ports/MansionPort.h"
#include "game/ports/StoryPort.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(CacheAssetBundlesController);

using enum DownloadStringType;

namespace {

constexpr float kUnloadDelay = 3;
// How long the screen is covered while the downloaded room replaces the placeholder.
constexpr float kCoverSeconds = 1;
constexpr int kAreaWithSounds = 2;

MyAssetBundleManager& Manager() { return *MyAssetBundleManager::instance; }

void CoverTheScreen() {
  const Ref<ProcessInputBlocker> blocker = ProcessInputBlocker::Instance;
  if (!blocker) return;
  blocker->OpenProcessLoader(1);
  Tween::After(blocker, kCoverSeconds, &ProcessInputBlocker::CloseProcessLoader);
}

}  // namespace

void CacheAssetBundlesController::Describe(Description<CacheAssetBundlesController>& type) {
  type.Field("AreaToRemoveFromCached", &CacheAssetBundlesController::AreaToRemoveFromCached)
      .Call("TestRemoveFromCache", &CacheAssetBundlesController::TestRemoveFromCache)
      .Call("PrintCachedAssetBundles", &CacheAssetBundlesController::PrintCachedAssetBundles)
      .Call("PrintActiveArea", &CacheAssetBundlesController::PrintActiveArea)
      .Call("DebugActiveQuestID", &CacheAssetBundlesController::DebugActiveQuestID)
      .Call("LoadAllAudioClips", &CacheAssetBundlesController::LoadAllAudioClips);
}

void CacheAssetBundlesController::OnCreated() {
  if (!Instance) Instance = this;
}

// Empties the list, so an object that registered before this runs must register again.
void CacheAssetBundlesController::OnEnabled() { Refreshables.clear(); }

void CacheAssetBundlesController::OnStart() { RunAlways(AddInCache()); }

void CacheAssetBundlesController::OnDestroyed() { CloseTakenBundles(); }

// Goes through the bundled areas that are on the device but not in the map. The area whose name
// matches `newBundle` is taken from that open bundle, the others are requested through LoadArea.
// With 3 and 4 in the map and 5 just downloaded, only 5 is handled.
Routine CacheAssetBundlesController::AddInCache(Callback<bool> LoadCompleteCallBack, Ref<Bundle> newBundle) {
  DebugClass::DebugNormalMessage("ADD in Cache Called");
  Assets::FreeUnused();
  const size_t knownBefore = allBundleAreasCached.size();
  for (const int area : Manager().BundledAreas()) {
    if (allBundleAreasCached.contains(area) || !Manager().IsAreaLocallyCached(area)) continue;
    if (newBundle && newBundle->Name() == Manager().GetPrefix(Area_OR_EpisodeID, area)) {
      DebugClass::DebugNormalMessage("Cached ", MyAssetBundleManager::GetEpisodeTemplatePrefix(area));
      // The exchange empties `newBundle`, so that the check after the loop doesn't close a bundle
      // that TakeArea has just put on the waiting list.
      TakeArea(area, std::exchange(newBundle, nullptr));
    } else {
      LoadArea(area);
    }
  }
  // Still set if no area took it, for example because its area was already in the map.
  if (newBundle) newBundle->Close();
  const bool anyCached = allBundleAreasCached.size() > knownBefore;

  co_await NextFrame();
  LoadCompleteCallBack(anyCached);
  RunAlways(UnloadAssetBundles());
  IsAllDataCached = true;
}

void CacheAssetBundlesController::LoadArea(int area) {
  const auto take = [this, area](Ref<Bundle> bundle) {
    // The area stays out of the map, so a later AddInCache tries it again.
    if (!bundle) return;
    DebugClass::DebugNormalMessage("Cached--- ", area);
    TakeArea(area, bundle);
  };
  RunAlways(Manager().GetAssetBundle(area, Area_OR_EpisodeID, {}, {}, {this, take}));
}

// The bundle joins the list even if the area is already in the map, because it has to be closed in
// any case.
void CacheAssetBundlesController::TakeArea(int area, Ref<Bundle> bundle) {
  TemporaryListOfBundlesToUnload.push_back(bundle);
  if (allBundleAreasCached.contains(area)) return;
  allBundleAreasCached[area] = bundle->LoadTemplate(MyAssetBundleManager::GetEpisodeTemplatePrefix(area));
  CachedAreasForDebugUseOnly.push_back(area);
}

void CacheAssetBundlesController::AddNewDownloadedInCache(Ref<Bundle> bundle) {
  // Another room may have arrived than the story's. Then the player may go on visiting an earlier one.
  const auto hasActive = [this] { return allBundleAreasCached.contains(MyAssetBundleManager::ActiveArea()); };
  // `hadActive` is read now, before AddInCache fills the map. Deliver erases a renewed area from
  // the map first, so an update of the active area counts as new too.
  const auto onCached = [this, hasActive, hadActive = hasActive()] { OnNewAreaCached(hasActive() && !hadActive); };
  RunAlways(AddInCache({this, onCached}, bundle));
}

// Changes the room only if the player is looking at another one. With the story in area 5 and room
// 4 on the screen, room 5 opens; if 5 is already shown, or no room is, the screen stays as it is.
void CacheAssetBundlesController::OnNewAreaCached(bool isActiveNew) {
  const int area = MyAssetBundleManager::ActiveArea();
  const std::optional<int> shown = MansionPort::Get().ShownEpisode();
  if (isActiveNew && shown && *shown != area && Manager().IsAreaLocallyCached(area)) {
    ShowActiveArea();
    GameDelegates::RaiseOnActiveAreaDownloadedEvent();
  }
  GameDelegates::RaiseOnAnyAreaDownloadedEvent();
}

void CacheAssetBundlesController::ShowActiveArea() {
  const StoryPort& story = StoryPort::Get();
  const int quest = story.GetActiveQuest();
  // At the first quest of an area, the story opens the room itself. Without an active quest, only a player who has
  // finished the story needs the room.
  if (quest == -1 ? !story.IsStoryOver() : story.IsFirstQuestOfGivenQuestIDArea(quest)) return;
  DebugClass::DebugNormalMessage(quest, "===> ID", story.GetEpisodeIDOfQuest(quest));
  CoverTheScreen();
  const int area = MyAssetBundleManager::ActiveArea();
  MansionPort::Get().RemoveFromViewSetter(area);
  MansionPort::Get().OpenEpisodeRoom(area);
  RefreshAndReloadAssetBundleDatas();
}

// Each AddInCache starts such a timer. The first one to end closes all bundles on the list,
// including those that a later run has added.
Routine CacheAssetBundlesController::UnloadAssetBundles() {
  co_await Seconds(kUnloadDelay);
  CloseTakenBundles();
}

// The list is emptied before the first Close, so a second call, such as the one from OnDestroyed,
// doesn't close the same entries again.
void CacheAssetBundlesController::CloseTakenBundles() {
  for (const Ref<Bundle>& bundle : std::exchange(TemporaryListOfBundlesToUnload, {})) {
    if (bundle) bundle->Close();
  }
}

// After this, no area counts as loaded until AddInCache runs again. `knownPictures` must go too,
// because it would keep the sprites in memory.
void CacheAssetBundlesController::ResetData() {
  allBundleAreasCached.clear();
  knownPictures.clear();
}

TemplatePtr CacheAssetBundlesController::TemplateOf(int area) const {
  const auto found = allBundleAreasCached.find(area);
  return found == allBundleAreasCached.end() ? nullptr : found->second;
}

// A template's fields can be read only from a copy. So this creates one inactive copy, reads the pictures and deletes
// it.
const EpisodePictures* CacheAssetBundlesController::PicturesOf(int area) {
  const TemplatePtr source = TemplateOf(area);
  if (!source) return nullptr;
  KnownPictures& known = knownPictures[area];
  // Shows whether the pictures come from the template that is in the map now. After an update the
  // template is another object, so they are read again. The weak pointer doesn't keep the old
  // template alive.
  if (known.source.lock() != source) {
    GameObject& copy = source->SpawnAsleep();
    const auto resources = copy.GetBelow<EpisodeAssetBundleResource>(true);
    // Copies just the EpisodePictures part, whose shared pointers keep the sprites when the
    // spawned object is destroyed. A template without such a component is remembered with null, so
    // it isn't spawned at each request.
    known = {source, resources.empty() ? nullptr : std::make_shared<EpisodePictures>(*resources.front())};
    copy.DestroyNow();
  }
  return known.pictures.get();
}

SpritePtr CacheAssetBundlesController::GetEpisodeImageDirectFromBundle(int LastTask) {
  const EpisodePictures* const pictures = PicturesOf(MyAssetBundleManager::ActiveArea());
  return pictures ? pictures->GetEpisodeSprite(LastTask) : nullptr;
}

SpritePtr CacheAssetBundlesController::GetTaskImageDirectFromBundle(std::string_view spriteName) {
  const auto imageIn = [&](int area) {
    const EpisodePictures* const pictures = PicturesOf(area);
    return pictures ? pictures->GetTaskImage(spriteName) : nullptr;
  };
  const int area = MyAssetBundleManager::ActiveArea();
  if (SpritePtr image = imageIn(area)) return image;
  return Manager().IsAreaLocallyCached(area - 1) ? imageIn(area - 1) : nullptr;
}

void CacheAssetBundlesController::GetStartingVideoFromAssetBundle(int AreaID, Callback<TemplatePtr> StoryVideo) {
  if (!TemplateOf(AreaID) || !Manager().IsAreaLocallyCached(AreaID)) return StoryVideo(nullptr);
  // Run this on the manager, which outlives the scene. Otherwise the handler wouldn't be called if the scene ends
  // first.
  Manager().RunAlways(LoadStoryVideo(this, AreaID, std::move(StoryVideo)));
}

// Static, because the controller may be gone when the video arrives. So `keeper` is checked then,
// and the handler is called either way.
Routine CacheAssetBundlesController::LoadStoryVideo(Ref<CacheAssetBundlesController> keeper, int area,
                                                    Callback<TemplatePtr> handler) {
  TemplatePtr film;
  const auto take = [&film, area](Ref<Bundle> bundle) {
    if (!bundle) return;
    // The template has to be loaded before the bundle is closed. `film` belongs to the routine,
    // which waits for the request to end, so it can be written here.
    film = bundle->LoadTemplate(MyAssetBundleManager::GetStoryVideoPrefix(area));
    bundle->Close();
  };
  Routine loading = Manager().GetAssetBundle(area, StoryVideoID, {}, {}, {MyAssetBundleManager::instance, take});
  co_await loading;
  if (keeper) keeper->lastStoryVideo = film;
  handler(film);
}

int CacheAssetBundlesController::GetHighestAvailableArea() const {
  int highest = 0;
  for (const int area : Manager().BundledAreas()) {
    // The areas come in ascending order, so the last match is the highest.
    if (Manager().IsAreaLocallyCached(area)) highest = area;
  }
  return highest;
}

void CacheAssetBundlesController::AddInterfaceToList(Ref<IBundleRefreshable> refreshable) {
  const auto isSame = [&](const Ref<IBundleRefreshable>& known) { return known.Get() == refreshable.Get(); };
  if (std::ranges::none_of(Refreshables, isSame)) Refreshables.push_back(refreshable);
}

void CacheAssetBundlesController::RefreshAndReloadAssetBundleDatas() {
  // Goes through a copy, because a refreshed object may register another one and so change the
  // list.
  for (const Ref<IBundleRefreshable>& refreshable : std::vector(Refreshables)) {
    if (refreshable) refreshable->RefreshAndReloadAssetBundleDatas();
  }
}

void CacheAssetBundlesController::TestRemoveFromCache() { allBundleAreasCached.erase(AreaToRemoveFromCached); }

void CacheAssetBundlesController::PrintCachedAssetBundles() const {
  for (const auto& [area, areaTemplate] : allBundleAreasCached) DebugClass::DebugNormalMessage(area);
}

void CacheAssetBundlesController::PrintActiveArea() const {
  DebugClass::DebugNormalMessage(MyAssetBundleManager::ActiveArea());
}

void CacheAssetBundlesController::DebugActiveQuestID() const {
  DebugClass::DebugNormalMessage("ActiveQuest : ", StoryPort::Get().GetActiveQuest());
}

// Only logs the names of the .ogg files; no clip is loaded. The bundle doesn't go through
// TakeArea, so it is closed here.
void CacheAssetBundlesController::LoadAllAudioClips() {
  const auto list = [](Ref<Bundle> bundle) {
    if (!bundle) return;
    for (const std::filesystem::path file : bundle->Files()) {
      if (file.extension() == ".ogg") DebugClass::DebugNormalMessage(file.stem().string());
    }
    bundle->Close();
  };
  RunAlways(Manager().GetAssetBundle(kAreaWithSounds, Area_OR_EpisodeID, {}, {}, {this, list}));
}

Routine CacheAssetBundlesController::CheckForLatestResources() { co_await NextFrame(); }
