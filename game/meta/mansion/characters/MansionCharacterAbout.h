#pragma once

#include <string>
#include <vector>

#include "engine/objects/Strings.h"

template <class T>
class Description;

// A character's short biography. The name and all descriptions are text keys.
struct MansionCharacterAbout {
  static void Describe(::Description<MansionCharacterAbout>& type);

  bool IsStoryCharacter = false;
  // A number, for example "5".
  std::string Id;
  std::string Name;
  std::string TemplateName;
  int Order = 0;
  bool IsUnlockable = false;
  // The area in which the character first appears.
  int UnlockedArea = 0;
  int Age = 0;
  std::string Role;
  std::string Zodiac;
  std::string Likes;
  std::string Dislikes;
  std::string Motto;
  std::string Description;
  int CharacterSpawnAreaID = 0;
};

struct CharacterAboutCollection {
  static constexpr char kPath[] = "_sources/collections/MansionCharacter";

  static void Describe(Description<CharacterAboutCollection>& type);
  void AfterLoad();

  std::vector<MansionCharacterAbout> Characters;
  // By `Id`. If two characters have the same one, the later character counts.
  StringMap<MansionCharacterAbout> CharacterDic;
};

// Characters who appear together. Counts how many of them are in the scene at the moment.
struct MansionOtherCharGroup {
  static void Describe(Description<MansionOtherCharGroup>& type);

  bool IsAvailable() const { return BusyCharacterCount == 0; }
  void OnCustomerSpawned(int characterId) { BusyCharacterCount += Has(characterId); }
  void OnCustomerDestroyed(int characterId) { BusyCharacterCount -= Has(characterId); }

  int Id = 0;
  std::string Name;
  bool EventOnly = false;
  std::vector<int> Customers;
  int BusyCharacterCount = 0;

 private:
  bool Has(int characterId) const;
};
