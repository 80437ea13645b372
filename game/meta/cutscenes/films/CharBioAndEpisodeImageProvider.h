#pragma once

#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"

// Provides the pictures of the episodes, and those of the characters' pages in the album.
class CharBioAndEpisodeImageProvider final : public Component {
 public:
  // The one that was created first.
  static inline Ref<CharBioAndEpisodeImageProvider> Instance;
  static void Describe(Description<CharBioAndEpisodeImageProvider>& type);

  // Returns the picture of the episode's room as it looks when all tasks up to `lastTask` are done. Returns null if
  // there is none, or if it has not been downloaded.
  SpritePtr GetEpisodeSprite(int episode, int lastTask) const;
  // `name` is the last part of the picture's path. Returns null if there is no such picture.
  SpritePtr GetCharacterBioSprite(std::string_view name) const;

  void OnCreated() override;

 private:
  std::vector<AllEpisodeSpriteData> _AllEpisodeSpriteData;
  std::vector<SpritePtr> _AllEpisodeBioSpriteData;
};
