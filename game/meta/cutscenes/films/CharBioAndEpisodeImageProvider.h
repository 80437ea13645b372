#pragma once

#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"

// The pictures of episodes and of the characters' records. Fields: _AllEpisodeSpriteData, _AllEpisodeBioSpriteData.
class CharBioAndEpisodeImageProvider final : public Component {
 public:
  // The first one made.
  static inline Ref<CharBioAndEpisodeImageProvider> Instance;
  static void Describe(Description<CharBioAndEpisodeImageProvider>& type);

  // As far as that task has brought the room. None when there is no picture, or it has not been downloaded.
  SpritePtr GetEpisodeSprite(int episode, int lastTask) const;
  // A picture's name is the last part of its path. None for an unknown one.
  SpritePtr GetCharacterBioSprite(std::string_view name) const;

  void OnCreated() override;

 private:
  std::vector<AllEpisodeSpriteData> _AllEpisodeSpriteData;
  std::vector<SpritePtr> _AllEpisodeBioSpriteData;
};
