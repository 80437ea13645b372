/*
 * Finds the picture for a quest's sprite name by asking several sources in turn, in an order that
 * depends on whether the active area was downloaded. Once initialized, it listens to the quest
 * manager: a refresh of a visible quest loads its picture ahead of time, and a refresh of a hidden
 * one drops it from the cache. GetSprite doesn't read this cache. The cache holds on to built-in
 * pictures so that they stay loaded.
 */
#include "game/meta/quests/story/TaskIconProvider.h"

#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

namespace {

// An area that comes with the game gives false, as does a missing bundle manager.
bool IsDownloadedArea(int area) {
  const MyAssetBundleManager* const bundles = MyAssetBundleManager::instance;
  return bundles && bundles->IsDownloadableArea(area) && bundles->IsAreaLocallyCached(area);
}

SpritePtr PictureOfLoadedEpisode(std::string_view name) {
  return EpisodeAssetBundleResource::Instance ? EpisodeAssetBundleResource::Instance->GetTaskImage(name) : nullptr;
}

SpritePtr PictureOfCachedBundle(std::string_view name) {
  CacheAssetBundlesController* const cache = CacheAssetBundlesController::Instance;
  return cache ? cache->GetTaskImageDirectFromBundle(name) : nullptr;
}

}  // namespace

void TaskIconProvider::Describe(Description<TaskIconProvider>& type) {
  type.Inject(&TaskIconProvider::_extendedQuestManager).Inject(&TaskIconProvider::_questManager);
}

bool TaskIconProvider::CanInitialize() {
  // The base class is asked first, so `_extendedQuestManager` isn't touched while the base class
  // still says no.
  return InjectedBaseManager::CanInitialize() && _extendedQuestManager->IsReady();
}

Routine TaskIconProvider::InitializeManager() {
  Subscribe();
  SetManagerReady();
  co_return;
}

void TaskIconProvider::Subscribe() { _questManager->AddDelegate(this); }

void TaskIconProvider::CancelSubscription() {
  if (_questManager) _questManager->RemoveDelegate(this);
}

void TaskIconProvider::QuestRefreshed(const ActiveQuestPtr& quest) {
  const QuestPtr info = quest->questInfo();
  if (!info) return;
  if (!quest->IsVisible()) {
    _questSpriteCache.erase(info->Thumbnail.SpriteName);
  } else if (!_questSpriteCache.contains(info->Thumbnail.SpriteName)) {
    // No callback is passed. The call is made for its side effect, because BuiltIn puts the
    // picture it loads into the cache.
    GetSprite(*info);
  }
}

SpritePtr TaskIconProvider::TryGetCurrentEpisodeSprite(std::string_view SpriteName) {
  // This asks about the episode on the screen, while GetSprite goes on to ask about the active
  // area. The two numbers can differ.
  const bool isDownloaded =
      MakeoverAllEpisodeManager::Instance && IsDownloadedArea(MakeoverAllEpisodeManager::OnScreenEpisode);
  return isDownloaded ? PictureOfLoadedEpisode(SpriteName) : nullptr;
}

SpritePtr TaskIconProvider::BuiltIn(const std::string& name) {
  const SpritePtr picture = Assets::Load<Sprite>("_sources/textures/taskicons/" + name);
  // A failed load isn't stored, so the next refresh of the quest tries again.
  if (picture) _questSpriteCache[name] = picture;
  return picture;
}

void TaskIconProvider::GetSprite(const Quest& quest, const Callback<Picture>& callback) {
  const std::string& name = quest.Thumbnail.SpriteName;
  if (const SpritePtr picture = TryGetCurrentEpisodeSprite(name)) return callback(picture);

  // For an area that comes with the game, the built-in pictures are tried before the cached
  // bundle. For a downloaded area the order is the reverse.
  if (!IsDownloadedArea(_extendedQuestManager->ActiveAreaNo)) {
    SpritePtr picture = BuiltIn(name);
    if (!picture) picture = PictureOfCachedBundle(name);
    if (picture) callback(picture);
    return;
  }
  // This is the one place that sets `LastSpriteReference`. Pictures from the other sources don't
  // become the fallback used below.
  if (const SpritePtr picture = PictureOfLoadedEpisode(name)) return callback(LastSpriteReference = picture);
  SpritePtr picture = PictureOfCachedBundle(name);
  if (!picture) picture = BuiltIn(name);
  callback(picture ? picture : LastSpriteReference);
}
