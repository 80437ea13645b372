/*
 * Keeps one entry for each character in memory, and saves or loads all of them together as one
 * JSON text in MyDB. OnStart loads them. AddLastLocator changes only the memory, so a new place
 * outlasts the run only if SaveLastLocator follows. The object stays across scenes, and later
 * copies of it destroy themselves.
 */
#include "game/meta/mansion/characters/CharacterAreaLocatorHandler.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/MyDB.h"

REGISTER(CharacterAreaLocatorHandler);

void CharacterLastLocator::Describe(Description<CharacterLastLocator>& type) {
  // The saved text uses these names, so renaming one would lose that value from existing saves.
  type.Field("areaId", &CharacterLastLocator::areaId)
      .Field("locatorName", &CharacterLastLocator::locatorName)
      .Field("rotation", &CharacterLastLocator::rotation);
}

void CharacterAreaLocatorHandler::AddLastLocator(const std::string& characterName, int areaId,
                                                 const std::string& LocatorName, float rotation) {
  // Replaces the entry whatever its area was. After a character stood in area 2 and then in area
  // 3, a question about area 2 gets an empty answer.
  characterLastLocatorPair[characterName] = {areaId, LocatorName, rotation};
}

std::string CharacterAreaLocatorHandler::GetLastLocator(const std::string& characterName, int areaId) const {
  return GetLastLocatorAndRotation(characterName, areaId).first;
}

std::pair<std::string, float> CharacterAreaLocatorHandler::GetLastLocatorAndRotation(const std::string& characterName,
                                                                                     int areaId) const {
  const auto found = characterLastLocatorPair.find(characterName);
  // Empty values mean an empty name and rotation 0. A real place can have rotation 0 too, so tell
  // them apart by the name.
  if (found == characterLastLocatorPair.end() || found->second.areaId != areaId) return {};
  return {found->second.locatorName, found->second.rotation};
}

void CharacterAreaLocatorHandler::LoadLastLocator() {
  // Clearing first means that nothing old remains if there is no saved text. A text that can't be
  // read also gives an empty map.
  characterLastLocatorPair.clear();
  if (MyDB::HasKey(Key()))
    characterLastLocatorPair = Json::Read<Locators>(MyDB::GetStringData(Key())).value_or(Locators());
}

void CharacterAreaLocatorHandler::SaveLastLocator() const {
  MyDB::SETDATA(Key(), Json::Write(characterLastLocatorPair), GetTypeClass::StringType());
}

void CharacterAreaLocatorHandler::OnCreated() {
  // Leaves before Instance is set, so the first object and its entries stay in use.
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
}

std::string CharacterAreaLocatorHandler::Key() const {
  // An object with "(Clone)" in its name must find the same save as one without it: "Map(Clone)"
  // and "Map" both give "MapCharacterLastLocatorKey". Any other change of the object's name leads
  // to another key.
  return RemoveCloneCaptionFromName(Object().Name()) + "CharacterLastLocatorKey";
}
