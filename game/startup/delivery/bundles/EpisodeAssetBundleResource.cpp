/*
 * Registers the fields of an area's pictures with the engine and picks single pictures from them,
 * by file name or by the last task.
 */
#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"

REGISTER(EpisodeAssetBundleResource);

void AllEpisodeSpriteData::Describe(Description<AllEpisodeSpriteData>& type) {
  type.Field("EpisodeSprite", &AllEpisodeSpriteData::EpisodeSprite)
      .Field("EpisodeID", &AllEpisodeSpriteData::EpisodeID)
      .Field("taskId", &AllEpisodeSpriteData::taskId);
}

SpritePtr EpisodePictures::GetTaskImage(std::string_view SpriteName) const {
  for (const SpritePtr& sprite : TaskImages) {
    // For "Rooms/Lamp", the part after the slash is "Lamp". Without a slash, `rfind` gives npos,
    // and npos + 1 is 0, so the whole name is compared.
    if (sprite && std::string_view(sprite->name).substr(sprite->name.rfind('/') + 1) == SpriteName) return sprite;
  }
  return nullptr;
}

SpritePtr EpisodePictures::GetEpisodeSprite(int lastTask) const {
  SpritePtr reached;
  for (const AllEpisodeSpriteData& entry : _AllEpisodeSpriteData) {
    // With entries for the tasks 1, 5 and 9 and a `lastTask` of 6, the entry of 5 stays. Before
    // task 1, the result is null.
    if (entry.taskId <= lastTask) reached = entry.EpisodeSprite;
  }
  return reached;
}

void EpisodeAssetBundleResource::Describe(Description<EpisodeAssetBundleResource>& type) {
  type.Field("TaskImages", &EpisodeAssetBundleResource::TaskImages)
      .Field("ChatImages", &EpisodeAssetBundleResource::ChatImages)
      .Field("AudioClips", &EpisodeAssetBundleResource::AudioClips)
      .Field("_AllEpisodeSpriteData", &EpisodeAssetBundleResource::_AllEpisodeSpriteData);
}
