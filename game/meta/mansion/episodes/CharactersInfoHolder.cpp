/*
 * Describes the card data of the episode list, so that content can be read into the holder and its
 * entries by field name. There is no logic here: a new member needs its own `Field` line to be
 * read.
 */
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT("collections/CharactersInfoHolder", CharactersInfoHolder);

void CharactersInfoHolder::EpisodeDetails::Describe(Description<EpisodeDetails>& type) {
  type.Field("CharacterSprite", &EpisodeDetails::CharacterSprite)
      .Field("CharacterFinishSprite", &EpisodeDetails::CharacterFinishSprite)
      .Field("EpisodeIndex", &EpisodeDetails::EpisodeIndex)
      .Field("EpisodeName", &EpisodeDetails::EpisodeName)
      .Field("CharacterName", &EpisodeDetails::CharacterName)
      .Field("CharacterAboutInfo1", &EpisodeDetails::CharacterAboutInfo1)
      .Field("CharacterAboutInfo2", &EpisodeDetails::CharacterAboutInfo2)
      .Field("CharacterAboutInfo3", &EpisodeDetails::CharacterAboutInfo3);
}

// The list's entries are described by `EpisodeDetails::Describe` above, so the holder itself names
// only the list.
void CharactersInfoHolder::Describe(Description<CharactersInfoHolder>& type) {
  type.Field("AllEpisodesDetails", &CharactersInfoHolder::AllEpisodesDetails);
}
