/*
 * Picks a number for a character from a list that is set up as data, and writes it to the lower
 * margin of the target. SetScrollValueForAboutInfo is also registered by name, next to the fields
 * it reads.
 */
#include "game/meta/shelf/AboutCharacterCustomScrollVal.h"

#include <algorithm>

#include "engine/ui/Rect.h"

REGISTER(AboutCharacterCustomScrollVal);

void AboutCharacterCustomScrollVal::CharAndData::Describe(Description<CharAndData>& type) {
  type.Field("CharacterName", &CharAndData::CharacterName).Field("ScrollValue", &CharAndData::ScrollValue);
}

void AboutCharacterCustomScrollVal::Describe(Description<AboutCharacterCustomScrollVal>& type) {
  type.Field("TargetRectTransform", &AboutCharacterCustomScrollVal::TargetRectTransform)
      .Field("AllCharacterScrollInfo", &AboutCharacterCustomScrollVal::AllCharacterScrollInfo)
      .Field("DefaultValue", &AboutCharacterCustomScrollVal::DefaultValue)
      .Call("SetScrollValueForAboutInfo", &AboutCharacterCustomScrollVal::SetScrollValueForAboutInfo);
}

void AboutCharacterCustomScrollVal::SetScrollValueForAboutInfo(std::string_view characterName) {
  // The names must be equal to the letter, including upper and lower case. If a name is listed
  // twice, the first entry counts.
  const auto found = std::ranges::find(AllCharacterScrollInfo, characterName, &CharAndData::CharacterName);
  // Read all the margins first and change one, so that the other three sides keep their values.
  Margins margins = TargetRectTransform->GetMargins();
  margins.bottom = found == AllCharacterScrollInfo.end() ? DefaultValue : found->ScrollValue;
  TargetRectTransform->SetMargins(margins);
}
