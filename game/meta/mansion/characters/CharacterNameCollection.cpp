/*
 * Turns a speaker's code letter into a name. Characters with a letter of their own come from a
 * map; for other letters the name comes from the list of guests, by the area that MakeoverStage
 * reports. One object does this for all scenes.
 */
#include "game/meta/mansion/characters/CharacterNameCollection.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"

REGISTER(CharacterNameCollection);

void ClientNames::Describe(Description<ClientNames>& type) {
  type.Field("AreaID", &ClientNames::AreaID).Field("ClientName", &ClientNames::ClientName);
}

void CharacterNameCollection::Describe(Description<CharacterNameCollection>& type) {
  type.Field("CharacterNames", &CharacterNameCollection::CharacterNames)
      .Field("AllClientsName", &CharacterNameCollection::AllClientsName);
}

std::string CharacterNameCollection::GetMultiLanguagedCharacterNameFromCode(char CharacterNameCode) const {
  // The map's keys are texts, so the letter becomes a text of length 1.
  const auto own = CharacterNames.find(std::string(1, CharacterNameCode));
  if (own != CharacterNames.end()) return own->second;
  // Any letter that isn't in the map ends here, so a mistyped one shows the guest's name rather
  // than an error.
  return GetMultiLanguagedCharacterName(MakeoverStage::AreaOfGuest());
}

std::string CharacterNameCollection::GetMultiLanguagedCharacterName(int AreaId) const {
  // If an area is listed twice, the first entry counts.
  const auto found = std::ranges::find(AllClientsName, AreaId, &ClientNames::AreaID);
  return found == AllClientsName.end() ? std::string() : found->ClientName;
}

void CharacterNameCollection::OnCreated() {
  // A later copy destroys itself and leaves Instance alone.
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}
