/*
 * Ties the character records to the field names of their content and derives a lookup by id from
 * the loaded list. `Characters` is what the content provides; `AfterLoad` has to run before
 * `CharacterDic` can be used. The group type is separate from this: it keeps a running count that
 * goes up and down as its members spawn and are destroyed.
 */
#include "game/meta/mansion/characters/MansionCharacterAbout.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

CHECK_CONTENT(CharacterAboutCollection::kPath, CharacterAboutCollection);

// The leading `::` is needed because the struct has a member named `Description`, which hides the
// template of that name.
void MansionCharacterAbout::Describe(::Description<MansionCharacterAbout>& type) {
  using Self = MansionCharacterAbout;
  type.Field("IsStoryCharacter", &Self::IsStoryCharacter)
      .Field("Id", &Self::Id)
      .Field("Name", &Self::Name)
      .Field("TemplateName", &Self::TemplateName)
      .Field("Order", &Self::Order)
      .Field("IsUnlockable", &Self::IsUnlockable)
      .Field("UnlockedArea", &Self::UnlockedArea)
      .Field("Age", &Self::Age)
      .Field("Role", &Self::Role)
      .Field("Zodiac", &Self::Zodiac)
      .Field("Likes", &Self::Likes)
      .Field("Dislikes", &Self::Dislikes)
      .Field("Motto", &Self::Motto)
      .Field("Description", &Self::Description)
      .Field("CharacterSpawnAreaID", &Self::CharacterSpawnAreaID);
}

void CharacterAboutCollection::Describe(Description<CharacterAboutCollection>& type) {
  type.Field("Characters", &CharacterAboutCollection::Characters);
}

// Clears the map first, so that ids from an earlier load don't linger. The map holds copies:
// changing an element of `Characters` afterwards doesn't change its entry here.
void CharacterAboutCollection::AfterLoad() {
  CharacterDic.clear();
  for (const MansionCharacterAbout& character : Characters) CharacterDic[character.Id] = character;
}

void MansionOtherCharGroup::Describe(Description<MansionOtherCharGroup>& type) {
  using Self = MansionOtherCharGroup;
  type.Field("Id", &Self::Id)
      .Field("Name", &Self::Name)
      .Field("EventOnly", &Self::EventOnly)
      .Field("Customers", &Self::Customers)
      .Field("BusyCharacterCount", &Self::BusyCharacterCount);
}

// The callers add or subtract the result as 0 or 1, so ids outside the group leave
// `BusyCharacterCount` alone.
bool MansionOtherCharGroup::Has(int characterId) const {
  return std::ranges::find(Customers, characterId) != Customers.end();
}
