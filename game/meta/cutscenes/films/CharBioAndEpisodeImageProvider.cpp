#include "game/meta/cutscenes/films/CharBioAndEpisodeImageProvider.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "game/startup/delivery/bundles/CacheAssetBundlesController.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

REGISTER(CharBioAndEpisodeImageProvider);

namespace {

SpritePtr DownloadedEpisodeSprite(int episode, int lastTask) {
  if (!MyAssetBundleManager::instance->IsAreaLocallyCached(episode)) return nullptr;
  // This resource belongs to the room on the screen, which may still be that of the previous episode.
  const auto resource = EpisodeAssetBundleResource::Instance;
  if (resource && std::ranges::count(resource->_AllEpisodeSpriteData, episode, &AllEpisodeSpriteData::EpisodeID) > 0)
    return resource->GetEpisodeSprite(lastTask);
  const auto cache = CacheAssetBundlesController::Instance;
  return cache ? cache->GetEpisodeImageDirectFromBundle(lastTask) : nullptr;
}

}  // namespace

void CharBioAndEpisodeImageProvider::Describe(Description<CharBioAndEpisodeImageProvider>& type) {
  type.Field("_AllEpisodeSpriteData", &CharBioAndEpisodeImageProvider::_AllEpisodeSpriteData)
      .Field("_AllEpisodeBioSpriteData", &CharBioAndEpisodeImageProvider::_AllEpisodeBioSpriteData);
}

void CharBioAndEpisodeImageProvider::OnCreated() {
  if (!Instance) Instance = this;
}

SpritePtr CharBioAndEpisodeImageProvider::GetEpisodeSprite(int episode, int lastTask) const {
  const auto bundles = MyAssetBundleManager::instance;
  if (bundles && bundles->IsDownloadableArea(episode)) return DownloadedEpisodeSprite(episode, lastTask);
  SpritePtr picture;
  for (const AllEpisodeSpriteData& entry : _AllEpisodeSpriteData) {
    if (entry.EpisodeID == episode && entry.taskId <= lastTask) picture = entry.EpisodeSprite;
  }
  return picture;
}

SpritePtr CharBioAndEpisodeImageProvider::GetCharacterBioSprite(std::string_view name) const {
  for (const SpritePtr& picture : _AllEpisodeBioSpriteData) {
    if (Strings::EqualIgnoringCase(Strings::Split(Assets::PathOf(picture.get()), '/').back(), name)) return picture;
  }
  return nullptr;
}
