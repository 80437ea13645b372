#pragma once

#include <string_view>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// The picture that an episode has from the task `taskId` on.
struct AllEpisodeSpriteData {
  static void Describe(Description<AllEpisodeSpriteData>& type);

  SpritePtr EpisodeSprite;
  int EpisodeID = 0;
  int taskId = 0;
};

// The pictures of one area.
struct EpisodePictures {
  // Finds a picture by its file name, without the folder. Returns null if there is none.
  SpritePtr GetTaskImage(std::string_view SpriteName) const;
  // Returns the picture of the last entry whose task has been reached, or null.
  SpritePtr GetEpisodeSprite(int lastTask) const;

  std::vector<SpritePtr> TaskImages;
  std::vector<SpritePtr> ChatImages;
  // Sorted by `taskId`.
  std::vector<AllEpisodeSpriteData> _AllEpisodeSpriteData;
};

// Holds the pictures of an area. It is part of the area's template.
class EpisodeAssetBundleResource final : public Component, public EpisodePictures {
 public:
  // The instance that was created last.
  static inline Ref<EpisodeAssetBundleResource> Instance;
  static void Describe(Description<EpisodeAssetBundleResource>& type);

  void OnCreated() override { Instance = this; }

  // These two always return null, because chat pictures and sounds are never taken from here.
  SpritePtr GetChatImage() const { return nullptr; }
  std::shared_ptr<const SoundClip> GetAudioClip(std::string_view /*Clip*/) const { return nullptr; }

  std::vector<std::shared_ptr<const SoundClip>> AudioClips;
};
