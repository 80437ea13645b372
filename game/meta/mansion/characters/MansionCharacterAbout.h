#pragma once

#include <string>
#include <vector>

#include "engine/objects/Strings.h"

template <class T>
class Description;

// A character's short biography. Its texts are terms.
struct MansionCharacterAbout {
  static void Describe(::Description<MansionCharacterAbout>& type);

  bool IsStoryCharacter = false;
  // A decimal number.
  std::string Id;
  std::string Name;
  std::string TemplateName;
  int Order = 0;
  bool IsUnlockable = false;
  // The area with which the character comes.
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
  // By Id; of two with one Id the later.
  StringMap<MansionCharacterAbout> CharacterDic;
};

// Characters who come together, and how many of them are out.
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
