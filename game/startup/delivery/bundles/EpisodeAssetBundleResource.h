#pragma once

#include <string_view>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// The picture of an episode from a task on.
struct AllEpisodeSpriteData {
  static void Describe(Description<AllEpisodeSpriteData>& type);

  SpritePtr EpisodeSprite;
  int EpisodeID = 0;
  int taskId = 0;
};

// The pictures of one area.
struct EpisodePictures {
  // A picture's name is the last part of its path. None when there is no such one.
  SpritePtr GetTaskImage(std::string_view SpriteName) const;
  // The picture of the last entry whose task has been reached, or none.
  SpritePtr GetEpisodeSprite(int lastTask) const;

  std::vector<SpritePtr> TaskImages;
  std::vector<SpritePtr> ChatImages;
  // In the order of their tasks.
  std::vector<AllEpisodeSpriteData> _AllEpisodeSpriteData;
};

// Carries an area's pictures inside its template.
class EpisodeAssetBundleResource final : public Component, public EpisodePictures {
 public:
  // The one made last.
  static inline Ref<EpisodeAssetBundleResource> Instance;
  static void Describe(Description<EpisodeAssetBundleResource>& type);

  void OnCreated() override { Instance = this; }

  // Chat pictures and sounds are never taken from here.
  SpritePtr GetChatImage() const { return nullptr; }
  std::shared_ptr<const SoundClip> GetAudioClip(std::string_view /*Clip*/) const { return nullptr; }

  std::vector<std::shared_ptr<const SoundClip>> AudioClips;
};
