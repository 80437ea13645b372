#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// The texts and pictures on the cards of the episode list.
struct CharactersInfoHolder {
  struct EpisodeDetails {
    static void Describe(Description<EpisodeDetails>& type);

    // These two are the names of pictures, which are loaded only while a card shows them.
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
