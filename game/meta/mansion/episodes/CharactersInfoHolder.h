#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// What the episodes' cards show.
struct CharactersInfoHolder {
  struct EpisodeDetails {
    static void Describe(Description<EpisodeDetails>& type);

    // Pictures by name, so that they are in memory only while a card shows them.
    std::string CharacterSprite;
    std::string CharacterFinishSprite;
    int EpisodeIndex = 0;
    std::string EpisodeName;
    std::string CharacterName;
    std::string CharacterAboutInfo1;
    std::string CharacterAboutInfo2;
    std::string CharacterAboutInfo3;
  };

  static constexpr char kPath[] = "_sources/collections/CharactersInfoHolder";

  static void Describe(Description<CharactersInfoHolder>& type);

  std::vector<EpisodeDetails> AllEpisodesDetails;
};
